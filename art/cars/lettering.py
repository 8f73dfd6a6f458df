"""What stands on a car: numbers, makes and sponsors, as pictures with opacity."""
import pathlib

import numpy as np
from PIL import Image, ImageDraw, ImageFont

FONTS = pathlib.Path(__file__).resolve().parents[2] / "content/Fonts"
# Names with a sign from the icon font, the colours of their stickers, and their lettering.
SPONSORS = (("BURBLING KETTLE", 0xF5FA, "C8102E", "FFFFFF", "condensed"),
            ("SOCKS UNLIMITED", 0xF53F, "1E63B0", "FFE14D", "wide"),
            ("MOSS & SONS", 0xF32A, "2F5D34", "F3EFD9", "condensed"),
            ("PIGEON EXPRESS", 0xF48A, "F28C28", "17202A", "condensed"),
            ("UMBRELLA WEATHER", 0xF54A, "5B2A86", "FFFFFF", "condensed"),
            ("DUCKPOND BANK", 0xF1E5, "FFD23F", "1B3A5C", "wide"),
            ("CRUMBLE", 0xF198, "7A4A21", "FFE9C9", "wide"), ("FIREFLY LAMPS", 0xF335, "111418", "D7F205", "condensed"),
            ("GOAT TELECOM", 0xF19A, "0E8C7F", "FFFFFF", "wide"),
            ("NAP AIRLINES", 0xF01D, "9CC9EA", "14304F", "condensed"),
            ("THUNDER PICKLES", 0xF241, "3C8D2F", "FFF36B", "condensed"),
            ("VELVET HAMMER", 0xF29B, "7B1E3B", "F5D6C6", "condensed"),
            ("HAT INSURANCE", 0xF54A, "22252B", "F2F2EE", "condensed"),
            ("FJORDFIZZ", 0xF1AB, "00A6D6", "FFFFFF", "wide"),
            ("MOONBASE", 0xF463, "1A1B3A", "E6E6F2", "wide"))
FACES = {"condensed": "RobotoCondensed-BoldItalic.ttf", "wide": "Inter-Bold.otf"}


def color_of(text): return np.array([int(text[i:i + 2], 16) for i in (0, 2, 4)]) / 255


def to_bytes(color): return tuple(int(value) for value in np.round(np.clip(color, 0, 1) * 255))


def readable_on(color): return (20, 21, 24) if np.dot(color, (.3, .59, .11)) > .5 else (246, 246, 244)


def font(name, size): return ImageFont.truetype(str(FONTS / name), size)


def lettering(text, color, face="RobotoCondensed-BoldItalic.ttf", size=96):
    """A word as a picture."""
    letters = font(face, size)
    left, top, right, bottom = letters.getbbox(text)
    edge = int(size * .04)
    picture = Image.new("RGBA", (right - left + 2 * edge, bottom - top + 2 * edge), tuple(color) + (0,))
    ImageDraw.Draw(picture).text((edge - left, edge - top), text, font=letters, fill=tuple(color) + (255,))
    return picture


def logo(sponsor, color, box=None):
    """A sponsor's sign and name, on a plate of the colour `box` where one is given."""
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
    letters = font("RobotoCondensed-BoldItalic.ttf", 172 if len(number) < 3 else 128)
    left, top, right, bottom = letters.getbbox(number)
    draw.text((108 - (left + right) / 2, 100 - (top + bottom) / 2), number, font=letters, fill=tuple(ink) + (255,))
    return picture
