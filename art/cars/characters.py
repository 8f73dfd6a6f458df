"""The cars' characters."""
from measures import Measures, Opening


def kestrane_wren():
    return Measures(openings=[
        Opening("lamp", "front", ((.63, .615),), .085, .07),
        Opening("grille", "front", ((.0, .33), (.36, .33), (.30, .42), (0, .43)), .04, .10, bars=.035),
        Opening("grille", "front", ((.58, .28), (.72, .30), (.72, .38), (.58, .38)), .03, .08),
        Opening("tail", "rear", ((.62, .74),), .065, .04),
        Opening("vent", "side", ((.58, .52), (.66, .30), (.70, .30), (.62, .52)), .012, .04),
    ])


CARS = {"Kestrane_Wren": kestrane_wren}
