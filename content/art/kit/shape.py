"""Outlines as SVG path data. Every function returns the text for the attribute d of a path."""
import math


def point(cx, cy, radius, degrees):
    """The point at that distance; 0 degrees points right, 90 down."""
    angle = math.radians(degrees)
    return cx + radius * math.cos(angle), cy + radius * math.sin(angle)


def curve(points, closed=True, roundness=.5):
    """A smooth line through all the points."""
    count = len(points)
    path = "M%.1f,%.1f" % points[0]
    for i in range(count if closed else count - 1):
        if closed:
            before, start, end, after = (points[(i + k) % count] for k in (-1, 0, 1, 2))
        else:
            before, start, end, after = points[max(i - 1, 0)], points[i], points[i + 1], points[min(i + 2, count - 1)]
        pull = roundness / 3
        path += "C%.1f,%.1f %.1f,%.1f %.1f,%.1f" % (
            start[0] + (end[0] - before[0]) * pull, start[1] + (end[1] - before[1]) * pull,
            end[0] - (after[0] - start[0]) * pull, end[1] - (after[1] - start[1]) * pull, *end)
    return path + ("Z" if closed else "")


def around(cx, cy, radius, count=80):
    """A closed smooth line whose distance from the centre is radius(t), with t in radians from the top, clockwise."""
    steps = (2 * math.pi * i / count for i in range(count))
    return curve([point(cx, cy, radius(t), math.degrees(t) - 90) for t in steps])


def star(cx, cy, radius, points=5, depth=.27, tip=.03):
    """A soft star; `depth` is how far the arms stand out, a share of the radius."""
    body = radius * (1 - depth - tip)
    return around(cx, cy, lambda t: body + radius * (depth * math.cos(points * t) + tip * math.cos(2 * points * t)))


def plump_star(cx, cy, radius):
    """The star that is won: broad, with five round points."""
    corners = [point(cx, cy, radius * (1.08, .6)[i % 2], 36 * i - 90) for i in range(10)]
    return polygon(corners, [radius * .25, radius * .13] * 5)


def circle(cx, cy, r):
    return ellipse(cx, cy, r, r)


def ellipse(cx, cy, rx, ry):
    return f"M{cx - rx:.2f},{cy:.2f}a{rx:.2f},{ry:.2f} 0 1 1 {2 * rx:.2f},0a{rx:.2f},{ry:.2f} 0 1 1 {-2 * rx:.2f},0Z"


def box(x, y, width, height, r=0):
    """A rectangle with round corners."""
    r = min(r, width / 2, height / 2)
    w, h = width - 2 * r, height - 2 * r
    return (f"M{x + r:.2f},{y:.2f}h{w:.2f}a{r:.2f},{r:.2f} 0 0 1 {r:.2f},{r:.2f}v{h:.2f}"
            f"a{r:.2f},{r:.2f} 0 0 1 {-r:.2f},{r:.2f}h{-w:.2f}a{r:.2f},{r:.2f} 0 0 1 {-r:.2f},{-r:.2f}v{-h:.2f}"
            f"a{r:.2f},{r:.2f} 0 0 1 {r:.2f},{-r:.2f}Z")


def hole(x, y, width, height, r=0):
    """A box drawn the other way round: added to a shape's path it is cut out of it."""
    r = min(r, width / 2, height / 2)
    w, h = width - 2 * r, height - 2 * r
    return (f"M{x + r:.2f},{y:.2f}a{r:.2f},{r:.2f} 0 0 0 {-r:.2f},{r:.2f}v{h:.2f}a{r:.2f},{r:.2f} 0 0 0 {r:.2f},{r:.2f}h{w:.2f}"
            f"a{r:.2f},{r:.2f} 0 0 0 {r:.2f},{-r:.2f}v{-h:.2f}a{r:.2f},{r:.2f} 0 0 0 {-r:.2f},{-r:.2f}Z")


def polygon(points, r=3):
    """Straight sides with corners of radius r, one number or one for each corner."""
    count, path = len(points), ""
    radii = r if isinstance(r, (list, tuple)) else [r] * count
    for i, corner in enumerate(points):
        before, after = points[i - 1], points[(i + 1) % count]
        start, end = _toward(corner, before, radii[i]), _toward(corner, after, radii[i])
        path += "%s%.1f,%.1fQ%.1f,%.1f %.1f,%.1f" % ("L" if path else "M", *start, *corner, *end)
    return path + "Z"


def _toward(start, goal, distance):
    length = math.hypot(goal[0] - start[0], goal[1] - start[1]) or 1
    share = min(distance / length, .5)
    return start[0] + (goal[0] - start[0]) * share, start[1] + (goal[1] - start[1]) * share


def fan(cx, cy, radius, lobes=5):
    """An open fan shell standing on its hinge; returns the outline and the lobes' joints, for the ribs."""
    first, last = 198, 342
    joints = [point(cx, cy - radius * .17, radius * .94, first + (last - first) * i / lobes) for i in range(lobes + 1)]
    foot = cy + radius * .34
    path = "M%.1f,%.1fL%.1f,%.1f" % (cx - radius * .22, foot, *joints[0])
    for start, end in zip(joints, joints[1:]):
        r = math.dist(start, end) / 2 * 1.08
        path += "A%.1f,%.1f 0 0 1 %.1f,%.1f" % (r, r, *end)
    right, left, low = cx + radius * .22, cx - radius * .22, foot + radius * .22
    path += (f"L{right:.1f},{foot:.1f}Q{right + radius * .16:.1f},{foot + radius * .16:.1f} {right:.1f},{low:.1f}"
             f"L{left:.1f},{low:.1f}Q{left - radius * .16:.1f},{foot + radius * .16:.1f} {left:.1f},{foot:.1f}Z")
    return path, joints


def drop(cx, top, width, height):
    """A water drop with its point up."""
    w, h = width / 2, height
    return (f"M{cx},{top}C{cx + w * .21:.1f},{top + h * .17:.1f} {cx + w},{top + h * .38:.1f} {cx + w},{top + h * .61:.1f}"
            f"A{w},{h * .39:.1f} 0 0 1 {cx - w},{top + h * .61:.1f}"
            f"C{cx - w},{top + h * .38:.1f} {cx - w * .21:.1f},{top + h * .17:.1f} {cx},{top}Z")


def heart(cx, cy, radius):
    """A plump heart around its middle."""
    def at(x, y):
        return f"{cx + x * radius:.1f},{cy + y * radius:.1f}"
    return (f"M{at(0, .95)}C{at(-.72, .42)} {at(-1.05, 0)} {at(-1, -.44)}C{at(-.95, -.9)} {at(-.38, -1.1)} {at(0, -.6)}"
            f"C{at(.38, -1.1)} {at(.95, -.9)} {at(1, -.44)}C{at(1.05, 0)} {at(.72, .42)} {at(0, .95)}Z")


def blade(x, foot, width, height, lean=0):
    """A leaf of seaweed from the ground up, its tip moved sideways by `lean`."""
    tip = x + width / 2 + lean
    return (f"M{x:.1f},{foot:.1f}C{x - width:.1f},{foot - height * .35:.1f} {x + width * 1.3:.1f},{foot - height * .6:.1f} "
            f"{tip:.1f},{foot - height:.1f}C{x + width * 2:.1f},{foot - height * .62:.1f} "
            f"{x + width * .2:.1f},{foot - height * .35:.1f} {x + width:.1f},{foot:.1f}Z")


def frond(x, foot, height, width, lean=0, waves=2.5, phase=0):
    """A broad wavy leaf of kelp with ruffled edges; returns its outline and the line of its rib."""
    steps = 14
    left, right, rib = [], [], []
    for i in range(steps + 1):
        share = i / steps
        middle = x + lean * share * share + math.sin(share * waves * math.pi + phase) * height * .09 * share ** .6 * (1 - .25 * share)
        half = width / 2 * math.sin(math.pi * (share * .86 + .14)) ** .7 if i < steps else 0
        ruffle = width * .07 * (-1) ** i if 0 < i < steps else 0
        y = foot - height * share
        left.append((middle - half - ruffle, y))
        right.append((middle + half - ruffle, y))
        rib.append((middle, y))
    return curve([*left[:-1], rib[-1], *right[-2::-1]]), curve(rib[:-2], closed=False)
