"""Racing engines: one burst of pressure for each cylinder, through an exhaust."""

import numpy as np

from synth import RATE, Band, Curve, Drive, Fade, Mix, Noise, Phase, Times


class Engine:
    def __init__(self, cylinders, roughness, exhaust, seed=1):
        """`roughness` from 0 to 1 is how unlike its cylinders are, `exhaust` the frequency at which its pipe rings."""
        self.exhaust = exhaust
        self.seed = seed
        random = np.random.default_rng(seed)
        # Two turns of the crankshaft, in which each cylinder fires once.
        self.cycle = np.zeros(4096)
        for cylinder in range(cylinders):
            at = (cylinder + roughness * random.uniform(-0.18, 0.18)) / cylinders
            strength = 1 + roughness * random.uniform(-0.5, 0.5)
            since = (np.arange(4096) / 4096 - at) % 1
            self.cycle += strength * np.exp(-since * cylinders * 26)
        self.cycle -= self.cycle.mean()

    def Run(self, turns, seconds, load=1.0):
        """`turns` a minute over time; under load it roars, without it hums."""
        place = Phase(turns / 120, seconds) / (2 * np.pi) % 1 * 4096
        pulse = np.interp(place, np.arange(4097), np.append(self.cycle, self.cycle[0]))
        breath = Noise(seconds, self.seed) * np.maximum(pulse, 0) * 0.6
        sound = pulse + load * breath
        # The last two are what a phone's loudspeaker has left of it.
        rung = Band(sound, 140, 9000) + Band(sound, self.exhaust * 0.8, self.exhaust * 1.25) \
            + 1.6 * Band(sound, self.exhaust * 4.2, self.exhaust * 5.6) + 1.3 * Band(sound, 2600, 4200)
        return Band(Drive(rung, 1 + 3 * np.mean(load)), 70, 12000) * (0.35 + 0.65 * load)


def Rev(engine, idle=1800, top=7800):
    """Two stabs of the throttle and a crackle, as a car shows off."""
    seconds = 2.8
    turns = Curve(seconds, (0, idle), (0.1, idle), (0.22, top * 0.75), (0.4, idle * 1.4), (0.47, idle * 1.5), (0.68, top),
                  (0.78, top * 0.9), (1, idle * 1.2))
    load = Curve(seconds, (0, 0.3), (0.1, 0.4), (0.14, 1), (0.23, 0.9), (0.28, 0.25), (0.46, 0.3), (0.5, 1), (0.7, 1),
                 (0.76, 0.25), (1, 0.1))
    sound = engine.Run(turns, seconds, load) * Curve(seconds, (0, 0), (0.05, 1), (0.85, 1), (1, 0))
    crackle = [(2.05 + 0.11 * i, Band(Noise(0.08, i) * Fade(0.08, 0.012), 150, 2500), 0.9 - 0.15 * i) for i in range(4)]
    return Mix((0, sound), *crackle)


def Passing(engine, seconds, turns, nearest, seed):
    """A car that comes, screams by and goes; its pitch falls as it passes."""
    times = Times(seconds) - nearest
    speed, distance = 62, 14
    away = np.sqrt((speed * times) ** 2 + distance ** 2)
    pitch = 1 / (1 + speed * (speed * times / away) / 340)
    sound = engine.Run(turns * pitch, seconds)
    wind = Band(Noise(seconds, seed), 300, 5000) * (distance / away) ** 2
    return sound * (distance / away) ** 1.2 + 0.5 * wind


def Crowd(seconds, seed=5):
    """Many throats far away, some of them nearer."""
    random = np.random.default_rng(seed)
    murmur = Band(Noise(seconds, seed), 350, 1600) * 0.5
    voices = np.zeros(int(seconds * RATE))
    for voice in range(60):
        length = random.uniform(0.5, 1.6)
        start = random.uniform(0, max(seconds - length, 0.01))
        pitch = random.uniform(170, 520)
        glide = Curve(length, (0, pitch), (0.3, pitch * random.uniform(1.1, 1.5)), (1, pitch * random.uniform(0.8, 1.1)))
        phase = Phase(glide * (1 + 0.01 * np.sin(2 * np.pi * 6 * Times(length))), length)
        throat = sum(np.sin(n * phase) / n for n in range(1, 9))
        cry = Band(throat, 500, 2600) * Curve(length, (0, 0), (0.15, 1), (0.6, 0.8), (1, 0))
        at = int(start * RATE)
        voices[at:at + len(cry)] += cry[:len(voices) - at] * random.uniform(0.02, 0.12)
    clapping = Band(Noise(seconds, seed + 1), 1800, 7000) * (0.6 + 0.4 * np.sin(2 * np.pi * 5.3 * Times(seconds)) ** 2)
    return murmur + voices + 0.12 * clapping
