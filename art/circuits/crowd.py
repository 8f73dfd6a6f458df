"""Draws spectators into content/Effects/Crowd.png: four rows of them, one below the other, that go on at their sides.
    python3 art/circuits/crowd.py"""
import pathlib

import numpy as np
from PIL import Image

TARGET = pathlib.Path(__file__).resolve().parents[2] / "content/Effects/Crowd.png"
WIDTH, HEIGHT, ROWS, SEATS = 1024, 128, 4, 26
# Duller than any car.
SHIRTS = "c9cacd b9bcc2 262b33 343942 24365a 3a5478 7a3034 8f4440 a8884a 3f5f46 5d7590 8b8f97 b5b0a4 44484f 6e4e38 a06a48".split()
SKINS = "8d5a3c c08a63 d9a37d 5a3a28 e0b08c".split()
HAIRS = "1c1612 33241a 5b3b22 101114 b08a4d c9c9c9 7a3430 3a5478".split()


def color(text): return np.array([int(text[i:i + 2], 16) for i in (0, 2, 4)], float)


class Person:
    """Drawn into a row of the picture; measures are pixels from the middle of the shoulders, downwards."""

    def __init__(self, row, x, tall, random):
        self.row, self.random = row, random
        self.x = (np.arange(WIDTH)[None] + .5 - x + WIDTH / 2) % WIDTH - WIDTH / 2
        self.y = np.arange(HEIGHT)[:, None] + .5 - (HEIGHT - tall)
        self.shirt, self.skin, self.hair = (color(random.choice(kind)) for kind in (SHIRTS, SKINS, HAIRS))

    def lay(self, distance, paint, shade=0.0):
        """Paints where the distance is negative, darker towards the seat."""
        cover = np.clip(.5 - distance, 0, 1)[..., None]
        lit = paint * (1 - shade * np.clip(self.y / 82, 0, 1))[..., None]
        self.row[..., :3] = self.row[..., :3] * (1 - cover) + lit * cover
        self.row[..., 3:] = np.maximum(self.row[..., 3:], cover * 255)

    def ball(self, x, y, width, height): return (np.hypot((self.x - x) / width, (self.y - y) / height) - 1) * min(width, height)

    def draw(self):
        if self.random.random() < .22: self.raise_arms()
        width = self.random.uniform(16, 20)
        slope = np.maximum(abs(self.x) - width + 9, 0) * (self.y < 12) * .6
        self.lay(np.maximum(abs(self.x) - width, 3 - self.y) + slope, self.shirt, .55)
        self.lay(self.ball(0, -10, 9, 11.5), self.skin)
        self.lay(np.maximum(self.ball(0, -13, 10, 11), self.y + 12), self.hair)

    def raise_arms(self):
        for side in (-1, 1):
            lean = self.random.uniform(2, 9)
            along = np.clip((12 - self.y) / 42, 0, 1)
            self.lay(np.maximum(abs(self.x - side * (15 + lean * along)) - 4.5, abs(self.y + 9) - 21), self.shirt)
            self.lay(self.ball(side * (15 + lean), -33, 5, 6), self.skin)


def main():
    random = np.random.RandomState(4)
    sheet = np.zeros((ROWS * HEIGHT, WIDTH, 4))
    sheet[..., :3] = 60
    for i in range(ROWS):
        for seat in range(SEATS):
            if random.rand() < .06: continue
            x = (seat + .5 + random.uniform(-.14, .14)) * WIDTH / SEATS
            Person(sheet[i * HEIGHT:(i + 1) * HEIGHT], x, random.uniform(62, 82), random).draw()
    Image.fromarray(np.round(np.clip(sheet, 0, 255)).astype(np.uint8)).save(TARGET, optimize=True)


main()
