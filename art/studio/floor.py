"""Writes the studio's polished floor: a disc that fades out at its edge, so that no horizon cuts through the picture."""
import json
import math
import pathlib
import struct

RINGS = [(0.0, 1.0), (9.0, 1.0), (13.0, 0.97), (19.0, 0.8), (28.0, 0.35), (40.0, 0.0)]
SEGMENTS = 48
OUTPUT = pathlib.Path(__file__).parents[2] / "content/Prefabs/3DModels/Studio/Floor.glb"


def main():
    positions, colours, indices = [], [], []
    for radius, opacity in RINGS:
        for segment in range(SEGMENTS):
            angle = 2 * math.pi * segment / SEGMENTS
            positions.append((radius * math.sin(angle), 0.0, radius * math.cos(angle)))
            colours.append((1.0, 1.0, 1.0, opacity))
    for ring in range(len(RINGS) - 1):
        for segment in range(SEGMENTS):
            after = (segment + 1) % SEGMENTS
            a, b = ring * SEGMENTS + segment, ring * SEGMENTS + after
            c, d = a + SEGMENTS, b + SEGMENTS
            indices += [a, c, d, a, d, b]

    binary, views, accessors = b"", [], []

    def add(data, kind, component, count, **limits):
        nonlocal binary
        views.append({"buffer": 0, "byteOffset": len(binary), "byteLength": len(data)})
        accessors.append({"bufferView": len(views) - 1, "componentType": component, "count": count, "type": kind, **limits})
        binary += data
        return len(accessors) - 1

    def floats(rows):
        return b"".join(struct.pack(f"<{len(row)}f", *row) for row in rows)

    reach = RINGS[-1][0]
    attributes = {
        "POSITION": add(floats(positions), "VEC3", 5126, len(positions), min=[-reach, 0, -reach], max=[reach, 0, reach]),
        "NORMAL": add(floats([(0.0, 1.0, 0.0)] * len(positions)), "VEC3", 5126, len(positions)),
        "COLOR_0": add(floats(colours), "VEC4", 5126, len(colours)),
    }
    corners = add(struct.pack(f"<{len(indices)}I", *indices), "SCALAR", 5125, len(indices))
    document = {
        "asset": {"version": "2.0"},
        "scene": 0,
        "scenes": [{"nodes": [0]}],
        "nodes": [{"name": "Floor", "mesh": 0}],
        "meshes": [{"primitives": [{"attributes": attributes, "indices": corners, "material": 0}]}],
        "materials": [{"name": "Glass Floor", "pbrMetallicRoughness": {
            "baseColorFactor": [0.02, 0.02, 0.022, 0.86], "metallicFactor": 0, "roughnessFactor": 0.14}}],
        "accessors": accessors,
        "bufferViews": views,
        "buffers": [{"byteLength": len(binary)}],
    }
    text = json.dumps(document).encode()
    text += b" " * (-len(text) % 4)
    chunks = struct.pack("<II", len(text), 0x4E4F534A) + text + struct.pack("<II", len(binary), 0x004E4942) + binary
    OUTPUT.parent.mkdir(parents=True, exist_ok=True)
    OUTPUT.write_bytes(struct.pack("<III", 0x46546C67, 2, 12 + len(chunks)) + chunks)


if __name__ == "__main__":
    main()
