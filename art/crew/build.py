"""Makes the pit crew's model, a mechanic with a wheel gun whose limbs are nodes:
    blender --background --python art/crew/build.py"""
import pathlib
import sys

HERE = pathlib.Path(__file__).resolve().parent
sys.path.insert(0, str(HERE.parent / "cars"))

import numpy as np

import glb
from kit import ball, box, join, lathe

# The stripes have the player's lime: only his crew is ever seen at work.
SUIT, STRIPE, DARK, HELMET, VISOR, GUN = ((.05, .06, .085), (.5, .78, .03), (.02, .02, .025), (.8, .82, .84), (.01, .012, .016),
                                          (.62, .1, .05))
# What stands on their backs, each letter in rows of five.
LETTERS = {"C": (".###.", "#...#", "#....", "#...#", ".###."), "R": ("####.", "#...#", "####.", "#..#.", "#...#"),
           "E": ("#####", "#....", "####.", "#....", "#####"), "W": ("#...#", "#...#", "#.#.#", "##.##", "#...#")}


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


def sleeve(length, radii, color=SUIT):
    """Cloth around a limb: begins above its joint and ends behind the next one, so that no bend shows a ball."""
    return lathe([(-radii[0] * .9, radii[0] * .55), (-radii[0] * .4, radii[0] * .95)]
                 + [(length * i / (len(radii) - 1), radius) for i, radius in enumerate(radii)]
                 + [(length + .004, radii[-1] * .7)], 12, color, angle=70).turned("z", -90)


def side_stripe(side, length, radii):
    """Down the outer side of a limb."""
    profile = [(.03 + (length - .03) * i / (len(radii) - 1), radius + .004) for i, radius in enumerate(radii)]
    return lathe(profile, 2, STRIPE, angle=70, start=79 if side > 0 else 259, sweep=22).turned("z", -90)


def lettering(word, width, height, top, depth, color):
    """Across a back that looks along -z and bends with `depth`; each run of a letter's row is a box."""
    cell, line = width / (6 * len(word) - 1), height / 5
    pieces = []
    for row in range(5):
        text = ".".join(LETTERS[letter][row] for letter in word) + "."
        start = None
        for column, mark in enumerate(text):
            if mark == "#" and start is None:
                start = column
            if mark != "#" and start is not None:
                left, right = width / 2 - start * cell, width / 2 - column * cell
                z = depth((left + right) / 2)
                pieces.append(box((right, top - (row + 1) * line, z - .004), (left, top - row * line, z + .02), color))
                start = None
    return pieces


def make():
    file = glb.Writer()
    file.material("Standard Suit", roughness=.65)
    root = file.node("Mechanic")

    def part(name, parent, position, *pieces):
        return file.node(name, parent, file.mesh(name, {0: join(pieces)}), position)

    hips = part("Hips", root, (0, .98, 0), limb(.1, (.15, .165), SUIT, .78).moved((0, .02, 0)), band(-.03, .158, DARK))
    torso = part("Torso", hips, (0, .08, 0), limb(.4, (.185, .2, .185, .16, .15), SUIT, .66).moved((0, .42, 0)),
                 *lettering("CREW", .25, .085, .37, lambda x: -.66 * (.197 ** 2 - x ** 2) ** .5, HELMET),
                 box((-.13, .2, -.128), (.13, .235, -.1), STRIPE), box((-.06, .24, .11), (.06, .3, .136), STRIPE))
    part("Head", torso, (0, .6, 0), limb(.08, (.06, .06), DARK), ball((0, .1, .01), (.135, .15, .155), HELMET, 10, 16),
         ball((0, .1, .045), (.118, .062, .13), VISOR, 8, 14), ball((0, .16, .0), (.06, .1, .15), STRIPE, 8, 12))
    for side, name in ((1, "L"), (-1, "R")):
        # The stripe runs from the shoulder down to the glove.
        arm = part(f"Arm{name}", torso, (side * .208, .435, 0), limb(.3, (.084, .078, .066), SUIT),
                   side_stripe(side, .3, (.084, .078, .066)))
        hand = [sleeve(.21, (.07, .062, .054)), band(.185, .06), lathe([(.2, .05), (.25, .044), (.26, .03)], 12, DARK, angle=70).turned("z", -90),
                ball((0, -.3, .012), (.036, .062, .052), DARK), ball((-side * .03, -.275, .04), (.018, .036, .02), DARK, 6, 8)]
        if side < 0:
            barrel = lathe([(0, .035), (.06, .055), (.2, .055), (.24, .03), (.36, .03), (.37, .0)], 12, GUN, angle=40)
            hand += [barrel.turned("z", -90).moved((0, -.26, .05)), box((-.018, -.36, -.04), (.018, -.31, .06), DARK)]
        part(f"Forearm{name}", arm, (0, -.28, 0), *hand)
        thigh = part(f"Thigh{name}", hips, (side * .095, -.04, 0), limb(.44, (.108, .098, .08), SUIT),
                     side_stripe(side, .44, (.108, .098, .08)))
        part(f"Shin{name}", thigh, (0, -.43, 0), sleeve(.4, (.086, .078, .07)), band(.3, .077),
             ball((0, -.01, .058), (.058, .085, .042), DARK), ball((0, -.43, .05), (.058, .05, .135), DARK),
             box((-.05, -.485, -.07), (.05, -.455, .17), DARK))
    target = HERE.parents[1] / "content/Prefabs/3DModels/Crew/Mechanic.glb"
    target.parent.mkdir(parents=True, exist_ok=True)
    file.save(target)
    print(target.name, target.stat().st_size // 1024, "kB")


make()
