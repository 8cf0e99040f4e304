"""Packs plain values (None, flags, numbers, text, lists, dicts) in AMF3 form, and reads them back."""
import struct


def encode(value):
    out, texts = bytearray(), {}
    _write(value, out, texts)
    return bytes(out)


def _write(value, out, texts):
    if value is None:
        out.append(0x01)
    elif value is False or value is True:
        out.append(0x03 if value else 0x02)
    elif isinstance(value, int) and -0x10000000 <= value <= 0x0FFFFFFF:
        out.append(0x04)
        _write_number(value & 0x1FFFFFFF, out)
    elif isinstance(value, (int, float)):
        out.append(0x05)
        out += struct.pack(">d", value)
    elif isinstance(value, str):
        out.append(0x06)
        _write_text(value, out, texts)
    elif isinstance(value, (list, tuple)):
        out.append(0x09)
        _write_number(len(value) << 1 | 1, out)
        out.append(0x01)  # no named members
        for entry in value:
            _write(entry, out, texts)
    elif isinstance(value, dict):
        out += b"\x0a\x0b\x01"  # an object of no class with free members
        for name, entry in value.items():
            _write_text(name, out, texts)
            _write(entry, out, texts)
        out.append(0x01)
    else:
        raise TypeError(f"{type(value).__name__} can't be packed: {value!r}")


def _write_text(text, out, texts):
    """A text that came before is given by its number; the empty text has no number."""
    if text in texts:
        _write_number(texts[text] << 1, out)
        return
    data = text.encode()
    _write_number(len(data) << 1 | 1, out)
    out += data
    if text:
        texts[text] = len(texts)


def _write_number(value, out):
    """29 bits in one to four bytes, 7 bits each, the fourth 8."""
    if value < 0x80:
        out.append(value)
    elif value < 0x4000:
        out += bytes((value >> 7 | 0x80, value & 0x7F))
    elif value < 0x200000:
        out += bytes((value >> 14 | 0x80, value >> 7 & 0x7F | 0x80, value & 0x7F))
    else:
        out += bytes((value >> 22 | 0x80, value >> 15 & 0x7F | 0x80, value >> 8 & 0x7F | 0x80, value & 0xFF))


def decode(data):
    return _Reader(data).value()


class _Reader:
    """Reads what encode writes."""

    def __init__(self, data):
        self.data, self.position, self.texts = data, 0, []

    def byte(self):
        self.position += 1
        return self.data[self.position - 1]

    def number(self):
        value = 0
        for _ in range(3):
            byte = self.byte()
            if byte < 0x80:
                return value << 7 | byte
            value = value << 7 | byte & 0x7F
        return value << 8 | self.byte()

    def text(self):
        head = self.number()
        if not head & 1:
            return self.texts[head >> 1]
        self.position += head >> 1
        text = self.data[self.position - (head >> 1):self.position].decode()
        if text:
            self.texts.append(text)
        return text

    def value(self):
        kind = self.byte()
        if kind in (0x01, 0x02, 0x03):
            return {0x01: None, 0x02: False, 0x03: True}[kind]
        if kind == 0x04:
            number = self.number()
            return number - 0x20000000 if number & 0x10000000 else number
        if kind == 0x05:
            self.position += 8
            return struct.unpack(">d", self.data[self.position - 8:self.position])[0]
        if kind == 0x06:
            return self.text()
        if kind == 0x09:
            length = self.number() >> 1
            self.text()
            return [self.value() for _ in range(length)]
        if kind == 0x0A:
            self.position += 2
            members = {}
            while name := self.text():
                members[name] = self.value()
            return members
        raise ValueError(f"no value begins with {kind:#x}")
