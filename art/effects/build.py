"""Draws the small pictures of the race's effects into content/Effects: white shapes that the game colours.
    python3 art/effects/build.py"""
import math
import pathlib
import struct
import zlib

FOLDER = pathlib.Path(__file__).resolve().parents[2] / "content/Effects"


def smooth(low, high, value):
    t = min(max((value - low) / (high - low), 0), 1)
    return t * t * (3 - 2 * t)


def box(x, y, half_x, half_y, corner):
    """How far a point lies outside a box with round corners."""
    dx, dy = abs(x) - half_x + corner, abs(y) - half_y + corner
    return math.hypot(max(dx, 0), max(dy, 0)) + min(max(dx, dy), 0) - corner


def cursor(x, y):
    """A frame on the ground around a car, bright at its edge, with a shine outside."""
    out = box(x, y, .8, .88, .3)
    edge = 1 - smooth(.008, .022, abs(out))
    return max(edge, .22 * (1 - smooth(0, .12, out)) * smooth(-.12, 0, out))


def chevron(x, y):
    """An arrow head that points up."""
    along = y + .9 * abs(x) - .35
    inside = min(.2 - abs(along), .75 - abs(x))
    return smooth(0, .03, inside)


def headlights(x, y):
    """What two lamps at the lower edge throw on the road ahead."""
    ahead = (y + 1) / 2
    light = 0
    for lamp in (-.16, .16):
        width = .1 + .5 * ahead
        light += math.exp(-((x - lamp * (1 + ahead)) / width) ** 2 * 2)
    return min(light * .62 * smooth(0, .12, ahead) * (1 - ahead) ** 1.3, 1)


def glow(x, y):
    """A lamp that dazzles."""
    return max(1 - math.hypot(x, y), 0) ** 2.6


def mark(x, y):
    """A drop that points up."""
    disc = math.hypot(x, y + .25) - .6
    tip = max(abs(x) * .8 + (y - .95) * .62, -y - .1)
    return 1 - smooth(-.04, .04, min(disc, tip))


def shade(x, y):
    """What is dark below a car."""
    return .9 * (1 - smooth(-.14, .28, box(x, y, .5, .7, .3)))


def streak(x, _):
    """Light that something fast draws behind itself, soft to both sides."""
    return .35 * smooth(1, 0, abs(x)) + .65 * smooth(.45, .1, abs(x))


def save(name, width, height, shape):
    rows = bytearray()
    for row in range(height):
        rows.append(0)
        for column in range(width):
            alpha = shape((column + .5) / width * 2 - 1, 1 - (row + .5) / height * 2)
            rows += bytes((255, 255, 255, round(255 * alpha)))
    header = struct.pack(">IIBBBBB", width, height, 8, 6, 0, 0, 0)
    chunks = [(b"IHDR", header), (b"IDAT", zlib.compress(bytes(rows), 9)), (b"IEND", b"")]
    (FOLDER / f"{name}.png").write_bytes(b"\x89PNG\r\n\x1a\n" + b"".join(
        struct.pack(">I", len(data)) + kind + data + struct.pack(">I", zlib.crc32(kind + data)) for kind, data in chunks))


if __name__ == "__main__":
    FOLDER.mkdir(parents=True, exist_ok=True)
    save("Cursor", 128, 256, cursor)
    save("Chevron", 128, 128, chevron)
    save("Headlights", 128, 256, headlights)
    save("Glow", 64, 64, glow)
    save("Mark", 64, 64, mark)
    save("Shade", 64, 128, shade)
    save("Streak", 32, 4, streak)
