"""Where the paint's picture shows each part of a car: five straight views of the body, and patches
for what is painted apart."""
import numpy as np

WIDTH, HEIGHT = 2048, 1024
# Name: left, top, width and height in the picture; axis and sign that run to the right; axis and sign that run down.
CHARTS = {"left": ((4, 4, 1400, 276), (2, -1), (1, -1)), "right": ((4, 288, 1400, 276), (2, 1), (1, -1)),
          "top": ((4, 572, 1400, 448), (2, -1), (0, 1)), "front": ((1412, 4, 632, 300), (0, 1), (1, -1)),
          "rear": ((1412, 312, 632, 300), (0, -1), (1, -1))}
# Wing end plates and mirrors: one patch of colour with room for a name.
PLATE = (1412, 624, 632, 260)
# The strip along the top of the windscreen.
STRIP = (1412, 900, 632, 100)
FACES = {"left": (0, 1), "right": (0, -1), "top": (1, 1), "front": (2, 1), "rear": (2, -1)}


def ranges(c):
    """What the charts span, the same margin around every car."""
    return np.array([[-1.10, 0, c.tail - .10], [1.10, 1.30, c.nose + .10]])


def to_picture(chart, span, points):
    """Places in the picture, in pixels."""
    (left, top, width, height), (i, right), (j, down) = CHARTS[chart]
    x = (points[:, i] - span[0, i]) / (span[1, i] - span[0, i])
    y = (points[:, j] - span[0, j]) / (span[1, j] - span[0, j])
    return np.stack([left + width * (x if right > 0 else 1 - x), top + height * (y if down > 0 else 1 - y)], 1)


def unwrap(c, piece):
    """The piece with every triangle shown in the view that it faces most; corners on a seam are doubled."""
    normal = piece.normals[piece.faces].sum(axis=1)
    weights = {"top": 1.1, "front": .92, "rear": .92}
    scores = np.stack([normal[:, axis] * sign * weights.get(name, 1) for name, (axis, sign) in FACES.items()], 1)
    chart = np.argmax(scores, axis=1)
    keys = piece.faces * len(FACES) + chart[:, None]
    used, faces = np.unique(keys, return_inverse=True)
    corners, charts = used // len(FACES), used % len(FACES)
    made = type(piece)(piece.points[corners], faces.reshape(-1, 3), piece.normals[corners], piece.colors[corners])
    for index, name in enumerate(FACES):
        chosen = charts == index
        made.uvs[chosen] = to_picture(name, ranges(c), made.points[chosen]) / (WIDTH, HEIGHT)
    return made


def on_plate(piece, named=True):
    """Shown on the patch, so that its name can be read on either side, or in the patch's plain colour."""
    left, top, width, height = PLATE
    low, high = piece.points.min(axis=0), piece.points.max(axis=0)
    share = (piece.points - low) / np.maximum(high - low, 1e-6)
    along = np.where(piece.normals[:, 0] > 0, 1 - share[:, 2], share[:, 2])
    if not named: along = along * 0 - .04
    piece.uvs = np.stack([left + width * (.06 + .88 * along),
                          top + height * (.94 - .88 * share[:, 1])], 1) / (WIDTH, HEIGHT)
    return piece


def on_strip(piece):
    """Across the car, its top at the roof."""
    left, top, width, height = STRIP
    low, high = piece.points.min(axis=0), piece.points.max(axis=0)
    x = (piece.points[:, 0] - low[0]) / (high[0] - low[0])
    # The strip is bowed: its height counts from its own edges at each place across.
    across = np.abs(piece.points[:, 0])
    bins = np.linspace(0, across.max() + 1e-6, 9)
    which = np.digitize(across, bins) - 1
    lower = np.array([piece.points[which == i, 1].min() if (which == i).any() else np.nan for i in range(8)])
    upper = np.array([piece.points[which == i, 1].max() if (which == i).any() else np.nan for i in range(8)])
    middle, known = (bins[:-1] + bins[1:]) / 2, ~np.isnan(lower)
    y = (piece.points[:, 1] - np.interp(across, middle[known], lower[known])) / np.maximum(
        np.interp(across, middle[known], (upper - lower)[known]), 1e-3)
    piece.uvs = np.stack([left + width * x, top + height * (1 - np.clip(y, 0, 1))], 1) / (WIDTH, HEIGHT)
    return piece


class Map:
    """What of a car each pixel shows: its place on the body. Others take after the nearest that show something."""

    def __init__(self, piece):
        from scipy import ndimage
        self.points = np.zeros((HEIGHT, WIDTH, 3), np.float32)
        known = np.zeros((HEIGHT, WIDTH), bool)
        pixels = piece.uvs * (WIDTH, HEIGHT) - .5
        for corners in piece.faces:
            (ax, ay), (bx, by), (cx, cy) = pixels[corners]
            area = (bx - ax) * (cy - ay) - (cx - ax) * (by - ay)
            if abs(area) < 1e-6: continue
            x0, x1 = max(int(min(ax, bx, cx)), 0), min(int(max(ax, bx, cx)) + 2, WIDTH)
            y0, y1 = max(int(min(ay, by, cy)), 0), min(int(max(ay, by, cy)) + 2, HEIGHT)
            x, y = np.arange(x0, x1)[None, :], np.arange(y0, y1)[:, None]
            b = ((x - ax) * (cy - ay) - (cx - ax) * (y - ay)) / area
            c = ((bx - ax) * (y - ay) - (x - ax) * (by - ay)) / area
            inside = (b > -.02) & (c > -.02) & (b + c < 1.02)
            weights = np.stack([1 - b - c, b, c], -1)
            place = weights @ piece.points[corners]
            self.points[y0:y1, x0:x1][inside] = place[inside]
            known[y0:y1, x0:x1] |= inside
        nearest = ndimage.distance_transform_edt(~known, return_distances=False, return_indices=True)
        self.points = self.points[nearest[0], nearest[1]]
        self.known = known
