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
    """Shading by nearness, and the paint's places on its picture."""
    pieces[PAINT] = join([atlas.unwrap(c, pieces[PAINT]), pieces.pop(PLATE)])
    return pieces


def write_model(record, c, near, far, wheel):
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
    file.node("Body_LOD0", root, file.mesh("Body", near))
    file.node("Body_LOD1", root, file.mesh("Plain body", far))
    rims = [file.mesh("Wheel", {RIM: wheel}), file.mesh("Plain wheel",
                                                        {RIM: wheels.plain_wheel(c, c.tyreRadius, c.tyreWidth)})]
    for axle, end in ((c.wheelbase / 2, "F"), (-c.wheelbase / 2, "R")):
        for side in (1, -1):
            name = f"Wheel_{end}{'L' if side > 0 else 'R'}"
            node = file.node(name, root, position=car.wheel_place(c, axle) * [side, 1, 1])
            for level, rim in enumerate(rims):
                file.node(f"{name}_LOD{level}", node, rim, rotation=None if side > 0 else (0, 1, 0, 0))
    file.save(MODELS / f"{record.name}.glb")


def make(record):
    c = characters.CARS[record.name]()
    skin, near, wheel = car.build(c)
    light.shade(c, near, wheel)
    far = car.build_far(c, skin)
    near, far = finish(c, near), finish(c, far)
    write_model(record, c, near, far, wheel)
    places = atlas.Map(near[PAINT])
    for index in range(len(record.liveries)):
        livery.paint(c, places, record, index).save(picture_path(record, index), quality=86)
    triangles = [sum(len(piece.faces) for piece in level.values()) + 4 * len(rim.faces)
                 for level, rim in ((near, wheel), (far, wheels.plain_wheel(c, .3, .3)))]
    print(f"{record.name}: {triangles[0]} and {triangles[1]} triangles, "
          f"{(MODELS / (record.name + '.glb')).stat().st_size // 1024} kB")


if __name__ == "__main__":
    wanted = sys.argv[sys.argv.index("--") + 1:] if "--" in sys.argv else []
    LIVERIES.mkdir(parents=True, exist_ok=True)
    for record in tables.cars():
        if not wanted or record.name in wanted: make(record)
