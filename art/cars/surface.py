"""Smooth surfaces from coarse cages, and the knife that cuts shapes out of them. Plain numpy."""
import numpy as np


class Surface:
    """Triangles or quads with corners `points` and their places `uv` on the cage; `region` names what each face is."""

    def __init__(self, points, uv, faces, region=None):
        self.points = np.asarray(points, float)
        self.uv = np.asarray(uv, float)
        self.faces = np.asarray(faces, int)
        self.region = np.zeros(len(self.faces), int) if region is None else np.asarray(region, int)

    def triangulated(self):
        f = self.faces
        if f.shape[1] == 3:
            return self
        p = self.points
        # The shorter diagonal keeps creases straight.
        short = np.linalg.norm(p[f[:, 0]] - p[f[:, 2]], axis=1) <= np.linalg.norm(p[f[:, 1]] - p[f[:, 3]], axis=1)
        first = np.where(short[:, None], f[:, [0, 1, 2]], f[:, [0, 1, 3]])
        second = np.where(short[:, None], f[:, [0, 2, 3]], f[:, [1, 2, 3]])
        return Surface(p, self.uv, np.concatenate([first, second]), np.concatenate([self.region, self.region]))

    def normals(self):
        p, f = self.points, self.faces
        cross = np.cross(p[f[:, 1]] - p[f[:, 0]], p[f[:, 2]] - p[f[:, 0]])
        if f.shape[1] == 4:
            cross = np.cross(p[f[:, 2]] - p[f[:, 0]], p[f[:, 3]] - p[f[:, 1]])
        sums = np.zeros_like(p)
        for corner in range(f.shape[1]):
            np.add.at(sums, f[:, corner], cross)
        return sums / np.maximum(np.linalg.norm(sums, axis=1), 1e-12)[:, None]

    def part(self, chosen):
        """The faces where `chosen` is true, with only their own corners. Second answer: the corners' old numbers."""
        kept, numbers = np.unique(self.faces[chosen], return_inverse=True)
        return Surface(self.points[kept], self.uv[kept], numbers.reshape(-1, self.faces.shape[1]),
                       self.region[chosen]), kept


def subdivide(surface, levels, creases):
    """Catmull and Clark's scheme for quads. `creases` maps (corner, corner) to the levels for which it stays sharp."""
    for _ in range(levels):
        p, f = surface.points, surface.faces
        count = len(p)
        ends = np.stack([f, np.roll(f, -1, axis=1)], axis=2).reshape(-1, 2)
        edges, edge_of = np.unique(np.sort(ends, axis=1), axis=0, return_inverse=True)
        edge_of = edge_of.reshape(-1, 4)
        uses = np.bincount(edge_of.ravel(), minlength=len(edges))
        sharpness = (np.array([creases.get((a, b), 0) for a, b in edges.tolist()], float) if creases
                     else np.zeros(len(edges)))
        sharp = (uses == 1) | (sharpness > 0)

        centre = p[f].mean(axis=1)
        middle = p[edges].mean(axis=1)
        around = np.zeros_like(middle)
        for side in range(4):
            np.add.at(around, edge_of[:, side], centre)
        on_edge = np.where(sharp[:, None], middle, (middle * 2 + around) / 4)

        valence = np.zeros(count)
        face_sum, edge_sum = np.zeros_like(p), np.zeros_like(p)
        faces_at = np.zeros(count)
        for side in range(4):
            np.add.at(face_sum, f[:, side], centre)
            np.add.at(faces_at, f[:, side], 1)
        sharp_count, sharp_sum = np.zeros(count), np.zeros_like(p)
        for side in range(2):
            np.add.at(edge_sum, edges[:, side], middle)
            np.add.at(valence, edges[:, side], 1)
            np.add.at(sharp_count, edges[sharp, side], 1)
            np.add.at(sharp_sum, edges[sharp, side], p[edges[sharp, 1 - side]])
        n = np.maximum(valence, 1)[:, None]
        smooth = (face_sum / np.maximum(faces_at, 1)[:, None] + 2 * edge_sum / n + (n - 3) * p) / n
        crease = (sharp_sum + 6 * p) / 8
        moved = np.where((sharp_count < 2)[:, None], smooth, np.where((sharp_count == 2)[:, None], crease, p))

        uv = surface.uv
        points = np.concatenate([moved, on_edge, centre])
        places = np.concatenate([uv, uv[edges].mean(axis=1), uv[f].mean(axis=1)])
        e, c = edge_of + count, np.arange(len(f)) + count + len(edges)
        quads = np.concatenate([np.stack([f[:, i], e[:, i], c, e[:, i - 1]], axis=1) for i in range(4)])
        surface = Surface(points, places, quads, np.tile(surface.region, 4))
        if creases:
            halves = {}
            for index in np.nonzero(sharpness > 1)[0].tolist():
                for end in edges[index].tolist():
                    halves[(end, index + count)] = sharpness[index] - 1
            creases = halves
    return surface


def cut(surface, values, region, within=None):
    """Cuts the triangles along the line where `values` (one for each corner) are 0; what lies below 0 gets `region`.

    `within`: the faces that the cut may touch. Returns the cut surface and, for each of its corners, the two old ones
    between which it lies and how far along."""
    f = surface.faces
    count = len(surface.points)
    chosen = np.ones(len(f), bool) if within is None else within
    values = np.where(np.abs(values) < 1e-9, 1e-9, values)
    side = values > 0
    inside = ~side[f]
    total = inside.sum(axis=1)
    touched = chosen & (total > 0) & (total < 3)

    kept = f[~touched]
    kept_region = np.where(chosen & (total == 3), region, surface.region)[~touched]
    split, old = f[touched], surface.region[touched]
    # Turned so that the corner that is alone on its side comes first.
    alone = np.where(total[touched] == 1, np.argmax(inside[touched], axis=1), np.argmin(inside[touched], axis=1))
    a, b, c = (split[np.arange(len(split)), (alone + i) % 3] for i in range(3))
    ends = np.sort(np.concatenate([np.stack([a, b], 1), np.stack([a, c], 1)]), axis=1)
    edges, numbers = (np.unique(ends, axis=0, return_inverse=True) if len(ends)
                      else (np.zeros((0, 2), int), np.zeros(0, int)))
    low, high = values[edges[:, 0]], values[edges[:, 1]]
    share = np.clip(low / (low - high), 0.02, 0.98)
    numbers = numbers.ravel() + count
    ab, ac = numbers[:len(a)], numbers[len(a):]
    tip_inside = ~side[a]
    tip = np.stack([a, ab, ac], 1)
    rest = [np.stack([ab, b, c], 1), np.stack([ab, c, ac], 1)]

    def blend(all_values):
        return np.concatenate([all_values, all_values[edges[:, 0]] * (1 - share)[:, None]
                               + all_values[edges[:, 1]] * share[:, None]])

    faces = np.concatenate([kept, tip] + rest)
    regions = np.concatenate([kept_region, np.where(tip_inside, region, old)] + [np.where(tip_inside, old, region)] * 2)
    result = Surface(blend(surface.points), blend(surface.uv), faces, regions)
    result.blend = blend
    return result


def smoothstep(low, high, x):
    t = np.clip((x - low) / (high - low), 0, 1)
    return t * t * (3 - 2 * t)


def rounded_box(x, y, centre, half, radius):
    """Signed distance to a box with round corners; below 0 inside."""
    dx = np.abs(x - centre[0]) - half[0] + radius
    dy = np.abs(y - centre[1]) - half[1] + radius
    return np.minimum(np.maximum(dx, dy), 0) + np.hypot(np.maximum(dx, 0), np.maximum(dy, 0)) - radius


def polygon(x, y, corners, radius=0.0):
    """Signed distance to a polygon (any direction of turning), grown by `radius` with round corners."""
    corners = np.asarray(corners, float)
    distance = np.full(np.shape(x), np.inf)
    inside = np.zeros(np.shape(x), bool)
    for (ax, ay), (bx, by) in zip(corners, np.roll(corners, -1, axis=0)):
        ex, ey = bx - ax, by - ay
        t = np.clip(((x - ax) * ex + (y - ay) * ey) / max(ex * ex + ey * ey, 1e-12), 0, 1)
        distance = np.minimum(distance, np.hypot(x - ax - t * ex, y - ay - t * ey))
        crosses = (ay > y) != (by > y)
        with np.errstate(divide="ignore", invalid="ignore"):
            inside ^= crosses & (x < ax + (y - ay) / (by - ay if by != ay else 1e-12) * ex)
    return np.where(inside, -distance, distance) - radius
