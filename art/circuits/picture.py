"""Draws a circuit for whoever shapes it."""

import struct
import zlib

SIZE = 900
COLORS = [(230, 60, 50), (120, 120, 120), (60, 90, 220)]


def draw(path, ground):
    tracks = [[(point["position"]["x"], point["position"]["y"]) for point in line["m_wayPoints"]]
              for line in ground["RacingTrack"]["m_racingLines"]]
    xs, zs = ([point[i] for track in tracks for point in track] for i in (0, 1))
    scale = (SIZE - 40) / max(max(xs) - min(xs), max(zs) - min(zs))
    pixels = bytearray([255] * (SIZE * SIZE * 3))

    def dot(x, z, color, reach=1):
        column, row = round(20 + (x - min(xs)) * scale), round(SIZE - 20 - (z - min(zs)) * scale)
        for r in range(max(0, row - reach), min(SIZE, row + reach + 1)):
            for c in range(max(0, column - reach), min(SIZE, column + reach + 1)):
                pixels[(r * SIZE + c) * 3:(r * SIZE + c) * 3 + 3] = bytes(color)

    for track, color in zip(reversed(tracks), reversed(COLORS)):
        for (x, z), (next_x, next_z) in zip(track, track[1:] + track[:1]):
            for part in range(12):
                dot(x + (next_x - x) * part / 12, z + (next_z - z) * part / 12, color)
    dot(*tracks[1][0], (0, 160, 0), 5)
    dot(*tracks[1][5], (0, 200, 0), 3)

    rows = b"".join(b"\0" + bytes(pixels[row * SIZE * 3:(row + 1) * SIZE * 3]) for row in range(SIZE))
    chunks = [(b"IHDR", struct.pack(">IIBBBBB", SIZE, SIZE, 8, 2, 0, 0, 0)), (b"IDAT", zlib.compress(rows)), (b"IEND", b"")]
    path.write_bytes(b"\x89PNG\r\n\x1a\n" + b"".join(
        struct.pack(">I", len(data)) + name + data + struct.pack(">I", zlib.crc32(name + data)) for name, data in chunks))
