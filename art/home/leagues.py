"""Makes the leagues' large emblems and the numerals of their divisions:
    python3 art/home/leagues.py
Needs the same as emblems.py."""
import subprocess

import numpy as np
from PIL import Image, ImageDraw, ImageFont

from emblems import FRONT, LEAGUES, ROOT, emblem, photograph

FOLDER = "Images/LeagueProgressionSprites/"
NUMERALS = ["I", "II", "III", "IV", "V", "VI", "VII", "VIII", "IX"]


def surfaces(rank, metal, enamel, light, has_marks=True):
    frame, panel, marks = emblem(rank)
    all_parts = [("Standard Metal", metal, .85, .30, frame), ("Standard Enamel", enamel, .2, .25, panel)]
    return all_parts + ([("Standard Marks", light, .6, .28, marks)] if has_marks else [])


def numeral(text, path):
    """Steel that darkens downwards."""
    size = 256
    file = str(ROOT / "content/Fonts/RobotoCondensed-BoldItalic.ttf")
    wide = ImageFont.truetype(file, 190).getlength(text)
    font = ImageFont.truetype(file, round(190 * min(1, 215 / wide)))
    mask = Image.new("L", (size, size))
    draw = ImageDraw.Draw(mask)
    draw.text((size / 2, size / 2), text, 255, font=font, anchor="mm")
    steel = np.linspace(255, 150, size)[:, None, None] * np.array([.93, .96, 1.0])
    picture = np.broadcast_to(steel, (size, size, 3)).astype(np.uint8)
    Image.fromarray(np.dstack([picture, np.asarray(mask)])).save(path)
    subprocess.run(["pngquant", "--force", "--ext", ".png", "--quality", "60-95", path], check=True)


if __name__ == "__main__":
    for rank, (name, colors) in enumerate(LEAGUES.items(), 1):
        photograph(surfaces(rank, *colors), f"{FOLDER}League{name}.png", (512, 512), FRONT, False)
    photograph(surfaces(1, *LEAGUES["GT4"], has_marks=False), f"{FOLDER}LeagueLogo.png", (256, 256), FRONT, False)
    for division, text in enumerate(NUMERALS, 1):
        numeral(text, ROOT / "content" / FOLDER / f"Division{division}.png")
