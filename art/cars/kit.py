"""Pieces of a model: triangles with normals, colours and places on a picture, and simple forms to make them from."""
import numpy as np

# Materials. PLATE is paint that shows a patch of its picture instead of the body's views.
PAINT, TRIM, GLASS, LIGHTS, RIM, PLATE = range(6)


class Piece:
    """Triangles of one material. `uvs` is None where no picture is wanted."""

    def __init__(self, points, faces, normals, colors=(1, 1, 1, 1), uvs=None):
        self.points = np.asarray(points, float).reshape(-1, 3)
        self.faces = np.asarray(faces, int).reshape(-1, 3)
        self.normals = np.asarray(normals, float).reshape(-1, 3)
        colors = np.asarray(colors, float)
        if colors.shape[-1] == 3:
            colors = np.concatenate([colors, np.ones(colors.shape[:-1] + (1,))], axis=-1)
        self.colors = np.array(np.broadcast_to(colors, (len(self.points), 4)))
        self.uvs = np.zeros((len(self.points), 2)) if uvs is None else np.asarray(uvs, float)

    def moved(self, offset):
        return Piece(self.points + np.asarray(offset, float), self.faces, self.normals, self.colors, self.uvs)

    def turned(self, axis, degrees):
        """Turned about x, y or z ("x", "y", "z") through the origin."""
        a = np.radians(degrees)
        i, j = {"x": (1, 2), "y": (2, 0), "z": (0, 1)}[axis]
        turn = np.eye(3)
        turn[i, i] = turn[j, j] = np.cos(a)
        turn[j, i], turn[i, j] = np.sin(a), -np.sin(a)
        return Piece(self.points @ turn.T, self.faces, self.normals @ turn.T, self.colors, self.uvs)

    def mirrored(self):
        """Its counterpart on the car's other side."""
        flip = np.array([-1, 1, 1])
        return Piece(self.points * flip, self.faces[:, ::-1], self.normals * flip, self.colors, self.uvs)

    def tinted(self, color):
        return Piece(self.points, self.faces, self.normals, color, self.uvs)


def join(pieces):
    pieces = [piece for piece in pieces if len(piece.faces)]
    if not pieces: return Piece(np.zeros((0, 3)), np.zeros((0, 3)), np.zeros((0, 3)))
    starts = np.cumsum([0] + [len(piece.points) for piece in pieces])
    return Piece(np.concatenate([p.points for p in pieces]),
                 np.concatenate([p.faces + start for p, start in zip(pieces, starts)]),
                 np.concatenate([p.normals for p in pieces]), np.concatenate([p.colors for p in pieces]),
                 np.concatenate([p.uvs for p in pieces]))


def both(piece):
    return join([piece, piece.mirrored()])


def shaded(points, faces, color=(1, 1, 1), angle=38):
    """A piece whose normals are smooth across edges flatter than `angle`. `color`: one, or one for each point."""
    points, faces = np.asarray(points, float), np.asarray(faces, int)
    if faces.shape[1] == 4:
        faces = np.concatenate([faces[:, [0, 1, 2]], faces[:, [0, 2, 3]]])
    cross = np.cross(points[faces[:, 1]] - points[faces[:, 0]], points[faces[:, 2]] - points[faces[:, 0]])
    area = np.linalg.norm(cross, axis=1)
    faces, cross, area = faces[area > 1e-10], cross[area > 1e-10], area[area > 1e-10]
    flat = cross / area[:, None]
    # Points that coincide share their shading.
    place = np.unique(np.round(points, 5), axis=0, return_inverse=True)[1].ravel()
    around = [[] for _ in range(place.max() + 1)] if len(points) else []
    for index, corners in enumerate(place[faces].tolist()):
        for corner in corners: around[corner].append(index)
    limit = np.cos(np.radians(angle))
    found, out_points, out_normals, out_colors, out_faces = {}, [], [], [], []
    colors = np.broadcast_to(np.asarray(color, float), (len(points),
                                                        len(color) if np.ndim(color) == 1 else np.shape(color)[1]))
    for index, corners in enumerate(faces.tolist()):
        triangle = []
        for corner in corners:
            near = around[place[corner]]
            near = [other for other in near if flat[other] @ flat[index] > limit]
            normal = cross[near].sum(axis=0)
            normal /= max(np.linalg.norm(normal), 1e-12)
            own = found.setdefault(corner, [])
            like = next((index for index in own if out_normals[index] @ normal > .97), None)
            if like is None:
                like = len(out_points)
                own.append(like)
                out_points.append(points[corner])
                out_normals.append(normal)
                out_colors.append(colors[corner])
            triangle.append(like)
        out_faces.append(triangle)
    return Piece(out_points, out_faces, out_normals, out_colors)


def grid(points, color=(1, 1, 1), closed=False, angle=38):
    """A net of rows of points; `closed` joins the end of each row with its beginning. Seen from where its rows run
    downwards and its columns to the right."""
    points = np.asarray(points, float)
    rows, columns = points.shape[:2]
    numbers = np.arange(rows * columns).reshape(rows, columns)
    right = np.roll(numbers, -1, axis=1) if closed else numbers[:, 1:]
    left = numbers if closed else numbers[:, :-1]
    quads = np.stack([left[:-1], left[1:], right[1:], right[:-1]], axis=-1).reshape(-1, 4)
    colors = np.asarray(color, float)
    if colors.ndim == 2: colors = np.repeat(colors, columns, axis=0)
    elif colors.ndim == 3: colors = colors.reshape(-1, colors.shape[-1])
    return shaded(points.reshape(-1, 3), quads, colors, angle)


def lathe(profile, segments, colors=(1, 1, 1), angle=38, start=0.0, sweep=360.0):
    """A profile of (x, radius) turned about the x axis; seen from outside when x grows along it."""
    turn = np.radians(start + np.arange(segments + (sweep < 360)) * sweep / segments)
    profile = np.asarray(profile, float)
    points = np.stack([np.repeat(profile[:, 0][:, None], len(turn), 1), profile[:, 1][:, None] * np.sin(turn),
                       profile[:, 1][:, None] * np.cos(turn)], axis=-1)
    return grid(points, colors, closed=sweep >= 360, angle=angle)


def box(low, high, color=(1, 1, 1)):
    (x0, y0, z0), (x1, y1, z1) = low, high
    points = [(x, y, z) for x in (x0, x1) for y in (y0, y1) for z in (z0, z1)]
    return shaded(points, [(0, 1, 3, 2), (4, 6, 7, 5), (0, 4, 5, 1), (2, 3, 7, 6), (0, 2, 6, 4), (1, 5, 7, 3)], color)


def washed(piece, axis, shades, tint=(.92, 1, 1.25)):
    """Lit from one side: from the first to the second shade along an axis, a little blue."""
    along = piece.points[:, "xyz".index(axis)]
    share = (along - along.min()) / np.ptp(along)
    piece.colors[:, :3] = np.outer(shades[0] + (shades[1] - shades[0]) * share, tint)
    return piece


def loft(sections, color=(1, 1, 1), angle=38, capped=True):
    """Joins closed outlines of as many points each, clockwise when seen from the next one."""
    sections = np.asarray(sections, float)
    pieces = [grid(sections, color, closed=True, angle=angle)]
    if capped:
        count = sections.shape[1]
        fan = [(0, i, i + 1) for i in range(1, count - 1)]
        pieces += [shaded(sections[-1], [f[::-1] for f in fan], color), shaded(sections[0], fan, color)]
    return join(pieces)


def plate(outline, axis, low, high, color=(1, 1, 1)):
    """A convex outline in the two axes after `axis` (x: y, z; y: z, x; z: x, y), thick from `low` to `high`."""
    i = "xyz".index(axis)
    outline = np.asarray(outline, float)
    area = np.sum(outline[:, 0] * np.roll(outline[:, 1], -1) - outline[:, 1] * np.roll(outline[:, 0], -1))
    if area < 0: outline = outline[::-1]
    sections = np.zeros((2, len(outline), 3))
    sections[:, :, (i + 1) % 3], sections[:, :, (i + 2) % 3] = outline[:, 0], outline[:, 1]
    sections[0, :, i], sections[1, :, i] = high, low
    return loft(sections, color)


def tube(path, radius, color=(1, 1, 1), sides=6):
    path = np.asarray(path, float)
    along = np.gradient(path, axis=0)
    along /= np.linalg.norm(along, axis=1)[:, None]
    helper = np.array([0, 1, 0]) if abs(along[:, 1]).max() < .9 else np.array([.3, .1, 1])
    first = np.cross(along, helper)
    first /= np.linalg.norm(first, axis=1)[:, None]
    second = np.cross(along, first)
    turn = np.arange(sides) * 2 * np.pi / sides
    rings = path[:, None] + radius * (first[:, None] * np.cos(turn)[None, :, None]
                                      + second[:, None] * np.sin(turn)[None, :, None])
    piece = grid(rings, color, closed=True, angle=70)
    # Whichever way the path runs, the outside is outside.
    centre = path[np.argmin(((piece.points[:, None] - path[None]) ** 2).sum(2), axis=1)]
    if ((piece.points - centre) * piece.normals).sum() < 0:
        piece = Piece(piece.points, piece.faces[:, ::-1], -piece.normals, piece.colors, piece.uvs)
    return piece


def ball(centre, radii, color=(1, 1, 1), rows=8, columns=12):
    angles = np.linspace(0, np.pi, rows + 1)
    profile = np.stack([-np.cos(angles), np.sin(angles)], 1)
    piece = lathe(profile, columns, color, angle=80)
    radii = np.broadcast_to(np.asarray(radii, float), 3)
    normals = piece.normals / radii
    normals /= np.maximum(np.linalg.norm(normals, axis=1), 1e-9)[:, None]
    return Piece(piece.points * radii + centre, piece.faces, normals, piece.colors)
