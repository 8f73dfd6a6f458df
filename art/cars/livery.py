"""Paints a car's liveries: patterns that run round the whole body, gaps between its panels, numbers and sponsors."""
import pathlib

import numpy as np
from PIL import Image, ImageDraw, ImageFont

import atlas

ROOT = pathlib.Path(__file__).resolve().parents[2]
# Names with a sign from the icon font, the colours of their stickers, and their lettering.
SPONSORS = (("BURBLING KETTLE", 0xF5FA, "C8102E", "FFFFFF", "condensed"), ("SOCKS UNLIMITED", 0xF53F, "1E63B0", "FFE14D", "wide"),
            ("MOSS & SONS", 0xF32A, "2F5D34", "F3EFD9", "condensed"), ("PIGEON EXPRESS", 0xF48A, "F28C28", "17202A", "condensed"),
            ("UMBRELLA WEATHER", 0xF54A, "5B2A86", "FFFFFF", "condensed"), ("DUCKPOND BANK", 0xF1E5, "FFD23F", "1B3A5C", "wide"),
            ("CRUMBLE", 0xF198, "7A4A21", "FFE9C9", "wide"), ("FIREFLY LAMPS", 0xF335, "111418", "D7F205", "condensed"),
            ("GOAT TELECOM", 0xF19A, "0E8C7F", "FFFFFF", "wide"), ("NAP AIRLINES", 0xF01D, "9CC9EA", "14304F", "condensed"),
            ("THUNDER PICKLES", 0xF241, "3C8D2F", "FFF36B", "condensed"), ("VELVET HAMMER", 0xF29B, "7B1E3B", "F5D6C6", "condensed"),
            ("HAT INSURANCE", 0xF54A, "22252B", "F2F2EE", "condensed"), ("FJORDFIZZ", 0xF1AB, "00A6D6", "FFFFFF", "wide"),
            ("MOONBASE", 0xF463, "1A1B3A", "E6E6F2", "wide"))
FACES = {"condensed": "Roboto-Condensed-BoldItalic.ttf", "wide": "Inter-Bold.otf"}
PIXEL = .0034


def color_of(text): return np.array([int(text[i:i + 2], 16) for i in (0, 2, 4)]) / 255


def soft(distance, width=PIXEL):
    """1 where the distance is below 0, with a smooth edge."""
    return np.clip(.5 - distance / width, 0, 1)


def mix(low, high, share): return low + (high - low) * share[..., None]


def repeated(value, step): return np.abs((value / step) % 1 - .5) * 2


def pattern(name, p, c, colors):
    """The paint at every pixel, from its place on the car."""
    base, second, accent = colors
    x, y, z = p[..., 0], p[..., 1], p[..., 2]
    along = np.maximum((c.nose - z) / c.length, 0)
    picture = np.broadcast_to(base, p.shape).copy()

    def lay(distance, color):
        nonlocal picture
        picture = mix(picture, color, soft(distance))

    if name == "plain":
        lay(np.abs(y - .30 - .05 * along) - .012, accent)
        lay(np.maximum(y - .20, -(along - .0)), second)
    elif name == "stripes":
        lay(np.abs(np.abs(x) - .20) - .105, second)
        lay(np.abs(np.abs(x) - .335) - .010, accent)
        lay(y - .19 - .07 * along, second)
        lay(np.abs(y - .208 - .07 * along) - .007, accent)
    elif name == "sash":
        lean = along - .50 - .35 * (y - .6) - .16 * x
        lay(np.abs(lean) - .095, second)
        lay(np.abs(np.abs(lean) - .118) - .009, accent)
        lay(y - .20, second)
    elif name == "halves":
        lay(x - .0 + .10 * np.sin(along * 7), second)
        lay(np.abs(x + .10 * np.sin(along * 7)) - .018, accent)
    elif name == "wedge":
        lay(np.abs(x) - .06 - (along ** 1.1) * .62 + np.maximum(.80 - y, 0) * 1.9, second)
        lay(np.abs(np.abs(x) - .085 - (along ** 1.1) * .62 + np.maximum(.80 - y, 0) * 1.9) - .012, accent)
        lay(y - .20 - .10 * along, accent)
    elif name == "hoops":
        lean = along + .22 * y
        for at, wide in ((.36, .030), (.44, .020), (.505, .012), (.92, .05)): lay(np.abs(lean - at) - wide, second)
        lay(np.abs(lean - .55) - .006, accent)
        lay(y - .20, accent)
    elif name == "chevrons":
        point = along - np.abs(x) * .30 + np.abs(y - .52) * .42
        for at, wide in ((.22, .035), (.32, .027), (.41, .019), (.49, .012)): lay(np.abs(point - at) - wide, second)
        lay(np.abs(point - .56) - .007, accent)
        lay(point - .06, accent)
    elif name == "checks":
        size = .115
        square = np.minimum(repeated(z, size * 2) - .5, 1) * np.minimum(repeated(x + y, size * 2) - .5, 1)
        inside = np.clip(.5 + square * 30, 0, 1) * np.clip((along - .52) * 3.2, 0, 1) ** .5
        picture = mix(picture, second, inside * (along > .55))
        lay(np.abs(along - .545) - .008, accent)
        lay(y - .20, accent)
    elif name == "fade":
        dots = (np.cos(z * 62) * np.cos((x + y) * 62) + 1) / 2
        picture = mix(picture, second, np.clip((along - .42 + (dots - .5) * .42) * 14, 0, 1))
        lay(y - .19 - .07 * along, accent)
    elif name == "splash":
        wave = sum(np.sin(z * f + x * g + y * h + k) / n for f, g, h, k, n in
                   ((3.1, 2.2, 4.0, .3, 1), (6.7, -4.1, 5.2, 1.9, 1.8), (12.9, 8.3, -9.1, 4.0, 3.4), (23, -17, 19, 2.2, 7)))
        lay(.20 - (along - .45) * 2.2 - wave * .42, second)
        lay(np.abs(.26 - (along - .45) * 2.2 - wave * .42) - .03, accent)
    return picture


def gaps(p, c):
    """How near each pixel is to a gap between panels: doors, bonnet, boot, bumpers."""
    x, y, z = np.abs(p[..., 0]), p[..., 1], p[..., 2]
    s = c.nose - z
    front, rear = c.frontAxle, c.frontAxle + c.wheelbase
    lines = []

    def line(distance, *limits): lines.append(np.maximum.reduce([np.abs(distance)] + [np.asarray(limit) for limit in limits]))

    side = .50 - x
    hinge, latch = c.cowl + .22, min(c.cowl + 1.32, rear - c.rearArch - .06)
    line(s - hinge - (.7 - y) * .06, side, y - c.belt + .0, c.sill + .10 - y)
    line(s - latch + (.6 - y) * .12, side, y - c.belt - .0, c.sill + .10 - y)
    line(y - c.sill - .10, side, hinge - s, s - latch)
    line(x - (.60 + .12 * np.clip((s - .25) / (c.cowl - .25), 0, 1)), s - c.cowl - .10, .31 - s, .42 - y)
    line(s - .20 - .30 * x ** 2, x - .61, .38 - y)
    line(s - c.deck - .04, x - .48, .6 - y)
    line(x - .48, c.deck + .04 - s, c.tailHeight - .06 - y)
    line(y - c.tailHeight + .06, x - .48, c.deck + .1 - s)
    line(s - front + c.frontArch + .02 - .25 * (y - .62), side - .1, c.tyreRadius + .18 - y, y - c.frontCrest + .08)
    line(s - rear - c.rearArch - .03 - .2 * (y - .6), side - .1, c.tyreRadius + .12 - y, y - c.rearCrest + .06)
    return np.minimum.reduce(lines)


class Sheet:
    """Lettering on the picture, placed by the car's own measures."""

    def __init__(self, c, picture):
        self.span, self.picture = atlas.ranges(c), picture

    def stamp(self, chart, centre, size, mark, turn=0):
        """`mark`: a picture with opacity, `size` metres wide, around a point of the body."""
        (_, _, width, height), (i, _), (j, _) = atlas.CHARTS[chart]
        per_metre = width / (self.span[1, i] - self.span[0, i]), height / (self.span[1, j] - self.span[0, j])
        if turn: mark = mark.rotate(turn, expand=True)
        tall = size * mark.height / mark.width
        mark = mark.resize((max(int(size * per_metre[0]), 1), max(int(tall * per_metre[1]), 1)), Image.LANCZOS)
        x, y = atlas.to_picture(chart, self.span, np.array([centre], float))[0]
        self.picture.paste(mark, (int(x - mark.width / 2), int(y - mark.height / 2)), mark)


    def readable(self, chart, centre, size, sponsor, colors):
        """The sponsor's logo in an ink that stands out; on a plate where the paint is patterned."""
        x, y = atlas.to_picture(chart, self.span, np.array([centre], float))[0]
        wide = int(size * atlas.CHARTS[chart][0][2] / (self.span[1, 2] - self.span[0, 2]) / 2)
        ground = np.asarray(self.picture.crop((int(x) - wide, int(y) - wide // 6, int(x) + wide, int(y) + wide // 6))) / 255
        bright = ground @ (.3, .59, .11)
        if bright.std() < .10: return logo(sponsor, readable_on(ground.reshape(-1, 3).mean(axis=0)))
        plate = min(colors, key=lambda color: abs(color @ (.3, .59, .11) - .15))
        return logo(sponsor, readable_on(plate), to_bytes(plate))


def font(name, size): return ImageFont.truetype(str(ROOT / "content/Fonts" / name), size)


def lettering(text, color, face="Roboto-Condensed-BoldItalic.ttf", size=96, box=None, round_=0.0):
    """A word as a picture, on a plate of the colour `box` where one is given."""
    letters = font(face, size)
    left, top, right, bottom = letters.getbbox(text)
    edge = int(size * (.28 if box else .04))
    picture = Image.new("RGBA", (right - left + 2 * edge, bottom - top + 2 * edge), tuple(color) + (0,))
    draw = ImageDraw.Draw(picture)
    if box: draw.rounded_rectangle((0, 0, picture.width - 1, picture.height - 1), int(size * round_), fill=tuple(box) + (255,))
    draw.text((edge - left, edge - top), text, font=letters, fill=tuple(color) + (255,))
    return picture


def logo(sponsor, color, box=None):
    """A sponsor's sign and name."""
    name, sign, _, _, face = sponsor
    word = lettering(name, color, FACES[face], 96 if face == "condensed" else 84)
    icon = font("materialdesignicons-webfont.ttf", 118)
    edge = 26 if box else 4
    picture = Image.new("RGBA", (word.width + 126 + 2 * edge, 118 + 2 * edge), tuple(color) + (0,))
    draw = ImageDraw.Draw(picture)
    if box: draw.rounded_rectangle((0, 0, picture.width - 1, picture.height - 1), 24, fill=tuple(box) + (255,))
    draw.text((edge, edge), chr(sign), font=icon, fill=tuple(color) + (255,))
    picture.alpha_composite(word, (edge + 126, edge + 59 - word.height // 2))
    return picture


def sticker(sponsor):
    """The same in the sponsor's own colours, small and square-cornered."""
    paper, ink = (to_bytes(color_of(text)) for text in sponsor[2:4])
    return logo(sponsor, ink, paper)


def number_board(number, paper, ink):
    picture = Image.new("RGBA", (220, 200), tuple(paper) + (0,))
    draw = ImageDraw.Draw(picture)
    draw.rounded_rectangle((4, 4, 215, 195), 30, fill=tuple(paper) + (255,), outline=tuple(ink) + (255,), width=6)
    letters = font("Roboto-Condensed-BoldItalic.ttf", 172 if len(number) < 3 else 128)
    left, top, right, bottom = letters.getbbox(number)
    draw.text((108 - (left + right) / 2, 100 - (top + bottom) / 2), number, font=letters, fill=tuple(ink) + (255,))
    return picture


def to_bytes(color): return tuple(int(value) for value in np.round(np.clip(color, 0, 1) * 255))


def readable_on(color): return (20, 21, 24) if np.dot(color, (.3, .59, .11)) > .5 else (246, 246, 244)


def paint(c, places, car_id, index, colors, name, team):
    """The picture of one livery. `places`: the car's atlas.Map."""
    colors = [color_of(text) for text in colors]
    p = places.points
    picture = pattern(name, p, c, colors)
    gap = gaps(p, c)
    picture = picture * (1 - .82 * soft(gap - .0035, PIXEL * 1.6))[..., None]
    sheet = Image.fromarray(np.round(np.clip(picture, 0, 1) * 255).astype(np.uint8))

    base, second, accent = colors
    left, top, width, height = atlas.PLATE
    ImageDraw.Draw(sheet).rectangle((left - 4, top - 4, left + width + 4, top + height + 4), fill=to_bytes(second))
    sponsors = [SPONSORS[i] for i in np.random.RandomState(car_id * 10 + index).permutation(len(SPONSORS))]
    plate_word = lettering(team.upper(), readable_on(second), size=120)
    plate_word.thumbnail((width * .74, height * .5), Image.LANCZOS)
    sheet.paste(plate_word, (left + (width - plate_word.width) // 2, top + int(height * .42) - plate_word.height // 2), plate_word)

    left, top, width, height = atlas.STRIP
    ImageDraw.Draw(sheet).rectangle((left - 4, top - 4, left + width + 4, top + height + 4), fill=to_bytes(accent))
    series = lettering("TORVANE SERIES", readable_on(accent), "Inter-Bold.otf", 64)
    series = series.resize((int(width * .66), int(height * .56)), Image.LANCZOS)
    sheet.paste(series, (left + (width - series.width) // 2, top + (height - series.height) // 2), series)

    car = Sheet(c, sheet)
    number = str((car_id * 7 + 3) % 89 + 10)
    board = number_board(number, (250, 250, 248), (18, 18, 20))
    door = c.nose - (c.cowl + .22 + min(c.cowl + 1.32, c.frontAxle + c.wheelbase - c.rearArch - .06)) / 2
    rear = -c.wheelbase / 2
    front_top, rear_top = c.tyreRadius + c.frontArch, c.tyreRadius + c.rearArch
    for side, x in (("left", 1), ("right", -1)):
        def put(z, y, size, mark): car.stamp(side, (x, y, z), size, mark)
        def name(z, y, size, sponsor): put(z, y, size, car.readable(side, (x, y, z), size, sponsor, colors))
        tall = min(.36, c.belt - c.sill - .34)
        put(door, c.belt - .09 - tall / 2, tall * 1.1, board)
        name(door, c.sill + .17, .86, sponsors[0])
        name(rear + .02, rear_top + .055, .40, sponsors[1])
        name(c.tail + .34, (c.tailClearance + c.tailHeight) / 2 + .06, .36, sponsors[2])
        for row in range(3): put(c.nose - c.cowl - .10, front_top - .16 - row * .055, .20, sticker(sponsors[4 + row]))
        for row in range(2): put(rear + c.rearArch + .16, c.sill + .16 + row * .055, .20, sticker(sponsors[7 + row]))
    car.stamp("rear", (0, c.tailHeight - .16, c.tail), .52, car.readable("rear", (0, c.tailHeight - .16, c.tail), .52, sponsors[3], colors))
    if c.tailHeight - c.tailClearance > .45: car.stamp("rear", (-.62, c.tailClearance + .22, c.tail), .17, board)
    roof = c.nose - (c.header + c.roofEnd) / 2
    car.stamp("top", (0, 0, roof), .46, board.rotate(-90, expand=True))
    return sheet
