"""One car as pieces by node and material."""
import numpy as np

import aero
import atlas
import cockpit
import wheels
from kit import GLASS, LIGHTS, PAINT, PLATE, TRIM, both, join, lathe, shaded
from skin import BAND, FIRST_OPENING, GAP, PANE, SKIN, STRIP, Skin, distance, thinned, view_of
from surface import cut

MOST_TRIANGLES = 24900


def opening_pieces(c, skin, index, opening):
    """What fills one opening, by material."""
    part = skin.part(FIRST_OPENING + index, {"lamp": 120, "tail": 90, "grille": 110}.get(opening.kind, 70))
    if part is None: return {}
    inwards = {"front": (0, 0, -1), "rear": (0, 0, 1), "side": (-1, 0, 0), "top": (0, -1, 0)}[opening.view]
    deep = np.array(inwards, float) * opening.depth
    pieces = {TRIM: [], GLASS: [], LIGHTS: [], PAINT: []}
    region = skin.surface.region == FIRST_OPENING + index
    raw = skin.surface.part(region)[0]

    def band(values, offset, color, triangles):
        stripe = cut(raw, values(raw.points), 1, None)
        stripe = stripe.part((stripe.region == 1))[0]
        if not len(stripe.faces): return None
        points, faces = thinned(stripe, triangles)
        return shaded(points + offset, faces, color, 60)

    if opening.kind in ("grille", "vent", "hole"):
        pieces[TRIM] += [part.pushed(deep, (.004, .004, .004)), part.walls(deep, (.03, .03, .032), -1)]
        if opening.bars:
            axis = 2 if opening.view == "top" else 1
            raw.region[:] = 0
            bars = band(lambda p: .28 - np.cos(p[:, axis] * 2 * np.pi / opening.bars) * .5, deep * .25, (.035, .035, .038), 150)
            if bars: pieces[TRIM].append(bars)
    else:
        raw.region[:] = 0
        is_lamp = opening.kind == "lamp"
        pieces[TRIM] += [part.pushed(deep, (.05, .052, .055) if is_lamp else (.06, .004, .004)),
                         part.walls(deep, (.10, .10, .105) if is_lamp else (.03, .004, .004), -1)]
        pieces[GLASS].append(part.piece((.75, .85, .95, .10) if is_lamp else (.25, .0, .0, .45)))
        code = 0 if is_lamp else 1
        if opening.light == "ring":
            light = band(lambda p: np.abs(distance(opening, p) + .022) - .007, deep * .22, (1, 1, 1), 100)
        elif opening.light == "strip":
            centre = np.mean(opening.corners, axis=0)
            light = band(lambda p: np.maximum(np.abs(view_of(opening.view, p)[1] - centre[1] - .3 * 0) - .012,
                                              distance(opening, p) + .012), deep * .22, (1, 1, 1), 60)
        else:
            light = band(lambda p: distance(opening, p) + .028, deep * .3, (1, 1, 1), 60)
        if light:
            light.uvs[:] = (.125 + .25 * code, .5)
            pieces[LIGHTS].append(light)
        if is_lamp:
            x, y = np.mean(opening.corners, axis=0)
            place, _ = skin.at(opening.view, x, y)
            size = min(.045, opening.radius * .62 + .012)
            barrel = lathe([(-.05, size), (0, size), (.004, size * .86), (-.012, size * .8), (-.004, size * .45), (.004, 0)], 12,
                           np.array([(.10, .10, .11), (.35, .36, .38), (.3, .3, .32), (.02, .02, .02), (.25, .28, .32), (.5, .55, .6)]))
            pieces[TRIM].append(barrel.turned("y", -90).moved(place + deep * .55))
    return {material: join(found) for material, found in pieces.items() if found}


def details(c, skin):
    """Everything on the near level of detail but the painted skin, by material."""
    half = {PAINT: [], TRIM: [skin.part(BAND, 520).piece((.008, .008, .009))],
            GLASS: [skin.part(PANE, 420).piece((.010, .013, .016, .45))], LIGHTS: [], PLATE: []}
    for index, opening in enumerate(c.openings):
        for material, piece in opening_pieces(c, skin, index, opening).items(): half[material].append(piece)
    found = {material: [both(join(pieces))] for material, pieces in half.items()}
    found[PLATE].append(atlas.on_strip(both(skin.part(STRIP, 60).piece())))
    for module in (aero, cockpit):
        for material, pieces in module.pieces(c, skin).items(): found[material] += pieces
    for axle in (c.wheelbase / 2, -c.wheelbase / 2):
        found[TRIM].append(both(wheels.caliper(c, c.tyreRadius, c.tyreWidth / 2).moved(wheel_place(c, axle))))
    return found


def build(c):
    """The near level of detail: pieces of the body by material, and the wheel that stands at all four corners."""
    skin, wheel = Skin(c), wheels.wheel(c, c.tyreRadius, c.tyreWidth)
    found = details(c, skin)
    used = sum(len(piece.faces) for pieces in found.values() for piece in pieces) + 4 * len(wheel.faces)
    # Half of the rest, less what the wheel arches take.
    paint = skin.part(SKIN, min(4400, (MOST_TRIANGLES - used) // 2 - 400))
    found[PAINT].append(both(paint.piece()))
    found[TRIM].append(both(join(aero.housings(c, paint))))
    return skin, {material: join(pieces) for material, pieces in found.items()}, wheel


def build_far(c, skin):
    """The second level of detail: the same skin with few triangles, its openings flat."""
    fills = [skin.part(BAND, 60), skin.part(PANE, 50), skin.part(STRIP, 10)] + [skin.part(FIRST_OPENING + i, 8) for i in range(len(c.openings))]
    colors = [GAP, GAP, GAP] + [{"lamp": (.6, .62, .65), "tail": (.4, .01, .01)}.get(opening.kind, GAP) for opening in c.openings]
    flat = [part.piece(color) for part, color in zip(fills, colors) if part]
    extra = aero.far_pieces(c, skin)
    return {PAINT: both(skin.part(SKIN, 430).piece()), TRIM: join([both(join(flat))] + extra[TRIM]), PLATE: join(extra[PLATE])}


def wheel_place(c, axle):
    return np.array([c.width / 2 - c.tyreWidth / 2 - .012, c.tyreRadius, axle])
