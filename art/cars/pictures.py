"""Photographs the cars for cards and screens with the game's own renderer:
    python3 art/cars/pictures.py [names]
Each livery gets one picture in each of the folders below, and a small one for the garage's cards. Needs the built
program `snapshot` and the packages python3-numpy, python3-pil and pngquant."""
import math
import os
import pathlib
import subprocess
import sys
from concurrent.futures import ProcessPoolExecutor
from dataclasses import dataclass

import numpy as np
from PIL import Image

import characters
import tables

ROOT = pathlib.Path(__file__).resolve().parents[2]
CONTENT = ROOT / "content"
MODELS = CONTENT / "Prefabs/3DModels/Cars"
MANY, BEHIND = 3, ("#000000", "#6C6C6C")
FINER = 1.5                   # how many pixels are drawn for each that is kept, along each side


@dataclass
class Shot:
    place: tuple              # the camera's, to the car's left, up and ahead
    target: tuple
    angle: float              # of view
    size: tuple = (960, 540)
    fits: bool = True         # every car fills its picture; otherwise all are shown at one scale


SHOTS = {"Car3_4Views": Shot((4.5, 1.75, 6.5), (0, .5, 0), 22),
         "CarSideViews": Shot((16, 1.0, 0), (0, .60, 0), 7.3, (960, 360), False),
         "ShopPack": Shot((2.7, .55, 6.4), (0, .5, 0), 24, (800, 450)),
         "PopupPack": Shot((-4.6, 1.9, 6.0), (0, .5, 0), 23, (800, 450))}


def shadow(c, shot, middle):
    """How dark the ground below the car is at each pixel."""
    wide, high = (int(FINER * side) for side in shot.size)
    place, target = (np.array(point) + (0, 0, middle) for point in (shot.place, shot.target))
    ahead = (target - place) / np.linalg.norm(target - place)
    right = np.cross(ahead, (0, 1, 0))
    right /= np.linalg.norm(right)
    reach = math.tan(math.radians(shot.angle) / 2)
    x, y = np.meshgrid((np.arange(wide) + .5 - wide / 2) / (high / 2) * reach,
                       (high / 2 - np.arange(high) - .5) / (high / 2) * reach)
    ray = ahead + x[..., None] * right + y[..., None] * np.cross(right, ahead)
    ground = place + ray * (place[1] / np.maximum(-ray[..., 1], 1e-4))[..., None]
    out = np.hypot(np.maximum(np.abs(ground[..., 0]) - c.width / 2 + .30, 0),
                   np.maximum(np.abs(ground[..., 2] - middle) - c.length / 2 + .30, 0)) - .30
    return np.where(ray[..., 1] < 0, .88 * np.clip((.40 - out) / .60, 0, 1) ** 1.8, 0)


def look(shot, middle):
    """The camera's place and direction in the game's axes, and the way it looks round. `middle`: the car's."""
    x, y, z = -shot.place[0], shot.place[1], shot.place[2] + middle
    dx, dy, dz = -shot.target[0] - x, shot.target[1] - y, shot.target[2] + middle - z
    round_ = math.degrees(math.atan2(dx, dz))
    return f'position="{x} {y} {z}" rotation="{math.degrees(math.atan2(-dy, math.hypot(dx, dz)))} {round_} 0"', round_


def expose(shot, name, middle, behind):
    """What the camera sees of the car before a plain colour."""
    camera, round_ = look(shot, middle)
    scene = CONTENT / f"Scenes/{name}.xml"
    scene.write_text(f"""<Scene>
    <Sky name="Sky" kind="Studio" brightness="1.0"/>
    <Light name="Sun" kind="Sun" intensity="45000" rotation="48 {round_ + 62} 0" castsShadows="true"/>
    <Camera name="Camera" {camera} fieldOfView="{shot.angle}" background="Color" backgroundColor="{behind}"/>
    <ModelView name="Car" model="Prefabs/3DModels/Cars/{name}"/>
</Scene>""")
    picture = pathlib.Path("/tmp") / f"{name}.png"
    try:
        subprocess.run([ROOT / "build/snapshot", f"Scenes/{name}", picture,
                        *(str(int(FINER * side)) for side in shot.size), "0.1"], check=True,
                       capture_output=True)
        return np.asarray(Image.open(picture).convert("RGB")).astype(float) / 255
    finally:
        scene.unlink()
        picture.unlink(missing_ok=True)


def cut_out(dark, light):
    """The car without what is behind it: where more of the brighter colour shows, it is clearer. Colours are already
    weakened by their opacity."""
    black, grey = dark[:8, :8].mean(axis=(0, 1)), light[:8, :8].mean(axis=(0, 1))
    clear = np.clip(((light - dark) / (grey - black)).mean(axis=2), 0, 1)
    return np.concatenate([np.clip(dark - black * clear[..., None], 0, 1), 1 - clear[..., None]], 2)


def crop(solid, shot):
    """What the finished picture shows of the exposed one: left, top, right and bottom. `solid`: where the car is."""
    high, wide = solid.shape
    if not shot.fits: return 0, 0, wide, high
    rows, columns = np.nonzero(solid)
    left, right, top, bottom = columns.min(), columns.max(), rows.min(), rows.max()
    size = max((right - left) * 1.05, (bottom - top) * 1.10 * wide / high)
    x, y = (left + right) / 2 - size / 2, (top + bottom) / 2 - size * high / wide / 2
    return x, y, x + size, y + size * high / wide


def frame(picture, shot, ground):
    """Cropped to the car, on its shadow, and as large as it is wanted."""
    high, wide = picture.shape[:2]
    box = crop(picture[..., 3] > .93, shot)
    # The shadow ends before the picture does.
    x, y = (np.linspace(-1, 1, count) for count in (wide, high))
    ends = np.clip((1 - np.abs(x)) / .12, 0, 1)[None, :] * np.clip((1 - y) / .10, 0, 1)[:, None]

    def fit(layer):
        return Image.fromarray(layer.astype(np.float32)).transform((wide, high), Image.EXTENT, box, Image.BICUBIC)

    alpha = np.asarray(fit(picture[..., 3]))
    alpha = alpha + (1 - alpha) * np.asarray(fit(ground)) * ends
    image = [fit(picture[..., i]) for i in range(3)] + [Image.fromarray(alpha.astype(np.float32))]
    image = [layer.resize(shot.size, Image.LANCZOS) for layer in image]
    layers = np.stack([np.asarray(layer) for layer in image], -1)
    alpha = np.clip(layers[..., 3:], 0, 1)
    color = layers[..., :3] / np.maximum(alpha, .02)
    return Image.fromarray(np.round(np.clip(np.concatenate([color, alpha], 2), 0, 1) * 255).astype(np.uint8))


def save(picture, folder, file):
    path = CONTENT / "Pictures" / folder / file
    path.parent.mkdir(parents=True, exist_ok=True)
    picture.save(path)
    subprocess.run(["pngquant", "--force", "--ext", ".png", "--speed", "2", "--quality", "50-90", path], check=True)


def shrink(file):
    """Cards are a quarter as wide as the screen, and there are a hundred of them."""
    picture = Image.open(CONTENT / "Pictures/Car3_4Views" / file).convert("RGBA").convert("RGBa")
    picture = picture.resize((360, 203), Image.LANCZOS)
    save(picture.convert("RGBA"), "CarCards", file)


def photograph(record, index):
    c = characters.CARS[record.name]()
    letter = chr(65 + index)
    name = f"Photo{os.getpid()}"
    model = MODELS / f"{name}.glb"
    middle = (c.nose + c.tail) / 2
    model.write_bytes((MODELS / f"{record.name}.glb").read_bytes().replace(
        f"{record.name}_A.jpg".encode(), f"{record.name}_{letter}.jpg".encode()))
    try:
        for folder, shot in SHOTS.items():
            picture = frame(cut_out(*(expose(shot, name, middle, behind) for behind in BEHIND)), shot,
                            shadow(c, shot, middle))
            file = "Default.png" if record.name == "Default" else f"{record.name}_{letter}.png"
            save(picture, folder, file)
        shrink(file)
    finally:
        model.unlink()
    return f"{record.name}_{letter}"


if __name__ == "__main__":
    wanted = [record for record in tables.cars() if len(sys.argv) < 2 or record.name in sys.argv[1:]]
    with ProcessPoolExecutor(MANY) as workers:
        for done in workers.map(photograph,
                                *zip(*((record, i) for record in wanted for i in range(len(record.liveries))))):
            print(done, flush=True)
