"""The short sounds of the game, by the names that it calls them."""

import numpy as np

from engines import crowd_noise, Engine
from race import race
from synth import band, bell, curve, drive, fade, loop, mix, noise, room, sweep, tone, moments

GT = Engine(8, 0.7, 190, 3)
SIX = Engine(6, 0.25, 330, 4)
TEN = Engine(10, 0.15, 420, 6)

# Notes of one key, D major, so that sounds that come together agree.
D4, E4, FIS4, G4, A4, B4, CIS5, D5, E5, FIS5, G5, A5, B5, D6, FIS6, A6 = (
    293.7, 329.6, 370.0, 392.0, 440.0, 493.9, 554.4, 587.3, 659.3, 740.0, 784.0, 880.0, 987.8, 1174.7, 1480.0, 1760.0)


def click(pitch=1800, seconds=0.06, half=0.008):
    return tone(pitch, seconds, (1, 0.4)) * fade(seconds, half) + 0.5 * band(noise(seconds), 2000, 9000) * fade(seconds, 0.003)


def thump(pitch, seconds=0.25, half=0.05):
    return tone(curve(seconds, (0, pitch * 2.2), (0.12, pitch), (1, pitch * 0.8)), seconds) * fade(seconds, half)


def whoosh(seconds, low, high, peak=0.5, seed=2):
    """Air that is cut: a band of noise that rises to `high` and falls again."""
    middle = curve(seconds, (0, low), (peak, high), (1, low * 1.3))
    level = curve(seconds, (0, 0), (peak * 0.8, 0.8), (peak, 1), (1, 0)) ** 1.6
    return sweep(noise(seconds, seed), middle * 0.6, middle * 1.5) * level


def chime(notes, gap, half=0.22, ratio=3.5, bite=1.2):
    return mix(*((i * gap, bell(note, 5 * half, half, ratio, bite), 0.8 + 0.2 * i / len(notes))
                 for i, note in enumerate(notes)))


def coins(count, seed, low=3200, high=5200):
    random = np.random.default_rng(seed)
    return mix(*((abs(random.normal(0.03 * i, 0.012)), bell(random.uniform(low, high), 0.4, 0.05, 1.47, 1.5),
                  random.uniform(0.4, 1)) for i in range(count)))


def strings(notes, seconds, half, overtones=(1, 0.5, 0.33, 0.2, 0.12)):
    """Brass and strings as one: every note twice, slightly apart."""
    swell = curve(seconds, (0, 0), (0.04, 1), (1, 1)) * fade(seconds, half)
    return swell * sum(tone(note * detune, seconds, overtones) for note in notes for detune in (0.997, 1.003))


def brass(notes, seconds):
    """A whole section: bright at first, then warm, with a little life in its pitch."""
    shake = 1 + 0.004 * np.sin(2 * np.pi * 5.2 * moments(seconds)) * curve(seconds, (0, 0), (0.3, 1), (1, 1))
    tones = sum(tone(note * detune * shake, seconds, [n ** -0.7 for n in range(1, 11)]) for note in notes for detune in (0.996, 1, 1.005))
    swell = curve(seconds, (0, 0), (min(0.03 / seconds, 0.2), 1), (0.7, 0.8), (1, 0))
    return (band(tones, 200, 1600) + band(tones, 1600, 6000) * curve(seconds, (0, 1), (0.3, 0.7), (1, 0.2))) * swell / len(notes)


def drumroll(seconds, seed=6):
    """Snare and timpani, ever faster and louder."""
    strokes = np.cumsum(0.075 - 0.03 * np.linspace(0, 1, int(seconds / 0.055)))
    return mix(*((at, band(noise(0.12, seed + i), 700, 6000) * fade(0.12, 0.02) + 0.8 * thump(190, 0.12, 0.03), (at / seconds) ** 1.5 + 0.1)
                 for i, at in enumerate(strokes[strokes < seconds])))


def beep(pitch, seconds):
    return tone(pitch, seconds, (1, 0, 0.25)) * curve(seconds, (0, 0), (0.02, 1), (0.8, 1), (1, 0))


def reveal(notes, depth, shine):
    """The better the card, the deeper the hit and the richer the chord."""
    return room(mix((0, thump(depth, 0.5, 0.1), 1.2), (0, whoosh(0.5, 400, 3000, 0.2), 0.5), (0.05, chime(notes, 0.06)),
                    (0.05, strings(notes[:3], 1.0 + shine, 0.3 + 0.2 * shine), 0.12 * shine),
                    (0.3, coins(int(12 * shine) + 1, 9, 5000, 9000), 0.12 * shine)), 1.2, 0.4)


def paper_tear():
    seconds = 0.7
    grains = np.random.default_rng(4).random(len(moments(seconds))) < curve(seconds, (0, 0.004), (0.7, 0.03), (1, 0.002))
    crackle = band(np.where(grains, noise(seconds, 3), 0), 1200, 11000) * 6
    return crackle + sweep(noise(seconds, 8), curve(seconds, (0, 1500), (1, 3500)), curve(seconds, (0, 6000), (1, 12000))) \
        * curve(seconds, (0, 0), (0.1, 0.5), (0.75, 0.9), (1, 0))


def wheel_gun(seconds, seed):
    """An air wrench: its hammer rattles under the hiss."""
    pitch = curve(seconds, (0, 90), (0.3, 190), (1, 150))
    rattle = np.sign(tone(pitch / 4, seconds)) * band(noise(seconds, seed), 900, 7000)
    return (0.7 * tone(pitch, seconds, (1, 0.8, 0.6, 0.5, 0.4)) + rattle) * curve(seconds, (0, 0), (0.05, 1), (0.85, 0.9), (1, 0))


def talk(signal):
    """Through a helmet's radio."""
    return drive(band(signal, 500, 2800), 3)


def grid():
    """Nine cars play with the throttle, hold their turns while the lamps light up, and go after seven seconds."""
    seconds = 7.8
    random = np.random.default_rng(2)
    field = np.zeros(len(moments(seconds)))
    for car in range(9):
        engine = Engine((8, 6, 10)[car % 3], 0.5, random.uniform(170, 420), car)
        stab, held = random.uniform(0.05, 0.3), random.uniform(5200, 6400)
        turns = curve(seconds, (0, 2200), (stab, 2300), (stab + 0.05, 6800), (stab + 0.13, 2600), (0.45, 2900), (0.6, held),
                      (0.9, held + 500), (1, 8300))
        load = curve(seconds, (0, 0.3), (stab, 0.3), (stab + 0.02, 1), (stab + 0.08, 0.3), (0.45, 0.3), (0.6, 0.5), (0.89, 0.7),
                     (0.91, 1), (1, 1))
        field += engine.run(turns, seconds, load) * random.uniform(0.3, 1)
    return field * curve(seconds, (0, 0), (0.05, 1), (0.9, 1), (1, 0))


def launch():
    """Out of the pit box, through three gears."""
    seconds = 3.2
    turns = curve(seconds, (0, 3000), (0.05, 5500), (0.3, 8200), (0.32, 5900), (0.6, 8200), (0.62, 6300), (1, 8000))
    squeal = tone(curve(0.6, (0, 780), (1, 950)), 0.6, (1, 0.5, 0.3)) * noise(0.6) * curve(0.6, (0, 0), (0.1, 1), (1, 0))
    return mix((0, GT.run(turns, seconds) * curve(seconds, (0, 0), (0.02, 0.7), (0.1, 1), (0.4, 0.9), (1, 0))), (0.05, squeal, 0.25))


def boost():
    """A blow in the back, and an engine that climbs above all others."""
    seconds = 2.0
    climb = TEN.run(curve(seconds, (0, 5600), (0.12, 7400), (0.8, 9800), (1, 9900)), seconds) \
        * curve(seconds, (0, 0), (0.05, 1), (0.5, 0.8), (1, 0))
    charge = tone(curve(seconds, (0, 700), (0.3, 2300), (1, 2900)), seconds, (1, 0.4, 0.2)) * curve(seconds, (0, 0), (0.15, 1), (1, 0))
    return mix((0, thump(170, 0.3, 0.05)), (0, whoosh(1.4, 500, 5600, 0.2), 0.8), (0, climb / np.max(climb)), (0, charge, 0.12))


def tyres():
    """A car that turns on the spot: four tyres cry, each a little apart, and rubble flies."""
    seconds = 4.0
    random = np.random.default_rng(11)
    cries = 0
    for pitch in (640, 690, 815, 930):
        steps = np.interp(moments(seconds), np.linspace(0, seconds, 24), random.uniform(0.94, 1.06, 24))
        grip = np.interp(moments(seconds), np.linspace(0, seconds, 40), random.uniform(0.2, 1, 40))
        cries = cries + tone(pitch * steps, seconds, (1, 0.5, 0.35, 0.2)) * grip
    return loop(cries * (1 + 0.6 * noise(seconds, 3)) + 1.4 * band(noise(seconds, 5), 180, 1100), 1.0)


def car_stands():
    """The last jerk of the tyres, the body that sinks into its springs, and what the player has won."""
    chirp = tone(curve(0.22, (0, 880), (1, 620)), 0.22, (1, 0.5, 0.3)) * (1 + 0.6 * noise(0.22)) * curve(0.22, (0, 1), (1, 0))
    return room(mix((0, chirp, 0.3), (0.14, thump(58, 0.6, 0.12), 1.8), (0.14, thump(130, 0.2, 0.04), 0.7),
                    (0.24, chime((D5, FIS5, A5, D6), 0.05, 0.24), 0.8)), 1.0, 0.35)


def into_the_race():
    """Ignition, a rising roar, and off behind the curtain."""
    starter = mix(*((0.13 * i, band(noise(0.1, i), 200, 1500) * fade(0.1, 0.03)) for i in range(5)))
    roar = SIX.run(curve(2.6, (0, 1200), (0.15, 3800), (0.35, 2200), (0.9, 8600), (1, 8800)), 2.6,
                   curve(2.6, (0, 1), (0.2, 0.4), (0.4, 0.5), (0.9, 1), (1, 1))) * curve(2.6, (0, 0), (0.05, 1), (0.95, 1), (1, 0))
    return room(mix((0, starter, 0.7), (0.6, roar), (2.3, whoosh(1.3, 300, 5000, 0.45), 1.5), (3.0, thump(48, 0.9, 0.2), 2)),
                1.5, 0.3)


# The steps that all celebrations climb, and the chord that they end on. They lie where a phone's loudspeaker is loud.
HOME, SUB, DOMINANT, GRAND = ((D4, FIS4, A4, D5), (G4, B4, D5, G5), (A4, CIS5, E5, A5), (D4, A4, D5, FIS5, A5))
BELLS = (D5, FIS5, A5, D6, FIS6)


def play_chords(*chords):
    """Brass with a drum on each chord: (second, chord, seconds)."""
    return mix(*((at, brass(chord, seconds)) for at, chord, seconds in chords),
               *((at, thump(120, 0.4, 0.07), 0.9) for at, _, _ in chords))


def cheer(seconds, peak=0.3):
    return crowd_noise(seconds) * curve(seconds, (0, 0), (peak, 1), (0.75, 0.75), (1, 0))


def fanfare():
    """Three calls, two steps up, and a long end with bells and the whole stand."""
    steps = play_chords((0, HOME, 0.2), (0.17, HOME, 0.2), (0.34, HOME, 0.26), (0.6, SUB, 0.4), (0.95, DOMINANT, 0.4), (1.32, GRAND, 2.8))
    whole = mix((0, steps), (0.6, drumroll(0.72), 0.9), (0, cheer(4.2, 0.4), 1.8), (1.32, chime((*BELLS, A6), 0.08), 0.35),
                (2.3, chime((A5, D6, FIS6), 0.1), 0.2), (1.32, coins(20, 5, 5000, 9000), 0.15))
    return drive(room(whole, 1.0, 0.3), 3.5)


def level_up():
    """A run that carries the number; it lands a quarter of a second after the screen has come."""
    return room(mix((0, whoosh(0.3, 600, 5000, 0.8), 0.7), (0.04, chime((A4, D5, FIS5), 0.06, 0.08), 0.5),
                    (0.22, play_chords((0, GRAND, 1.1)), 0.8), (0.24, chime((D5, A5, D6, FIS6), 0.05, 0.25), 0.6)), 1.0, 0.3)


def division_up():
    steps = play_chords((0, SUB, 0.34), (0.3, DOMINANT, 0.34), (0.6, GRAND, 1.7))
    return room(mix((0, whoosh(0.35, 500, 5000, 0.8), 0.7), (0.25, steps, 0.9), (0.85, chime(BELLS, 0.06, 0.3), 0.6),
                    (0.85, cheer(1.9, 0.2), 0.8)), 1.2, 0.3)


def league_up():
    """The badge comes out of the dark after half a second, rises, and at two seconds its cards are there."""
    steps = play_chords((0, HOME, 1.1), (0.95, SUB, 0.3), (1.2, DOMINANT, 0.32), (1.45, GRAND, 2.9))
    return room(mix((0, whoosh(0.6, 300, 6000, 0.9)), (0.55, steps, 0.9), (0.55, chime((D5, A5, D6), 0.03, 0.3), 0.5),
                    (1.1, drumroll(0.9)), (2, chime((*BELLS, A6), 0.08, 0.35), 0.6), (2.9, chime((A5, D6, FIS6), 0.12, 0.3), 0.3),
                    (0.7, cheer(4.5, 0.35))), 1.6, 0.3)


def rocket(seed):
    """A firework: it whistles up, bursts and crackles."""
    random = np.random.default_rng(seed)
    rise = tone(curve(0.5, (0, 900), (1, random.uniform(1500, 2200))), 0.5, (1, 0.2)) * curve(0.5, (0, 0), (0.3, 1), (1, 0))
    burst = thump(150, 0.4, 0.08) + band(noise(0.4, seed), 300, 2600) * fade(0.4, 0.05)
    sparks = mix(*((0.9 * random.random() ** 1.5, band(noise(0.03, seed + i), 2500, 9000) * fade(0.03, 0.004), random.uniform(0.2, 1))
                   for i in range(50)))
    return mix((0, rise, 0.16), (0.5, burst, 1.1), (0.62, sparks, 1.5))


def new_building():
    rockets = ((0, 0.9), (0.7, 0.6), (1.5, 1), (1.9, 0.5), (2.9, 0.8), (3.4, 0.6), (4.4, 0.9), (5.5, 0.5))
    return room(mix(*((at, rocket(number), level) for number, (at, level) in enumerate(rockets)),
                    (0.05, play_chords((0, SUB, 0.45), (0.4, GRAND, 1.8)), 0.5), (0.5, chime(BELLS, 0.06, 0.25), 0.35)), 1.8, 0.5)


def new_car():
    """The whole car is seen for the first time."""
    return room(mix((0, whoosh(0.9, 500, 4500, 0.25), 0.7), (0, play_chords((0, GRAND, 2.2)), 0.7), (0.1, chime((*BELLS, A6), 0.09, 0.3), 0.6),
                    (0.5, coins(14, 3, 5000, 9000), 0.12)), 1.6, 0.35)


EFFECTS = {
    # Menus
    "RaceButton": lambda: mix((0, click(900, 0.08, 0.015)), (0.03, bell(D5, 0.3, 0.05, 2, 0.8), 0.7), (0.07, bell(A5, 0.35, 0.06, 2, 0.8), 0.8)),
    "Cancel": lambda: mix((0, click(1400, 0.08, 0.012)), (0.03, bell(A5, 0.25, 0.05, 2, 0.6), 0.8), (0.09, bell(D5, 0.3, 0.06, 2, 0.6))),
    "PopUp_Open": lambda: mix((0, whoosh(0.28, 500, 2600, 0.6), 0.8), (0.1, chime((D5, A5), 0.05, 0.07, 2, 0.7), 0.6)),
    "Transition_01": lambda: whoosh(0.55, 350, 2600, 0.55),
    "Transition_02": lambda: mix((0, whoosh(0.4, 700, 4200, 0.35, 5)), (0.12, thump(90, 0.2, 0.04), 0.5)),
    "Notification2": lambda: room(chime((A5, D6), 0.11, 0.14, 2, 0.9), 0.5, 0.2),
    # Cards
    "Card_Select": lambda: mix((0, whoosh(0.12, 1500, 5500, 0.4), 0.6), (0.03, click(1300, 0.07, 0.012))),
    "Card_Equip": lambda: mix((0, click(600, 0.1, 0.02)), (0.07, click(1500, 0.08, 0.012)), (0.07, bell(D5, 0.4, 0.08, 2, 0.8), 0.7)),
    "Slice": lambda: whoosh(0.2, 1400, 7500, 0.3, 6),
    "Tear_Booster": lambda: mix((0, paper_tear()), (0.55, whoosh(0.5, 700, 5200, 0.3), 0.7), (0.6, thump(70, 0.4, 0.09))),
    "Rarity_Common": lambda: reveal((D5, A5), 95, 0.1),
    "Rarity_Rare": lambda: reveal((D5, FIS5, A5), 80, 0.4),
    "Rarity_Epic": lambda: reveal((D5, FIS5, A5, D6, FIS6), 60, 1.0),
    "Rarity_Blueprint": lambda: reveal((B4, E5, FIS5, B5), 70, 0.7),
    "UpgradeCard": lambda: room(mix((0, whoosh(0.9, 300, 6000, 0.85), 0.7), (0, chime((D4, FIS4, A4, D5, FIS5, A5, D6), 0.11, 0.12), 0.6),
                                    (0.8, thump(65, 0.5, 0.1), 1.3), (0.8, chime((D5, A5, FIS6), 0.02, 0.3))), 1.0, 0.3),
    "UnlockSlot": lambda: room(mix((0, click(420, 0.12, 0.03)), (0.14, click(820, 0.1, 0.02)), (0.24, thump(85, 0.4, 0.08)),
                                   (0.26, chime((D5, FIS5, A5), 0.05, 0.2), 0.7)), 0.7, 0.25),
    # A blueprint changes hands
    "Blueprint": lambda: room(mix((0, whoosh(0.3, 900, 4800, 0.5, 7), 0.6), (0.16, click(700, 0.1, 0.02), 0.8), (0.2, chime((FIS5, B5, FIS6), 0.07, 0.16, 2, 0.9))), 0.7, 0.25),
    "FriendSaysYes": lambda: room(chime((D5, A5, D6), 0.09, 0.16, 2, 0.8), 0.6, 0.2),
    # Gains
    "Cash": lambda: mix((0, click(2400, 0.05, 0.01), 0.6), (0.05, bell(2350, 0.7, 0.12, 1.5, 0.9)), (0.02, coins(7, 2), 0.5)),
    "Credits": lambda: chime((D6, A6), 0.06, 0.12, 1.41, 0.6),
    "Cups": lambda: room(mix((0, bell(A4, 1.0, 0.2, 2.76, 1.8)), (0.06, bell(D5, 1.0, 0.2, 2.76, 1.5), 0.7)), 0.6, 0.2),
    "XP": lambda: tone(curve(0.28, (0, D5), (0.4, A5), (1, D6)), 0.28, (1, 0.2, 0.1)) * curve(0.28, (0, 0), (0.1, 1), (0.6, 0.7), (1, 0)),
    "Win": fanfare,
    # Celebrations
    "LevelUp": level_up,
    "DivisionUp": division_up,
    "LeagueUp": league_up,
    "NewBuilding": new_building,
    "NewCar": new_car,
    # The prize wheel
    "WheelTyres": tyres,
    "WheelTick": lambda: mix((0, click(1150, 0.05, 0.009)), (0, thump(240, 0.08, 0.015), 0.6)),
    "WheelStop": car_stands,
    # Events: the place falls in and the crowd answers; points have reached a prize.
    "FinalPlace": lambda: mix((0, thump(170, 0.4, 0.08), 1.4), (0, brass(HOME, 0.7), 0.5), (0.02, click(1800, 0.08, 0.02), 0.4),
                              (0.15, crowd_noise(2.4) * curve(2.4, (0, 0), (0.15, 1), (0.5, 0.7), (1, 0)), 0.5)),
    "PrizeReached": lambda: chime((D5, A5, D6), 0.07, 0.2, 1.41, 0.8),
    # Races
    "1_2_3_4": lambda: room(beep(A4, 0.26), 0.4, 0.15),
    "5": lambda: room(beep(A5, 0.75), 0.6, 0.2),
    "InRace": race,
    "GridEngine": grid,
    "Public": lambda: crowd_noise(5.0) * curve(5.0, (0, 0), (0.15, 0.8), (0.4, 1), (0.7, 0.7), (1, 0)),
    "Radio": lambda: talk(mix((0, noise(0.09) * fade(0.09, 0.05)), (0.1, beep(1250, 0.07)), (0.18, beep(1650, 0.07)),
                              (0.27, noise(0.16, 3) * fade(0.16, 0.05), 0.6))),
    "Select_Tyre": lambda: mix((0, thump(300, 0.2, 0.04), 0.6), (0.01, band(noise(0.12), 400, 2800) * fade(0.12, 0.02)), (0.09, click(2200, 0.06, 0.01), 0.6)),
    "PushToPass": boost,
    "PlaceGained": lambda: mix((0, whoosh(0.25, 900, 4200, 0.7), 0.4), (0.04, chime((A4, D5, A5), 0.055, 0.08, 2, 0.7))),
    "PlaceLost": lambda: mix((0, bell(E5, 0.3, 0.07, 2, 0.6)), (0.09, bell(B4, 0.4, 0.09, 2, 0.6))),
    "PitStop": lambda: mix((0, wheel_gun(0.5, 1)), (0.12, wheel_gun(0.45, 2), 0.7), (0.75, thump(75, 0.2, 0.04), 1.2), (0.95, wheel_gun(0.6, 3)),
                           (1.05, wheel_gun(0.55, 4), 0.7), (1.75, thump(60, 0.3, 0.06), 1.6)),
    "LeavePitStop": launch,
    "LoadingScreen": into_the_race,
}

# Of those that aren't as loud as the others. The game plays each at a volume of its own, and what comes often, like a
# card that is touched, at the full one. A rarer card is louder than a common one in the end.
LOUDNESS = {"Card_Select": 0.05, "Card_Equip": 0.075, "UnlockSlot": 0.13, "PopUp_Open": 0.13, "Notification2": 0.12, "5": 0.16,
            "Rarity_Common": 0.18, "Rarity_Rare": 0.18, "Rarity_Epic": 0.3, "Rarity_Blueprint": 0.15, "PrizeReached": 0.16,
            "WheelTick": 0.09, "WheelTyres": 0.11, "WheelStop": 0.17, "LoadingScreen": 0.14, "Cups": 0.16, "PushToPass": 0.24,
            "InRace": 0.15, "FinalPlace": 0.15, "Win": 0.26}
