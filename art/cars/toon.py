"""Draws a car that is made already as in a comic: flat, in two tones and with an outline.
    python3 art/cars/toon.py Kestrane_Wren
Needs the package python3-numpy."""
import json
import pathlib
import struct
import sys
from types import SimpleNamespace

import numpy as np

import glb

MODELS = pathlib.Path(__file__).resolve().parents[2] / "content/Prefabs/3DModels/Cars"
LIGHT = np.array([.45, .8, .4]) / np.linalg.norm([.45, .8, .4])
SHADE = .58
LINE = .022                 # metres
LEVEL = "_LOD1"             # comics leave small things out
TYPES = {5121: "u1", 5122: "<i2", 5123: "<u2", 5125: "<u4", 5126: "<f4"}
WIDTHS = {"SCALAR": 1, "VEC2": 2, "VEC3": 3, "VEC4": 4}


class Reader:
    def __init__(self, path):
        data = path.read_bytes()
        length = struct.unpack_from("<I", data, 12)[0]
        self.json = json.loads(data[20:20 + length])
        self.bytes = data[28 + length:]

    def values(self, index):
        accessor = self.json["accessors"][index]
        view = self.json["bufferViews"][accessor["bufferView"]]
        kind, width = np.dtype(TYPES[accessor["componentType"]]), WIDTHS[accessor["type"]]
        stride = view.get("byteStride", kind.itemsize * width)
        rows = np.frombuffer(self.bytes, np.uint8, accessor["count"] * stride, view["byteOffset"]).reshape(-1, stride)
        values = rows[:, :kind.itemsize * width].copy().view(kind)
        return values / np.iinfo(kind).max if accessor.get("normalized") else values

    def pieces(self, mesh):
        for part in self.json["meshes"][mesh]["primitives"]:
            points, normals, colors = (self.values(part["attributes"][name]) for name in ("POSITION", "NORMAL", "COLOR_0"))
            place = part["attributes"].get("TEXCOORD_0")
            uvs = np.zeros((len(points), 2)) if place is None else self.values(place)
            yield part["material"], SimpleNamespace(points=points, normals=normals, colors=colors, uvs=uvs,
                                                    faces=self.values(part["indices"]).reshape(-1, 3))

    def parts(self, level):
        """Each part's name at that level of detail, its mesh, its place and how it is turned."""
        for node in self.json["nodes"]:
            for child in node.get("children", []):
                part = self.json["nodes"][child]
                if part["name"].endswith(level):
                    yield part["name"].removesuffix(level), part["mesh"], node.get("translation"), part.get("rotation")


def evenly(points):
    """Normals that take the same light everywhere, by day and by night."""
    return np.tile([0., 1., 0.], (len(points), 1))


def drawn(piece):
    lit = piece.normals @ LIGHT > .1
    colors = piece.colors.copy()
    colors[:, :3] *= np.where(lit, 1, SHADE)[:, None]
    return SimpleNamespace(**{**vars(piece), "colors": colors, "normals": evenly(piece.points)})


def outline(pieces):
    """The same a little larger and turned inside out, so that only its rim is seen."""
    starts = np.cumsum([0] + [len(piece.points) for piece in pieces])
    points = np.concatenate([piece.points + piece.normals * LINE for piece in pieces])
    return SimpleNamespace(points=points, normals=evenly(points),
                           colors=np.tile([.01, .01, .015, 1], (len(points), 1)), uvs=np.zeros((len(points), 2)),
                           faces=np.concatenate([piece.faces[:, ::-1] + start for piece, start in zip(pieces, starts)]))


def make(name):
    car, file = Reader(MODELS / f"{name}.glb"), glb.Writer()
    paint = file.outer_picture(f"Liveries/{name}_A.jpg")
    for material in car.json["materials"]:
        more = {"surface": {"baseColorTexture": {"index": paint}}} if material["name"] == "Paint" else {}
        color = (.1, .14, .2, 1) if material["name"] == "Glass" else (1, 1, 1, 1)
        file.material(f"Standard Drawn {material['name']}", color, roughness=1, **more)
    ink = file.material("Standard Ink", roughness=1)
    meshes = {}
    root = file.node(f"{name}_Toon")
    for part, mesh, place, turn in car.parts(LEVEL):
        if mesh not in meshes:
            pieces = dict(car.pieces(mesh))
            drawing = {material: drawn(piece) for material, piece in pieces.items()}
            meshes[mesh] = file.mesh(f"{part}{LEVEL}", {**drawing, ink: outline(list(pieces.values()))})
        file.node(part, root, meshes[mesh], place, turn)
    file.save(MODELS / f"{name}_Toon.glb")


if __name__ == "__main__":
    for wanted in sys.argv[1:]: make(wanted)
