"""Sounds of controls that are used all the time: three of each, alike but never the same."""

from effects import A4, A5, D5, D6, GT, SIX, click, talk, thump, wheel_gun, whoosh
from engines import Engine
from synth import band, bell, curve, fade, loop, mix, noise, tone


def rubber(pitch, seed):
    return mix((0, thump(290 * pitch, 0.12, 0.025)), (0.01, band(noise(0.1, seed), 400, 1900) * fade(0.1, 0.018), 0.7))


def spring(pitch):
    """It gives way and swings back."""
    return tone(curve(0.2, (0, 330 * pitch), (0.3, 520 * pitch), (0.6, 410 * pitch), (1, 460 * pitch)), 0.2,
                (1, 0.5, 0.4, 0.2)) * fade(0.2, 0.035)


def blip(engine, pitch, seconds=0.45):
    """A short stab at the throttle."""
    turns = curve(seconds, (0, 2600 * pitch), (0.35, 6800 * pitch), (1, 3000 * pitch))
    return engine.run(turns, seconds) * curve(seconds, (0, 0), (0.08, 0.8), (0.35, 1), (1, 0))


def stab(pitch, first, last):
    """The driver answers with his right foot."""
    load = 1 if last > first else 0.35
    return SIX.run(curve(0.34, (0, first), (1, last)) * pitch, 0.34, load) * curve(0.34, (0, 0), (0.12, 1), (0.4, 0.8), (1, 0))


def away(pitch, number):
    """A car that leaves through its gears, without end."""
    turns = curve(5.4, (0, 4200), (0.3, 7600), (0.32, 5400), (0.62, 7900), (0.64, 5900), (1, 7800)) * pitch
    return loop(Engine(8, 0.6, 190 * pitch, 20 + number).run(turns, 5.4), 0.9)


# By pitch and by number, from 0.
VARIANTS = {
    # Menus
    "RandomPlay_UI_Menu_Select": lambda p, n: mix((0, click(1250 * p, 0.05, 0.009)), (0.02, bell(D5 * p, 0.14, 0.03, 2, 0.6), 0.5)),
    "Rnd_UI_Menu_Select_Bottom_Panel": lambda p, n: mix((0, thump(340 * p, 0.09, 0.018)), (0.005, click(900 * p, 0.06, 0.011), 0.5)),
    "Rnd_UI_Menu_Select_Building_Generic": lambda p, n: mix((0, thump(240 * p, 0.16, 0.03)), (0.05, click(650 * p, 0.08, 0.014), 0.7),
                                                            (0.06, bell(A4 * p, 0.3, 0.06, 2, 0.7), 0.6)),
    "Rnd_UI_Menu_CloseWindow": lambda p, n: mix((0, whoosh(0.16, 700 * p, 2600 * p, 0.2, n + 3), 0.7), (0.07, click(560 * p, 0.07, 0.012))),
    "Rnd_UI_Menu_WorldMap_SelectRace": lambda p, n: mix((0, click(1000 * p, 0.06, 0.01)), (0.03, blip(SIX, p), 0.8)),
    "Rnd_UI_SelectLogo": lambda p, n: mix((0, click(1500 * p, 0.05, 0.008), 0.6), (0.02, bell(A5 * p, 0.3, 0.06, 2, 0.9)),
                                          (0.07, bell(D6 * p, 0.3, 0.06, 2, 0.7), 0.6)),
    # Cards
    "Rnd_UI_GrabCard": lambda p, n: whoosh(0.11, 1500 * p, 5600 * p, 0.35, n + 11),
    "Rnd_UI_SelectCard": lambda p, n: mix((0, whoosh(0.1, 1700 * p, 5200 * p, 0.4, n + 21), 0.6), (0.03, click(1350 * p, 0.06, 0.01))),
    "Rnd_UI_Submit_Card": lambda p, n: mix((0, click(620 * p, 0.09, 0.018)), (0.06, click(1550 * p, 0.07, 0.011)), (0.06, bell(D5 * p, 0.3, 0.06, 2, 0.8), 0.6)),
    # Practice
    "Rnd_UI_FP_TireSwitch": lambda p, n: mix((0, rubber(p, n)), (0.09, wheel_gun(0.14, n + 5), 0.35)),
    "Rnd_UI_FreePractice_Aero": lambda p, n: mix((0, whoosh(0.13, 900 * p, 3800 * p, 0.4, n + 31)), (0.02, click(2100 * p, 0.04, 0.006), 0.5)),
    "Rnd_UI_FreePractice_Suspension": lambda p, n: spring(p),
    "Rnd_UI_FreePractice_TireSettings": lambda p, n: band(noise(0.12, n + 41), 2600 * p, 8500) * curve(0.12, (0, 0), (0.1, 1), (0.6, 0.7), (1, 0)),
    "Rnd_UI_FreePractice_StartRun": lambda p, n: blip(GT, p, 0.7),
    # Races
    "Rnd_UI_InGame_Grab_Card": lambda p, n: talk(mix((0, click(1100 * p, 0.06, 0.01)), (0.05, click(1450 * p, 0.06, 0.01), 0.7))),
    "Rnd_UI_InGame_TireSelect": lambda p, n: mix((0, rubber(p, n + 7)), (0.08, click(1150 * p, 0.05, 0.009), 0.6)),
    "Rnd_UI_InGame_PaceUp": lambda p, n: stab(p, 5200, 8600),
    "Rnd_UI_InGame_PaceDown": lambda p, n: stab(p, 6400, 3600),
    "Rnd_UI_InGame_TireSwitch": lambda p, n: wheel_gun(0.26 / p, n + 9),
    "Rnd_UI_Select_TiresType": lambda p, n: mix((0, rubber(p * 1.2, n + 13)), (0.05, bell(A4 * p, 0.2, 0.04, 2, 0.7), 0.4)),
    "Rnd_Amb_3D_Acceleration": away,
}


def variants():
    """By file name."""
    for name, make in VARIANTS.items():
        for number, pitch in enumerate((1, 0.94, 1.07)):
            yield f"{name}_{number + 1}", lambda make=make, pitch=pitch, number=number: make(pitch, number)
