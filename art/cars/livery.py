"""Paints a car's liveries: patterns that run round the whole body, gaps between its panels, numbers and sponsors."""
import numpy as np
from PIL import Image, ImageDraw

import atlas
from lettering import FACES, SPONSORS, color_of, lettering, logo, number_board, readable_on, sticker, to_bytes

PIXEL = .0034


def soft(distance, width=PIXEL):
    """1 where the distance is below 0, with a smooth edge."""
    return np.clip(.5 - distance / width, 0, 1)


def mix(low, high, share): return low + (high - low) * share[..., None]


def repeated(value, step): return np.abs((value / step) % 1 - .5) * 2


# Patterns. Each lays colours over the first one: a signed distance to a shape at every pixel, and 1 for the second
# colour or 2 for the accent. `along` runs from 0 at the nose to 1 at the tail.
def plain(x, y, z, along):
    return (np.abs(y - .30 - .05 * along) - .012, 2), (y - .20, 1)


def stripes(x, y, z, along):
    return ((np.abs(np.abs(x) - .20) - .105, 1), (np.abs(np.abs(x) - .335) - .010, 2), (y - .19 - .07 * along, 1),
            (np.abs(y - .208 - .07 * along) - .007, 2))


def sash(x, y, z, along):
    lean = along - .50 - .35 * (y - .6) - .16 * x
    return (np.abs(lean) - .095, 1), (np.abs(np.abs(lean) - .118) - .009, 2), (y - .20, 1)


def halves(x, y, z, along):
    middle = x + .10 * np.sin(along * 7)
    return (middle, 1), (np.abs(middle) - .018, 2)


def wedge(x, y, z, along):
    spread = np.abs(x) - along * .58
    return (spread - .05, 1), (np.abs(spread - .075) - .012, 2), (y - .19 - .08 * along, 2)


def hoops(x, y, z, along):
    lean = along + .22 * y
    bands = [(np.abs(lean - at) - wide, 1) for at, wide in ((.36, .030), (.44, .020), (.505, .012), (.92, .05))]
    return *bands, (np.abs(lean - .55) - .006, 2), (y - .20, 2)


def chevrons(x, y, z, along):
    point = along - np.abs(x) * .30 + np.abs(y - .52) * .42
    arrows = [(np.abs(point - at) - wide, 1) for at, wide in ((.22, .035), (.32, .027), (.41, .019), (.49, .012))]
    return *arrows, (np.abs(point - .56) - .007, 2), (point - .06, 2)


def checks(x, y, z, along):
    size = .23
    squares = (repeated(z, size) - .5) * (repeated(np.abs(x) - y, size) - .5)
    return (np.maximum(-squares * .1, .55 - along), 1), (np.abs(along - .545) - .008, 2), (y - .20, 2)


def fade(x, y, z, along):
    dots = np.cos(z * 62) * np.cos((np.abs(x) - y) * 62) * .21
    return ((.42 - along - dots) * .05, 1), (y - .19 - .07 * along, 2)


def splash(x, y, z, along):
    waves = ((3.1, 2.2, 4.0, .3, 1), (6.7, -4.1, 5.2, 1.9, 1.8), (12.9, 8.3, -9.1, 4.0, 3.4), (23, -17, 19, 2.2, 7))
    shore = (along - .45) * 2.2 + sum(np.sin(z * f + x * g + y * h + k) / n for f, g, h, k, n in waves) * .42
    return (.20 - shore, 1), (np.abs(.26 - shore) - .03, 2)


PATTERNS = {kind.__name__: kind for kind in (plain, stripes, sash, halves, wedge, hoops, chevrons, checks, fade,
                                             splash)}


def pattern(kind, p, c, colors):
    """The paint at every pixel, from its place on the car."""
    x, y, z = p[..., 0], p[..., 1], p[..., 2]
    picture = np.broadcast_to(colors[0], p.shape)
    for distance, color in PATTERNS[kind](x, y, z, np.maximum((c.nose - z) / c.length, 0)):
        picture = mix(picture, colors[color], soft(distance))
    return picture


def door_edges(c):
    """How far behind the nose the doors begin and end."""
    return c.cowl + .22, min(c.cowl + 1.32, c.front_axle + c.wheelbase - c.rear_arch - .06)


def gaps(p, c):
    """How near each pixel is to a gap between panels: doors, bonnet, boot, bumpers."""
    x, y, z = np.abs(p[..., 0]), p[..., 1], p[..., 2]
    s = c.nose - z
    front, rear = c.front_axle, c.front_axle + c.wheelbase
    lines = []

    def line(distance, *limits):
        lines.append(np.maximum.reduce([np.abs(distance)] + [np.asarray(limit) for limit in limits]))

    side = .50 - x
    hinge, latch = door_edges(c)
    line(s - hinge - (.7 - y) * .06, side, y - c.belt + .0, c.sill + .10 - y)
    line(s - latch + (.6 - y) * .12, side, y - c.belt - .0, c.sill + .10 - y)
    line(y - c.sill - .10, side, hinge - s, s - latch)
    line(x - (.60 + .12 * np.clip((s - .25) / (c.cowl - .25), 0, 1)), s - c.cowl - .10, .31 - s, .42 - y)
    line(s - .20 - .30 * x ** 2, x - .61, .38 - y)
    line(s - c.deck - .04, x - .48, .6 - y)
    line(x - .48, c.deck + .04 - s, c.tail_height - .06 - y)
    line(y - c.tail_height + .06, x - .48, c.deck + .1 - s)
    line(s - front + c.front_arch + .02 - .25 * (y - .62), side - .1, c.tyre_radius + .18 - y, y - c.front_crest + .08)
    line(s - rear - c.rear_arch - .03 - .2 * (y - .6), side - .1, c.tyre_radius + .12 - y, y - c.rear_crest + .06)
    return np.minimum.reduce(lines)


class Sheet:
    """Lettering on the picture, placed by the car's own measures."""

    def __init__(self, c, picture):
        self.span, self.picture = atlas.ranges(c), picture

    def stamp(self, chart, centre, size, mark):
        """`mark`: a picture with opacity, `size` metres wide, around a point of the body."""
        (_, _, width, height), (i, _), (j, _) = atlas.CHARTS[chart]
        per_metre = width / (self.span[1, i] - self.span[0, i]), height / (self.span[1, j] - self.span[0, j])
        tall = size * mark.height / mark.width
        mark = mark.resize((max(int(size * per_metre[0]), 1), max(int(tall * per_metre[1]), 1)), Image.LANCZOS)
        x, y = atlas.to_picture(chart, self.span, np.array([centre], float))[0]
        self.picture.paste(mark, (int(x - mark.width / 2), int(y - mark.height / 2)), mark)

    def readable(self, chart, centre, size, sponsor, colors):
        """The sponsor's logo in an ink that stands out; on a plate where the paint is patterned."""
        x, y = atlas.to_picture(chart, self.span, np.array([centre], float))[0]
        wide = int(size * atlas.CHARTS[chart][0][2] / (self.span[1, 2] - self.span[0, 2]) / 2)
        ground = np.asarray(self.picture.crop((int(x) - wide, int(y) - wide // 6, int(x) + wide,
                                               int(y) + wide // 6))) / 255
        bright = ground @ (.3, .59, .11)
        if bright.std() < .10: return logo(sponsor, readable_on(ground.reshape(-1, 3).mean(axis=0)))
        plate = min(colors, key=lambda color: abs(color @ (.3, .59, .11) - .15))
        return logo(sponsor, readable_on(plate), to_bytes(plate))


def fill(sheet, patch, color, mark, share):
    """One of the picture's patches: a colour, and a mark over that share of its width and height."""
    left, top, width, height = patch
    ImageDraw.Draw(sheet).rectangle((left - 4, top - 4, left + width + 4, top + height + 4), fill=to_bytes(color))
    size = min(width * share[0] / mark.width, height * share[1] / mark.height)
    mark = mark.resize((int(mark.width * size), int(mark.height * size)), Image.LANCZOS)
    sheet.paste(mark, (left + (width - mark.width) // 2, top + (height - mark.height) // 2), mark)


def letter(c, sheet, colors, board, sponsors):
    """Numbers and sponsors all over the car."""
    lettered = Sheet(c, sheet)

    def name(chart, place, size, sponsor):
        lettered.stamp(chart, place, size, lettered.readable(chart, place, size, sponsor, colors))

    rear = -c.wheelbase / 2
    door = c.nose - sum(door_edges(c)) / 2
    tall = min(.36, c.belt - c.sill - .34)
    for side, x in (("left", 1), ("right", -1)):
        lettered.stamp(side, (x, c.belt - .09 - tall / 2, door), tall * 1.1, board)
        name(side, (x, c.sill + .17, door), .86, sponsors[0])
        name(side, (x, c.tyre_radius + c.rear_arch + .055, rear + .02), .40, sponsors[1])
        name(side, (x, (c.tail_clearance + c.tail_height) / 2 + .06, c.tail + .34), .36, sponsors[2])
        for row, sponsor in enumerate(sponsors[4:7]):
            place = (x, c.tyre_radius + c.front_arch - .16 - row * .055, c.nose - c.cowl - .10)
            lettered.stamp(side, place, .20, sticker(sponsor))
        for row, sponsor in enumerate(sponsors[7:9]):
            lettered.stamp(side, (x, c.sill + .16 + row * .055, rear + c.rear_arch + .16), .20, sticker(sponsor))
    name("rear", (0, c.tail_height - .16, c.tail), .52, sponsors[3])
    if c.tail_height - c.tail_clearance > .45:
        lettered.stamp("rear", (-.62, c.tail_clearance + .22, c.tail), .17, board)
    lettered.stamp("top", (0, 0, c.nose - (c.header + c.roof_end) / 2), .46, board.rotate(-90, expand=True))


def paint(c, places, record, index):
    """The picture of one livery. `places`: the car's atlas.Map."""
    names, kind = record.liveries[index]
    colors = [color_of(text) for text in names]
    picture = pattern(kind, places.points, c, colors)
    picture = picture * (1 - .82 * soft(gaps(places.points, c) - .0035, PIXEL * 1.6))[..., None]
    sheet = Image.fromarray(np.round(np.clip(picture, 0, 1) * 255).astype(np.uint8))

    _, second, accent = colors
    fill(sheet, atlas.PLATE, second, lettering(record.team.upper(), readable_on(second), size=120), (.74, .5))
    fill(sheet, atlas.STRIP, accent, lettering("TORVANE SERIES", readable_on(accent), FACES["wide"], 64), (.74, .52))
    sponsors = [SPONSORS[i] for i in np.random.RandomState(record.id * 10 + index).permutation(len(SPONSORS))]
    letter(c, sheet, colors, number_board(str((record.id * 7 + 3) % 89 + 10), (250, 250, 248), (18, 18, 20)), sponsors)
    return sheet
