"""What is heard behind a car in a race: a whole lap of its engine, with rivals, crowds and wind around it."""

import numpy as np

from engines import crowd_noise, Engine, passing
from synth import RATE, band, curve, fade, mix, noise, Ring, moments, tone

# The road before each corner, in metres, and the speed in it, in metres a second. A lap begins with the way out of the
# last corner, so that the lights go out in time with it.
CORNERS = ((900, 31), (240, 42), (330, 22), (520, 36), (150, 33), (610, 26), (280, 47), (430, 38), (380, 21), (700, 44),
           (260, 30), (340, 18))
# How fast each gear goes, and how fast the engine turns then.
GEARS = (24, 36, 50, 66, 84)
TOP = 7900
STEP = 0.005

OWN = Engine(8, 0.5, 210, 3)
RIVALS = (Engine(6, 0.25, 330, 4), Engine(10, 0.15, 420, 6), Engine(8, 0.8, 160, 9), Engine(6, 0.5, 260, 12),
          Engine(5, 0.4, 290, 14))
# When another car is nearest, its engine and turns, how much faster it is, and how many metres away.
PASSES = ((15.5, 1, 7400, 24, 5), (23, 2, 6300, -20, 6), (31, 0, 7600, 88, 26), (32.1, 3, 7000, 84, 27), (40.5, 4, 6600, -28, 5),
          (47.5, 1, 8300, 95, 30), (56, 2, 6900, 22, 5), (63.5, 0, 7300, -24, 7), (70, 3, 7500, 90, 28), (70.8, 1, 8100, 92, 29),
          (72.3, 4, 7000, 86, 27), (81.5, 0, 7700, 30, 6), (90, 2, 6500, -26, 5), (99.5, 3, 7300, 80, 24))


def lap():
    """Speed, turns a minute and throttle of one lap, for every step of time."""
    speed, gear, shift = CORNERS[-1][1], 0, 0.0
    steps = []
    for road, slowest in CORNERS:
        turn, is_late = 1.4 * slowest, False
        while road > -turn:
            is_late = is_late or road < (speed ** 2 - slowest ** 2) / 52
            if road < 0:
                # On to the apex, and out of it.
                speed, throttle = (speed - 3 * STEP, 0.2) if road > -turn / 2 else (speed + 4 * STEP, 0.6)
            elif is_late:
                speed, throttle = max(speed - 26 * STEP, slowest), 0.0
            else:
                speed, throttle = speed + min(11, 480 / speed) * (1 - speed / 95) * STEP, 1.0
            shift -= STEP
            if not is_late and speed > GEARS[gear]:
                gear, shift = gear + 1, 0.06
            elif is_late and gear > 0 and speed < 0.7 * GEARS[gear - 1]:
                gear, shift = gear - 1, 0.1
            # Nothing pulls while it changes up; on the way down the driver meets the lower gear's turns.
            steps.append((speed, TOP * speed / GEARS[gear], (0.75 if is_late else 0.1) if shift > 0 else throttle))
            road -= speed * STEP
    return np.array(steps).T


class Bed(Ring):
    def __init__(self):
        self.speed, turns, self.throttle = lap()
        super().__init__(len(turns) * STEP)
        self.seconds = len(self.sound) / RATE
        self.turns = np.convolve(np.pad(turns, 4, "wrap"), np.ones(9) / 9, "valid")

    def of(self, values, begin, seconds):
        """A part of the lap, also over its end."""
        return np.interp(begin + moments(seconds), np.arange(len(values)) * STEP, values, period=self.seconds)

    def drive(self, engine, begin, seconds, level, side=0.0, behind=0.0, edge=2.0):
        """A car on the same road, so many seconds behind, that comes and goes within `edge` seconds. Off the throttle it
        is duller, not only quieter."""
        turns, throttle = (self.of(values, begin - behind, seconds) for values in (self.turns, self.throttle))
        sound = engine.run(turns, seconds, 0.4 + 0.6 * throttle)
        sound = band(sound, 90, 1900) + (0.2 + 0.5 * throttle) * band(sound, 1900, 9000)
        swell = curve(seconds, (0, 0), (edge / seconds, 1), (1 - edge / seconds, 1), (1, 0))
        self.add(begin, sound / np.std(sound) * swell, level, side)

    def lifts(self):
        """The moments in which the driver brakes."""
        return np.flatnonzero((self.throttle[1:] == 0) & (self.throttle[:-1] == 1)) * STEP


def rumble(speed):
    """Over the ribs of a kerb."""
    return band(noise(0.4, 3), 350, 1900) * (1 + np.sign(tone(speed / 0.55, 0.4))) * curve(0.4, (0, 0), (0.2, 1), (1, 0))


def crackle(seed):
    """What burns in the exhaust once the throttle is closed."""
    random = np.random.default_rng(seed)
    return mix(*((random.uniform(0, 0.5), band(noise(0.06, seed + i), 250, 3200) * fade(0.06, 0.009), random.uniform(0.3, 1))
                 for i in range(random.integers(2, 6))))


def race():
    bed = Bed()
    # His own car, a whole lap; where he brakes first, nobody hears that it begins and ends.
    bed.drive(OWN, bed.lifts()[0], bed.seconds + 0.04, 0.5, edge=0.04)
    # The field comes out of the last corner with him and stretches out; later a rival is behind him for a while.
    for rival, (engine, side) in enumerate(zip(RIVALS, (-0.5, 0.6, -0.8, 0.3, 0.8))):
        bed.drive(engine, -4, 17 + 3 * rival, 0.3 - 0.03 * rival, side, 0.35 + 0.55 * rival)
    bed.drive(RIVALS[0], 48, 18, 0.2, 0.5, 0.8)
    bed.drive(RIVALS[2], 76, 21, 0.2, -0.5, 0.6)
    for seed, (at, rival, turns, speed, distance) in enumerate(PASSES):
        sound, side = passing(RIVALS[rival], turns, speed, distance, seed)
        bed.add(at - 4, sound, 0.85, side if seed % 2 else -side)

    fast = bed.of(bed.speed, 0, bed.seconds) / 75
    # Posts of the fence fly by.
    posts = 1 + 0.25 * np.sin(2 * np.pi * np.cumsum(75 * fast / 5) / RATE)
    for side, seed in ((-0.7, 31), (0.7, 32)):
        wind = noise(bed.seconds, seed)
        bed.add(0, (band(wind, 350, 1700) * fast ** 2 + 0.5 * band(wind, 1700, 7000) * fast ** 4) * posts, 0.9, side)
    for number, at in enumerate(bed.lifts()):
        bed.add(at + 0.05, crackle(number), 2, 0.2)
        if number % 3 == 1:
            bed.add(at + 3.2, rumble(bed.of(bed.speed, at + 3.2, 0.01)[0]), 1.6, 0.6 if number % 2 else -0.6)
    for at, seconds, level, side in ((-3, 15, 0.34, 0.4), (52, 6, 0.16, -0.7), (84, 5, 0.14, 0.7)):
        crowd = crowd_noise(seconds, int(at) + 10)
        crowd *= curve(seconds, (0, 0), (0.3, 1), (0.6, 0.8), (1, 0)) ** 1.5 / np.std(crowd)
        bed.add(at, crowd, level, side)
        bed.add(at + 0.013, crowd, 0.6 * level, -side)
    bed.echo(0.9, 0.25)
    # The lights go out a little later than it begins.
    return np.roll(bed.sound, int(0.8 * RATE), 0)
