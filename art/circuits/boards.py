"""Draws what stands beside the road into content/Effects: the sponsors' boards, one below the other, with piled tyres
below them, and a wire fence.
    python3 art/circuits/boards.py"""
import pathlib
import sys

HERE = pathlib.Path(__file__).resolve().parent
sys.path.insert(0, str(HERE.parent / "cars"))

from PIL import Image, ImageDraw

from lettering import SPONSORS, color_of, logo, to_bytes

FOLDER = HERE.parents[1] / "content/Effects"
WIDTH, HEIGHT, ROWS = 1024, 128, 16
# Its letters have the colour that marks the player.
TOO_BRIGHT = "FIREFLY LAMPS"


def board(sponsor):
    """The name as often as it fits, between a line above and the ground's dirt below."""
    paper, ink = (to_bytes(color_of(text)) for text in sponsor[2:4])
    picture = Image.new("RGB", (WIDTH, HEIGHT), paper)
    mark = logo(sponsor, ink)
    tall = int(HEIGHT * .62)
    mark = mark.resize((int(mark.width * tall / mark.height), tall), Image.LANCZOS)
    count = max(1, WIDTH // (mark.width + 90))
    for i in range(count):
        picture.paste(mark, (int((i + .5) * WIDTH / count - mark.width / 2), (HEIGHT - tall) // 2), mark)
    draw = ImageDraw.Draw(picture)
    draw.rectangle((0, 0, WIDTH, 7), fill=ink)
    draw.rectangle((0, HEIGHT - 7, WIDTH, HEIGHT), fill=(22, 23, 26))
    return picture


def tyres():
    """Piled up before a wall, in groups of changing colours."""
    picture = Image.new("RGB", (WIDTH, HEIGHT), (10, 10, 12))
    draw = ImageDraw.Draw(picture)
    pile, tyre = 32, 32
    for column in range(WIDTH // pile):
        paint = ((26, 27, 30), (196, 30, 26), (26, 27, 30), (214, 216, 220))[column // 4 % 4]
        for row in range(HEIGHT // tyre):
            x, y = column * pile, row * tyre
            draw.rounded_rectangle((x + 1, y + 1, x + pile - 2, y + tyre - 2), 9, fill=tuple(int(c * .62) for c in paint))
            draw.rounded_rectangle((x + 3, y + 2, x + pile - 4, y + tyre * 6 // 10), 8, fill=paint)
    return picture


def fence(size=256):
    picture = Image.new("RGBA", (size, size), (120, 124, 130, 0))
    draw = ImageDraw.Draw(picture)
    for x in range(-size, 2 * size, size // 8):
        for line in ((x, 0, x + size, size), (x, size, x + size, 0)):
            draw.line(line, fill=(120, 124, 130, 255), width=3)
    return picture


if __name__ == "__main__":
    sheet = Image.new("RGB", (WIDTH, HEIGHT * ROWS), (225, 226, 228))
    for row, sponsor in enumerate(sponsor for sponsor in SPONSORS if sponsor[0] != TOO_BRIGHT):
        sheet.paste(board(sponsor), (0, row * HEIGHT))
    sheet.paste(tyres(), (0, (ROWS - 2) * HEIGHT))
    sheet.save(FOLDER / "Boards.png", optimize=True)
    fence().save(FOLDER / "Fence.png", optimize=True)
