"""Racing engines: one burst of pressure for each cylinder, through an exhaust."""

import numpy as np

from synth import RATE, band, curve, drive, fade, mix, noise, phase_of, moments, tone


class Engine:
    def __init__(self, cylinders, roughness, exhaust, seed=1):
        """`roughness` from 0 to 1 is how unlike its cylinders are, `exhaust` the frequency at which its pipe rings."""
        self.cylinders = cylinders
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

    def run(self, turns, seconds, load=1.0):
        """`turns` a minute over time; under load it roars, without it hums."""
        # No engine turns quite evenly.
        turns = turns * (1 + 0.25 * band(noise(seconds, self.seed + 50), 4, 30))
        place = phase_of(turns / 120, seconds) / (2 * np.pi) % 1 * 4096
        pulse = np.interp(place, np.arange(4097), np.append(self.cycle, self.cycle[0]))
        breath = noise(seconds, self.seed) * np.maximum(pulse, 0) * 0.6
        # The howl that rises and falls with the turns: a phone's loudspeaker plays little below its second tone.
        firing = 2 * np.pi * self.cylinders * place / 4096
        howl = sum(level * np.sin(n * firing + n * n) for n, level in ((1, 0.8), (2, 1), (3, 0.7), (4, 0.45), (6, 0.25)))
        sound = pulse + load * breath + np.std(self.cycle) * (0.4 + 0.3 * load) * howl
        rung = band(sound, 140, 9000) + 0.6 * band(sound, self.exhaust * 0.8, self.exhaust * 1.25) \
            + 0.5 * band(sound, self.exhaust * 4.2, self.exhaust * 5.6) + 0.6 * band(sound, 2600, 4200)
        return band(drive(rung, 1 + 3 * np.mean(load)), 70, 12000) * (0.35 + 0.65 * load)


def rev(engine, category):
    """Two stabs of the throttle, as a car shows off. GT4 sounds like a road car, GT3 crackles, GT2 whistles through its
    turbocharger, GTE runs into its limiter, and a hypercar wakes up on electricity."""
    seconds = 3.0
    idle, top = (1300, 1700, 1800, 2200, 2600)[category], (6300, 7400, 7000, 8600, 9600)[category]
    turns = curve(seconds, (0, idle), (0.1, idle), (0.22, top * 0.75), (0.4, idle * 1.4), (0.47, idle * 1.5), (0.68, top),
                  (0.78, top * 0.9), (1, idle * 1.2))
    load = curve(seconds, (0, 0.3), (0.1, 0.4), (0.14, 1), (0.23, 0.9), (0.28, 0.25), (0.46, 0.3), (0.5, 1), (0.7, 1),
                 (0.76, 0.25), (1, 0.1))
    if category == 3:
        load = np.where((turns > 0.93 * top) & (moments(seconds) * 17 % 1 < 0.45), 0.15, load)
    sound = engine.run(turns, seconds, load) * curve(seconds, (0, 0), (0.05, 1), (0.85, 1), (1, 0))
    if category == 0:
        return band(sound, 220, 3200)
    spin = np.maximum(turns / top - 0.35, 0)
    if category == 2:
        sigh = band(noise(0.35, 4), 1800, 6500) * curve(0.35, (0, 0), (0.08, 1), (1, 0)) ** 2
        return mix((0, sound), (0, tone(2200 + 3400 * spin, seconds, (1, 0.3)) * spin * load, np.std(sound)),
                   (0.75, sigh, np.max(sound) * 0.35), (2.15, sigh, np.max(sound) * 0.6))
    if category == 4:
        hum = tone(curve(seconds, (0, 300), (0.14, 1400), (0.4, 900), (0.7, 2600), (1, 700)), seconds, (1, 0.5, 0.2))
        return mix((0, sound * curve(seconds, (0, 0), (0.12, 0), (0.16, 1), (1, 1))),
                   (0, hum * curve(seconds, (0, 0), (0.06, 1), (0.16, 0.7), (0.3, 0.3), (0.9, 0.4), (1, 0)), np.std(sound)))
    pops = 7 if category == 1 else 3
    return mix((0, sound), *((2.1 + 0.09 * i, band(noise(0.08, i) * fade(0.08, 0.012), 250, 3500), np.max(sound) * (1 - 0.1 * i))
                             for i in range(pops)))


def passing(engine, turns, speed, distance, seed, seconds=8.0):
    """A car that comes, screams by in the middle and goes; its pitch falls as it passes. Also where it is, from -1 to 1."""
    times = moments(seconds) - seconds / 2
    away = np.hypot(speed * times, distance)
    side = speed * times / away
    sound = engine.run(turns / (1 + speed ** 2 * times / away / 340), seconds)
    wind = band(noise(seconds, seed), 350, 5000) * (distance / away) ** 2
    near = (distance / away) ** 1.2 * curve(seconds, (0, 0), (0.1, 1), (0.9, 1), (1, 0))
    return (sound / np.std(sound) + 1.5 * wind) * near, 0.9 * side


def crowd_noise(seconds, seed=5):
    """Many throats far away, some of them nearer."""
    random = np.random.default_rng(seed)
    murmur = band(noise(seconds, seed), 350, 1600) * 0.5
    voices = np.zeros(int(seconds * RATE))
    for voice in range(60):
        length = random.uniform(0.5, 1.6)
        start = random.uniform(0, max(seconds - length, 0.01))
        pitch = random.uniform(170, 520)
        glide = curve(length, (0, pitch), (0.3, pitch * random.uniform(1.1, 1.5)), (1, pitch * random.uniform(0.8, 1.1)))
        phase = phase_of(glide * (1 + 0.01 * np.sin(2 * np.pi * 6 * moments(length))), length)
        throat = sum(np.sin(n * phase) / n for n in range(1, 9))
        cry = band(throat, 500, 2600) * curve(length, (0, 0), (0.15, 1), (0.6, 0.8), (1, 0))
        at = int(start * RATE)
        voices[at:at + len(cry)] += cry[:len(voices) - at] * random.uniform(0.02, 0.12)
    clapping = band(noise(seconds, seed + 1), 1800, 7000) * (0.6 + 0.4 * np.sin(2 * np.pi * 5.3 * moments(seconds)) ** 2)
    return murmur + voices + 0.12 * clapping
