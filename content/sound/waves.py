"""The plain waves that all effects are made of: gliding tones and bands of noise."""

import numpy as np

RATE = 44100  # samples a second, everywhere


def clock(seconds):
    """The time of each sample, in seconds."""
    return np.arange(max(1, int(seconds * RATE))) / RATE


def glide(start, end, seconds):
    """A frequency for each sample, moving from start to end in even musical steps."""
    return start * (end / start) ** (clock(seconds) / seconds)


def sine(frequency):
    """A sine that follows the given frequencies."""
    return np.sin(2 * np.pi * np.cumsum(frequency) / RATE)


def harmonics(frequency, levels):
    """A tone with overtones: levels[0] is the tone itself, levels[1] its octave, and so on."""
    return sum(level * sine(frequency * (number + 1)) for number, level in enumerate(levels))


def rounded(seconds, attack=0.01, release=0.4):
    """A volume that rises in `attack` seconds, holds, and falls over the last `release` of its length."""
    time = clock(seconds)
    rise = np.clip(time / attack, 0, 1)
    fall = np.clip((seconds - time) / (release * seconds), 0, 1)
    return np.sin(rise * np.pi / 2) * np.sin(fall * np.pi / 2) ** 2


def fading(seconds, decay, attack=0.002):
    """A volume that starts at once and has nearly gone after `decay` seconds; it always ends in silence."""
    time = clock(seconds)
    end = np.clip((seconds - time) / min(.02, seconds / 4), 0, 1)
    return np.clip(time / attack, 0, 1) * np.exp(-4.6 * time / decay) * end


def wobble(random, seconds, speed):
    """A smooth random line between -1 and 1 that changes direction about `speed` times a second."""
    points = random.uniform(-1, 1, int(seconds * speed) + 3)
    return np.interp(clock(seconds) * speed, np.arange(len(points)), points)


def noise_band(random, start, end, seconds, octaves):
    """Noise around a centre that moves from start to end, `octaves` wide."""
    size, step = 1024, 256
    length = len(clock(seconds))
    count = length // step + 5
    noise = random.standard_normal(count * step + size)
    frames = np.lib.stride_tricks.sliding_window_view(noise, size)[::step][:count]
    window = np.hanning(size)

    pitch = np.log2(np.maximum(np.fft.rfftfreq(size, 1 / RATE), 1))
    progress = np.clip((np.arange(count) - 2) * step / length, 0, 1)
    centre = np.log2(start) + progress * np.log2(end / start)
    shape = np.exp(-((pitch[None, :] - centre[:, None]) / (octaves / 2)) ** 2)
    filtered = np.fft.irfft(np.fft.rfft(frames * window) * shape) * window

    wave = np.zeros(count * step + size)
    for index, frame in enumerate(filtered):
        wave[index * step:index * step + size] += frame
    wave = wave[2 * step:2 * step + length]
    return wave / (np.sqrt(np.mean(wave ** 2)) * 3 + 1e-9)
