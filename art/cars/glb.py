"""Writes binary glTF files with small numbers where small ones will do."""
import json
import struct

import numpy as np


class Writer:
    def __init__(self):
        self.json = {"asset": {"version": "2.0", "generator": "art/cars"}, "scene": 0, "scenes": [{"nodes": []}],
                     "nodes": [], "meshes": [], "materials": [], "accessors": [], "bufferViews": [],
                     "extensionsUsed": ["KHR_mesh_quantization"], "extensionsRequired": ["KHR_mesh_quantization"]}
        self.bytes = bytearray()

    def view(self, data, **more):
        self.bytes += b"\0" * (-len(self.bytes) % 4)
        self.json["bufferViews"].append({"buffer": 0, "byteOffset": len(self.bytes), "byteLength": len(data), **more})
        self.bytes += data
        return len(self.json["bufferViews"]) - 1

    def accessor(self, values, component, kind, target=34962, normalized=False, limits=False):
        """`values`: rows of numbers as they are stored. Rows are padded to whole words."""
        count, width = values.shape
        size = values.dtype.itemsize * width
        stride = -(-size // 4) * 4
        rows = np.zeros((count, stride), np.uint8)
        rows[:, :size] = values.view(np.uint8).reshape(count, size)
        is_index = target == 34963
        data = values.tobytes() if is_index else rows.tobytes()
        view = self.view(data, target=target, **({} if is_index else {"byteStride": stride}))
        accessor = {"bufferView": view, "componentType": component, "count": count, "type": kind}
        if normalized: accessor["normalized"] = True
        if limits: accessor.update(min=values.min(axis=0).tolist(), max=values.max(axis=0).tolist())
        self.json["accessors"].append(accessor)
        return len(self.json["accessors"]) - 1

    def material(self, name, color=(1, 1, 1, 1), metallic=0.0, roughness=.5, **more):
        self.json["materials"].append({"name": name, "pbrMetallicRoughness": {
            "baseColorFactor": list(color), "metallicFactor": metallic, "roughnessFactor": roughness,
            **more.pop("surface", {})}, **more})
        return len(self.json["materials"]) - 1

    def picture(self, data, mime):
        """A picture inside the file, as a texture."""
        self.json.setdefault("images", []).append({"bufferView": self.view(data), "mimeType": mime})
        return self.texture()

    def outer_picture(self, address):
        self.json.setdefault("images", []).append({"uri": address})
        return self.texture()

    def texture(self):
        self.json.setdefault("textures", []).append({"source": len(self.json["images"]) - 1})
        return len(self.json["textures"]) - 1

    def mesh(self, name, pieces):
        """`pieces`: material index to Piece."""
        primitives = []
        for material, piece in pieces.items():
            if not len(piece.faces): continue
            unit = piece.normals / np.maximum(np.linalg.norm(piece.normals, axis=1), 1e-9)[:, None]
            attributes = {
                "POSITION": self.accessor(piece.points.astype("<f4"), 5126, "VEC3", limits=True),
                "NORMAL": self.accessor(np.round(unit * 32767).astype("<i2"), 5122, "VEC3", normalized=True),
                "COLOR_0": self.accessor(np.round(np.clip(piece.colors, 0, 1) * 255).astype("u1"), 5121, "VEC4",
                                         normalized=True)}
            if piece.uvs.any():
                attributes["TEXCOORD_0"] = self.accessor(np.round(np.clip(piece.uvs, 0, 1) * 65535).astype("<u2"), 5123,
                                                         "VEC2", normalized=True)
            index = piece.faces.reshape(-1, 1)
            small = len(piece.points) < 65536
            indices = self.accessor(index.astype("<u2" if small else "<u4"), 5123 if small else 5125, "SCALAR",
                                    target=34963)
            primitives.append({"attributes": attributes, "indices": indices, "material": material})
        self.json["meshes"].append({"name": name, "primitives": primitives})
        return len(self.json["meshes"]) - 1

    def node(self, name, parent=None, mesh=None, position=None, rotation=None):
        node = {"name": name}
        if mesh is not None: node["mesh"] = mesh
        if rotation is not None: node["rotation"] = rotation
        if position is not None: node["translation"] = [float(value) for value in position]
        self.json["nodes"].append(node)
        index = len(self.json["nodes"]) - 1
        above = (self.json["scenes"][0]["nodes"] if parent is None
                 else self.json["nodes"][parent].setdefault("children", []))
        above.append(index)
        return index

    def save(self, path):
        self.bytes += b"\0" * (-len(self.bytes) % 4)
        self.json["buffers"] = [{"byteLength": len(self.bytes)}]
        text = json.dumps(self.json, separators=(",", ":")).encode()
        text += b" " * (-len(text) % 4)
        with open(path, "wb") as file:
            file.write(struct.pack("<III", 0x46546C67, 2, 12 + 8 + len(text) + 8 + len(self.bytes)))
            file.write(struct.pack("<II", len(text), 0x4E4F534A) + text)
            file.write(struct.pack("<II", len(self.bytes), 0x004E4942) + bytes(self.bytes))
