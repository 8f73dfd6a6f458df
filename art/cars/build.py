"""Makes the cars' models and liveries:
    blender --background --python art/cars/build.py -- [names]
All cars without names. The models go to content/Prefabs/3DModels/Cars, the liveries below it. Needs the packages
blender, python3-numpy, python3-pil and python3-scipy, and the fonts that the game's build puts under content/."""
import pathlib
import sys

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parent))

import atlas
import car
import characters
import glb
import light
import livery
import tables
import wheels
from kit import PAINT, PLATE, RIM, join

MODELS = pathlib.Path(__file__).resolve().parents[2] / "content/Prefabs/3DModels/Cars"
LIVERIES = MODELS / "Liveries"


def picture_path(record, index): return LIVERIES / f"{record.name}_{chr(65 + index)}.jpg"


def finish(c, pieces):
    """Gives the paint its places on its picture."""
    pieces[PAINT] = join([atlas.unwrap(c, pieces[PAINT]), pieces.pop(PLATE)])
    return pieces


def write_model(record, c, bodies, rims):
    file = glb.Writer()
    paint = file.outer_picture(f"Liveries/{picture_path(record, 0).name}")
    lamps = file.picture(light.lamp_colors(), "image/png")
    file.material("Paint", roughness=.4, surface={"baseColorTexture": {"index": paint}})
    file.material("Standard Trim", roughness=.55)
    file.material("Glass", roughness=.03)
    file.material("Standard Lamps", roughness=.4, emissiveFactor=[1, 1, 1], emissiveTexture={"index": lamps},
                  extensions={"KHR_materials_emissive_strength": {"emissiveStrength": 3}})
    file.json["extensionsUsed"].append("KHR_materials_emissive_strength")
    file.material("Standard Rims", roughness=.38, metallic=.35)
    root = file.node(record.name)
    for level, body in enumerate(bodies): file.node(f"Body_LOD{level}", root, file.mesh(f"Body {level}", body))
    meshes = [file.mesh(f"Wheel {level}", {RIM: rim}) for level, rim in enumerate(rims)]
    for axle, end in ((c.wheelbase / 2, "F"), (-c.wheelbase / 2, "R")):
        for side in (1, -1):
            name = f"Wheel_{end}{'L' if side > 0 else 'R'}"
            node = file.node(name, root, position=car.wheel_place(c, axle) * [side, 1, 1])
            for level, rim in enumerate(meshes):
                file.node(f"{name}_LOD{level}", node, rim, rotation=None if side > 0 else (0, 1, 0, 0))
    file.save(MODELS / f"{record.name}.glb")


def make(record):
    c = characters.CARS[record.name]()
    skin, near, wheel = car.build(c)
    bodies = [near, car.build_far(c, skin, 4), car.build_far(c, skin, 1)]
    for body in bodies: light.shade(c, body, wheel)
    bodies = [finish(c, body) for body in bodies]
    rims = [wheel, wheel, wheels.plain_wheel(c, c.tyre_radius, c.tyre_width)]
    write_model(record, c, bodies, rims)
    places = atlas.Map(bodies[0][PAINT])
    for index in range(len(record.liveries)):
        livery.paint(c, places, record, index).save(picture_path(record, index), quality=86)
    triangles = [sum(len(piece.faces) for piece in body.values()) + 4 * len(rim.faces)
                 for body, rim in zip(bodies, rims)]
    print(f"{record.name}: {triangles} triangles, "
          f"{(MODELS / (record.name + '.glb')).stat().st_size // 1024} kB")


if __name__ == "__main__":
    wanted = sys.argv[sys.argv.index("--") + 1:] if "--" in sys.argv else []
    LIVERIES.mkdir(parents=True, exist_ok=True)
    for record in tables.cars():
        if not wanted or record.name in wanted: make(record)
