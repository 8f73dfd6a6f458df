"""Writes the studio's polished floor: a disc that fades out at its edge, so that no horizon cuts through the picture:
    python3 art/studio/floor.py"""
import pathlib
import sys

import numpy as np

ROOT = pathlib.Path(__file__).resolve().parents[2]
sys.path.insert(0, str(ROOT / "art/cars"))

import glb
from kit import grid

# Radius and opacity.
RINGS = ((0, 1), (9, 1), (13, .97), (19, .8), (28, .35), (40, 0))

turn = np.linspace(0, 2 * np.pi, 48, endpoint=False)
points = [[(radius * np.sin(a), 0, radius * np.cos(a)) for a in turn] for radius, _ in RINGS]
floor = grid(points, [(1, 1, 1, opacity) for _, opacity in RINGS], closed=True)

file = glb.Writer()
glass = file.material("Glass Floor", (.02, .02, .022, .86), roughness=.14)
file.node("Floor", mesh=file.mesh("Floor", {glass: floor}))
file.save(ROOT / "content/Prefabs/3DModels/Studio/Floor.glb")
