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


class Filling:
    """What one opening of the skin holds, on the left half."""

    def __init__(self, skin, index, opening):
        self.skin, self.opening = skin, opening
        region = FIRST_OPENING + index
        self.part = skin.part(region, {"lamp": 120, "tail": 90, "grille": 110}.get(opening.kind, 70))
        self.fine = skin.surface.part(skin.surface.region == region)[0]
        self.fine.region[:] = 0
        inwards = {"front": (0, 0, -1), "rear": (0, 0, 1), "side": (-1, 0, 0), "top": (0, -1, 0)}[opening.view]
        self.deep = np.array(inwards, float) * opening.depth

    def pieces(self):
        """By material."""
        if self.part is None: return {}
        if self.opening.kind == "lamp": return self.lamp()
        if self.opening.kind == "tail": return self.tail_lamp()
        return {TRIM: self.recess((.004, .004, .004), (.03, .03, .032)) + self.bars()}

    def recess(self, ground, walls):
        return [self.part.pushed(self.deep, ground), self.part.walls(self.deep, walls, -1)]

    def stripe(self, values, depth, color, triangles):
        """The part of the opening where `values` are below 0, so far inside."""
        cut_out = cut(self.fine, values, 1)
        cut_out = cut_out.part(cut_out.region == 1)[0]
        if not len(cut_out.faces): return []
        points, faces = thinned(cut_out, triangles)
        return [shaded(points + self.deep * depth, faces, color, 60)]

    def bars(self):
        if not self.opening.bars: return []
        along = self.fine.points[:, 2 if self.opening.view == "top" else 1]
        return self.stripe(.28 - np.cos(along * 2 * np.pi / self.opening.bars) * .5, .25, (.035, .035, .038), 150)

    def light(self, place):
        """The part that glows, its colour from that place of the lamps' picture."""
        inside = distance(self.opening, self.fine.points)
        if self.opening.light == "ring":
            glow = self.stripe(np.abs(inside + .022) - .007, .22, (1, 1, 1), 100)
        elif self.opening.light == "strip":
            height = view_of(self.opening.view, self.fine.points)[1] - np.mean(self.opening.corners, axis=0)[1]
            glow = self.stripe(np.maximum(np.abs(height) - .012, inside + .012), .22, (1, 1, 1), 60)
        else:
            glow = self.stripe(inside + .028, .3, (1, 1, 1), 60)
        for piece in glow: piece.uvs[:] = place
        return glow

    def lamp(self):
        barrel = min(.045, self.opening.radius * .62 + .012)
        reflector = lathe([(-.05, barrel), (0, barrel), (.004, barrel * .86), (-.012, barrel * .8),
                           (-.004, barrel * .45), (.004, 0)], 12, np.array(
            [(.10, .10, .11), (.35, .36, .38), (.3, .3, .32), (.02, .02, .02), (.25, .28, .32), (.5, .55, .6)]))
        place, _ = self.skin.at(self.opening.view, *np.mean(self.opening.corners, axis=0))
        reflector = reflector.turned("y", -90).moved(place + self.deep * .55)
        return {TRIM: self.recess((.05, .052, .055), (.10, .10, .105)) + [reflector],
                GLASS: [self.part.piece((.75, .85, .95, .10))], LIGHTS: self.light((.125, .5))}

    def tail_lamp(self):
        return {TRIM: self.recess((.06, .004, .004), (.03, .004, .004)), GLASS: [self.part.piece((.25, .0, .0, .45))],
                LIGHTS: self.light((.375, .5))}


def details(c, skin):
    """Everything on the near level of detail but the painted skin, by material."""
    half = {PAINT: [], TRIM: [skin.part(BAND, 520).piece((.008, .008, .009))],
            GLASS: [skin.part(PANE, 420).piece((.010, .013, .016, .45))], LIGHTS: [], PLATE: []}
    for index, opening in enumerate(c.openings):
        for material, pieces in Filling(skin, index, opening).pieces().items(): half[material] += pieces
    found = {material: [both(join(pieces))] for material, pieces in half.items()}
    found[PLATE].append(atlas.on_strip(both(skin.part(STRIP, 60).piece())))
    for module in (aero, cockpit):
        for material, pieces in module.pieces(c, skin).items(): found[material] += pieces
    for axle in (c.wheelbase / 2, -c.wheelbase / 2):
        found[TRIM].append(both(wheels.caliper(c, c.tyre_radius, c.tyre_width / 2).moved(wheel_place(c, axle))))
    return found


def build(c):
    """The near level of detail: pieces of the body by material, and the wheel that stands at all four corners."""
    skin, wheel = Skin(c), wheels.wheel(c, c.tyre_radius, c.tyre_width)
    found = details(c, skin)
    used = sum(len(piece.faces) for pieces in found.values() for piece in pieces) + 4 * len(wheel.faces)
    # Half of the rest, less what the wheel arches take.
    paint = skin.part(SKIN, min(4400, (MOST_TRIANGLES - used) // 2 - 400))
    found[PAINT].append(both(paint.piece()))
    found[TRIM].append(both(join(aero.housings(c, paint))))
    return skin, {material: join(pieces) for material, pieces in found.items()}, wheel


def build_far(c, skin, fineness):
    """A lower level of detail: the same skin with few triangles, its openings flat."""
    lamps = {"lamp": (.6, .62, .65), "tail": (.4, .01, .01)}
    fills = [(skin.part(BAND, 60 * fineness), GAP), (skin.part(PANE, 50 * fineness), GAP)]
    fills += [(skin.part(FIRST_OPENING + i, 8 * fineness), lamps.get(opening.kind, GAP))
              for i, opening in enumerate(c.openings)]
    flat = [part.piece(color) for part, color in fills if part]
    extra = aero.far_pieces(c, skin)
    strip = atlas.on_strip(both(skin.part(STRIP, 10 * fineness).piece()))
    return {PAINT: both(skin.part(SKIN, 430 * fineness).piece()), TRIM: join([both(join(flat))] + extra[TRIM]),
            PLATE: join([strip] + extra[PLATE])}


def wheel_place(c, axle):
    return np.array([c.width / 2 - c.tyre_width / 2 - .012, c.tyre_radius, axle])
