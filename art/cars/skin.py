"""A car's skin: smooth, cut along its windows, arches and openings, and thinned to few triangles."""
import bpy
import numpy as np
from mathutils import Vector
from mathutils.bvhtree import BVHTree

import body
from kit import Piece, join, shaded
from surface import cut, polygon

SKIN, BAND, PANE, STRIP, FIRST_OPENING = 0, 10, 11, 12, 20
GAP = (.015, .015, .016)


def view_of(name, points):
    axes = {"front": (0, 1), "rear": (0, 1), "side": (2, 1), "top": (0, 2)}[name]
    return points[:, axes[0]], points[:, axes[1]]


def distance(opening, points):
    x, y = view_of(opening.view, points)
    return polygon(x, y, opening.corners, opening.radius)


def sees(c, opening, surface):
    """The faces that an opening may cut: those that face its viewer."""
    p = surface.points[surface.faces]
    normal = np.cross(p[:, 1] - p[:, 0], p[:, 2] - p[:, 0])
    normal /= np.maximum(np.linalg.norm(normal, axis=1), 1e-12)[:, None]
    middle = p.mean(axis=1)
    if opening.view == "front": return middle[:, 2] > c.nose - c.front_axle * 1.5
    if opening.view == "rear": return (middle[:, 2] < c.tail + .5) & (normal[:, 2] < -.05)
    return normal[:, 0 if opening.view == "side" else 1] > .3


class Skin:
    """The left half of a car's skin, cut into its parts."""

    def __init__(self, c):
        self.c = c
        fine = body.smooth(c)
        self.whole = fine
        normals = fine.normals()
        triangles = fine.triangulated()
        self.tree = BVHTree.FromPolygons(fine.points.tolist(), triangles.faces.tolist())
        self.tree_faces, self.tree_normals = triangles.faces, normals
        surface = triangles.part(triangles.points[triangles.faces][:, :, 0].mean(axis=1) > 0)[0]

        for axle, radius in ((c.wheelbase / 2, c.front_arch), (-c.wheelbase / 2, c.rear_arch)):
            p = surface.points
            arch = np.maximum(np.hypot(p[:, 2] - axle, p[:, 1] - c.tyre_radius) - radius,
                              c.width / 2 - c.tyre_width - .07 - p[:, 0])
            if axle < 0 and c.rear_cover: arch = np.maximum(arch, p[:, 1] - c.rear_cover)
            surface = cut(surface, arch, -1)
            surface = surface.part(surface.region != -1)[0]
        surface = self.cut_windows(surface)
        for index, opening in enumerate(c.openings):
            within = sees(c, opening, surface) & (surface.region == SKIN)
            surface = cut(surface, distance(opening, surface.points), FIRST_OPENING + index, within)
        self.surface = surface

    def cut_windows(self, surface):
        c = self.c
        end = c.side_window_end
        panes = [[(5.10, -2), (6.92, -2), (6.92, 1.72), (5.10, 1.80)],
                 [(5.72, 2.86), (6.72, 2.30), (7.3, 2.24), (end - .7, 2.24), (end, 2.78), (end - .1, 2.86)]]
        if c.rear_window: panes.append([(9.22, -2), (10.85, -2), (10.85, 1.55), (9.22, 1.62)])
        for region, shrink in ((BAND, 0), (PANE, .085)):
            for corners in panes:
                on_top = surface.uv[surface.faces][:, :, 1].max(axis=1) < 4.5
                value = polygon(surface.uv[:, 0], surface.uv[:, 1], corners, .05) + shrink
                surface = cut(surface, value, region, on_top & (surface.region == (SKIN if region == BAND else BAND)))
        for pillar in c.pillars:
            surface = cut(surface, np.abs(surface.uv[:, 0] - pillar) - .07, BAND, (surface.region == PANE) &
                          (surface.uv[surface.faces][:, :, 1].min(axis=1) > 2))
        # A name along the top of the windscreen.
        return cut(surface, 6.52 - surface.uv[:, 0], STRIP,
                   (surface.region == PANE) & (surface.uv[surface.faces][:, :, 0].max(axis=1) < 7) &
                   (surface.uv[surface.faces][:, :, 1].max(axis=1) < 2))

    def part(self, region, triangles):
        """One region with few triangles, its shading still the fine skin's."""
        surface = self.surface.part(self.surface.region == region)[0]
        if not len(surface.faces): return None
        points, faces = thinned(surface, triangles)
        points[points[:, 0] < .0015, 0] = 0
        return Part(points, faces, self.shading(points))

    def shading(self, points):
        normals = np.zeros_like(points)
        for index, point in enumerate(points):
            place, _, face, _ = self.tree.find_nearest(Vector(point))
            corners = self.tree_faces[face]
            weights = 1 / (np.linalg.norm(self.whole.points[corners] - np.array(place), axis=1) + 1e-5)
            normals[index] = weights @ self.tree_normals[corners]
        normals[points[:, 0] == 0, 0] = 0
        return normals / np.maximum(np.linalg.norm(normals, axis=1), 1e-9)[:, None]

    def at(self, view, x, y):
        """The point of the skin behind a point of a view."""
        ray = {"front": ((x, y, 9), (0, 0, -1)), "rear": ((x, y, -9), (0, 0, 1)), "side": ((9, y, x), (-1, 0, 0)),
               "top": ((x, 9, y), (0, -1, 0))}[view]
        hit = self.tree.ray_cast(Vector(ray[0]), Vector(ray[1]))
        return np.array(hit[0] or (x, y, 0)), np.array(hit[1] or (0, 1, 0))


class Part:
    """Triangles of the skin that know their border."""

    def __init__(self, points, faces, normals):
        self.points, self.faces, self.normals = points, faces, normals

    def piece(self, color=(1, 1, 1)): return Piece(self.points, self.faces, self.normals, color)

    def pushed(self, offset, color):
        return shaded(self.points + offset, self.faces, color, 60)

    def walls(self, offset, color, facing=1, where=None):
        """From the border inwards. They face away from the part, or towards its middle when `facing` is -1.
        `where`: the corners whose border counts."""
        ends = np.concatenate([self.faces[:, [0, 1]], self.faces[:, [1, 2]], self.faces[:, [2, 0]]])
        uses = {}
        for a, b in ends.tolist(): uses[(a, b)] = True
        border = np.array([(a, b) for a, b in uses if (b, a) not in uses and
                           not (self.points[a, 0] == 0 and self.points[b, 0] == 0)], int).reshape(-1, 2)
        if where is not None: border = border[where[border].all(axis=1)]
        if not len(border): return join([])
        offset = np.broadcast_to(offset, self.points.shape)
        count = len(self.points)
        quads = np.stack([border[:, 1], border[:, 0], border[:, 0] + count, border[:, 1] + count], 1)[:, ::facing]
        return shaded(np.concatenate([self.points, self.points + offset]), quads, color, 50)


def thinned(surface, triangles):
    mesh = bpy.data.meshes.new("thin")
    mesh.from_pydata(surface.points.tolist(), [], surface.faces.tolist())
    shape = bpy.data.objects.new("thin", mesh)
    bpy.context.collection.objects.link(shape)
    weld = shape.modifiers.new("weld", "WELD")
    weld.merge_threshold = .0004
    if triangles < len(surface.faces):
        fewer = shape.modifiers.new("fewer", "DECIMATE")
        fewer.ratio = triangles / len(surface.faces)
        fewer.use_collapse_triangulate = True
    result = shape.evaluated_get(bpy.context.evaluated_depsgraph_get()).to_mesh()
    result.calc_loop_triangles()
    points = np.array([v.co[:] for v in result.vertices])
    faces = np.array([t.vertices[:] for t in result.loop_triangles])
    bpy.data.objects.remove(shape)
    bpy.data.meshes.remove(mesh)
    return points, faces
