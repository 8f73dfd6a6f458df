"""Soft shade where the sky is hidden, baked into the colours of the corners, and the colours of lamps."""
import io

import numpy as np
from mathutils import Vector
from mathutils.bvhtree import BVHTree
from PIL import Image

import car
from kit import GLASS, LIGHTS, PAINT, PLATE, TRIM, both, join

RAYS, REACH = 40, .9


def directions():
    """Evenly over the upper half of a ball, more of them near its top."""
    index = np.arange(RAYS) + .5
    height = np.sqrt(1 - index / RAYS)
    turn = index * 2.399963
    flat = np.sqrt(1 - height ** 2)
    return np.stack([flat * np.cos(turn), flat * np.sin(turn), height], 1)


def shade(c, pieces, wheel):
    """Darkens the corners of the paint and the trim by what stands around them, the ground included."""
    tyres = [both(wheel.moved(car.wheel_place(c, axle))) for axle in (c.wheelbase / 2, -c.wheelbase / 2)]
    scene = join([piece for material, piece in pieces.items() if material not in (GLASS, LIGHTS)] + tyres)
    ground = np.array([(-9, 0, -9), (-9, 0, 9), (9, 0, 9), (9, 0, -9)], float)
    count = len(scene.points)
    tree = BVHTree.FromPolygons(np.concatenate([scene.points, ground]).tolist(),
                                scene.faces.tolist() + [(count, count + 1, count + 2), (count, count + 2, count + 3)])
    rays = directions()
    for material in (PAINT, TRIM, PLATE):
        piece = pieces[material]
        keys, numbers = np.unique(np.round(np.concatenate([piece.points, piece.normals], 1), 3), axis=0,
                                  return_inverse=True)
        open_ = np.array([openness(tree, key[:3], key[3:], rays) for key in keys])
        share = open_[numbers.ravel()]
        darkest = .45 if material == PAINT else .25
        piece.colors[:, :3] *= (darkest + (1 - darkest) * np.clip(share * 1.25, 0, 1))[:, None]


def openness(tree, point, normal, rays):
    normal = normal / max(np.linalg.norm(normal), 1e-9)
    helper = np.array([1.0, 0, 0]) if abs(normal[0]) < .8 else np.array([0, 1.0, 0])
    first = np.cross(normal, helper)
    first /= np.linalg.norm(first)
    turned = rays @ np.stack([first, np.cross(normal, first), normal])
    start = Vector(point + normal * .012)
    seen = 0.0
    for ray in turned:
        distance = tree.ray_cast(start, Vector(ray), REACH)[3]
        seen += 1 if distance is None else (distance / REACH) ** .7 * .8
    return seen / RAYS


def lamp_colors():
    """White, red, amber and off, side by side."""
    picture = Image.new("RGB", (16, 4))
    for index, color in enumerate(((255, 250, 240), (255, 14, 6), (255, 120, 0), (0, 0, 0))):
        picture.paste(color, (index * 4, 0, index * 4 + 4, 4))
    data = io.BytesIO()
    picture.save(data, "PNG")
    return data.getvalue()
