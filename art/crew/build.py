"""Makes the pit crew's model, a mechanic with a wheel gun whose limbs are nodes:
    blender --background --python art/crew/build.py"""
import pathlib
import sys

HERE = pathlib.Path(__file__).resolve().parent
sys.path.insert(0, str(HERE.parent / "cars"))

import numpy as np

import glb
from kit import ball, box, join, lathe

SUIT, STRIPE, DARK, HELMET, VISOR, GUN = ((.05, .06, .085), (.5, .78, .03), (.02, .02, .025), (.8, .82, .84), (.01, .012, .016),
                                          (.62, .1, .05))


def limb(length, radii, color, flat=1.0):
    """Hangs down from its joint, round at both ends; `radii` are spread over its length."""
    top, bottom = radii[0], radii[-1]
    turn = np.linspace(0, np.pi / 2, 4)[:-1]
    profile = [(-top * np.cos(a), top * np.sin(a)) for a in turn]
    profile += [(length * i / (len(radii) - 1), radius) for i, radius in enumerate(radii)]
    profile += [(length + bottom * np.sin(a), bottom * np.cos(a)) for a in np.linspace(0, np.pi / 2, 4)[1:]]
    piece = lathe(profile, 12, color, angle=70).turned("z", -90)
    piece.points[:, 2] *= flat
    return piece


def band(height, radius, color=STRIPE):
    """A ring around a limb, that far below its joint."""
    return lathe([(height - .025, radius), (height + .025, radius)], 12, color, angle=70).turned("z", -90)


def make():
    file = glb.Writer()
    file.material("Standard Suit", roughness=.65)
    root = file.node("Mechanic")

    def part(name, parent, position, *pieces):
        return file.node(name, parent, file.mesh(name, {0: join(pieces)}), position)

    hips = part("Hips", root, (0, .98, 0), limb(.1, (.15, .155), SUIT, .78).moved((0, .02, 0)), band(-.03, .158, DARK))
    torso = part("Torso", hips, (0, .08, 0), limb(.4, (.185, .2, .185, .16, .15), SUIT, .66).moved((0, .42, 0)),
                 box((-.1, .3, -.14), (.1, .34, -.118), STRIPE), box((-.06, .24, .11), (.06, .3, .128), STRIPE))
    part("Head", torso, (0, .6, 0), limb(.08, (.06, .06), DARK), ball((0, .1, .01), (.135, .15, .155), HELMET, 10, 16),
         ball((0, .1, .045), (.118, .062, .13), VISOR, 8, 14), ball((0, .16, .0), (.06, .1, .15), STRIPE, 8, 12))
    for side, name in ((1, "L"), (-1, "R")):
        arm = part(f"Arm{name}", torso, (side * .225, .44, 0), limb(.28, (.072, .062, .052), SUIT), band(.16, .064))
        hand = [limb(.24, (.052, .045, .04), SUIT), ball((0, -.3, .01), (.045, .06, .05), DARK)]
        if side < 0:
            barrel = lathe([(0, .035), (.06, .055), (.2, .055), (.24, .03), (.36, .03), (.37, .0)], 12, GUN, angle=40)
            hand += [barrel.turned("z", -90).moved((0, -.26, .05)), box((-.018, -.36, -.04), (.018, -.31, .06), DARK)]
        part(f"Forearm{name}", arm, (0, -.28, 0), *hand)
        thigh = part(f"Thigh{name}", hips, (side * .095, -.04, 0), limb(.42, (.095, .085, .066), SUIT))
        part(f"Shin{name}", thigh, (0, -.43, 0), limb(.38, (.066, .062, .046), SUIT), band(.12, .067),
             ball((0, -.43, .06), (.055, .055, .135), DARK))
    target = HERE.parents[1] / "content/Prefabs/3DModels/Crew/Mechanic.glb"
    target.parent.mkdir(parents=True, exist_ok=True)
    file.save(target)
    print(target.name, target.stat().st_size // 1024, "kB")


make()
