"""The cars' characters: categories give the stance, makes the faces and tails, each car the rest."""
from measures import Measures, Opening

GT4 = dict()
GT3 = dict(length=4.58, width=1.99, height=1.185, frontAxle=.86, wheelbase=2.68, cowl=1.52, header=2.18, roofEnd=2.98,
           deck=3.85, noseHeight=.59, hoodHeight=.785, cowlHeight=.89, roofEndHeight=1.12, deckHeight=.92,
           tailHeight=.90, belt=.865, frontCrest=.81, rearCrest=.91, roofHalf=.52, beltHalf=.76, noseTaper=.15,
           doorInset=.085, tyreRadius=.345, tyreWidth=.31, frontArch=.393, rearArch=.40, frontFlare=.035,
           rearFlare=.045, splitter=.10, planes=2, wingMount="swan", wingSpan=1.76, wingChord=.30, wingRise=-.01,
           wingAt=.0, diffuser=.08, tailClearance=.33, rimStyle="twin", spokes=7)
GT2 = {**GT3, **dict(length=4.62, width=2.01, height=1.17, frontFlare=.045, rearFlare=.055, wingSpan=1.84, wingRise=.03,
                     splitter=.11, scallop=.05)}
GTE = {**GT3, **dict(length=4.68, width=2.04, height=1.145, frontAxle=.88, wheelbase=2.72, hoodHeight=.765,
                     cowlHeight=.865, roofEndHeight=1.08, belt=.845, deckHeight=.89, tailHeight=.87, rearCrest=.89,
                     frontCrest=.80, doorInset=.10, frontFlare=.05, rearFlare=.06, splitter=.12, diffuser=.16,
                     wingAt=-.12, wingSpan=1.90, wingRise=-.03, scallop=.055, noseHeight=.565)}
HYP = dict(length=4.92, width=2.0, height=1.05, frontAxle=.98, wheelbase=3.05, cowl=1.62, header=2.28, roofEnd=3.05,
           deck=4.35, noseHeight=.42, hoodHeight=.60, cowlHeight=.735, roofEndHeight=.985, deckHeight=.70,
           tailHeight=.66, backBulge=.03, belt=.72, frontCrest=.845, rearCrest=.84, crestAt=.36, tailWings=.06,
           channel=.12, rearChannel=.25, valley=.03, shoulder=.09, roofHalf=.34, beltHalf=.50, crown=.06, deckShare=.55,
           noseTaper=.16, tailTaper=.06, noseBow=.34, tailBow=.06, doorInset=.05, noseClearance=.10, sill=.11,
           tailClearance=.34, tyreRadius=.35, tyreWidth=.33, frontArch=.385, rearArch=.39, frontFlare=.01,
           rearFlare=.01, ridge=0, splitter=.06, planes=0, wingMount="swan", wingSpan=1.86, wingChord=.30,
           wingRise=-.06, wingAt=-.05, diffuser=.10, fins=(0,), sideWindowEnd=9.0, pillars=(), rearWindow=False,
           rimStyle="turbine", spokes=12, exhaust="none", screenBow=1.4, scallop=.06)
MID_ENGINE = dict(cowl=1.30, header=1.93, roofEnd=2.62, deck=3.80, hoodHeight=.77, cowlHeight=.865, backBulge=.045,
                  roofHalf=.50)


def front(c, *places):
    """Places on the nose: shares of half the width, and heights above the bonnet's edge."""
    return tuple((x * c.width / 2, c.noseHeight + y) for x, y in places)


def low(c, *places):
    """Places on the nose by their height above its lower edge."""
    return tuple((x * c.width / 2, c.noseClearance + y) for x, y in places)


def rear(c, *places):
    """Places on the tail by their height above its upper edge."""
    return tuple((x * c.width / 2, c.tailCrest + y) for x, y in places)


def valance(c):
    """The black part around the diffuser, and the vents that all racing cars have."""
    y, half = c.tailClearance, c.width / 2
    vents = [Opening("hole", "rear", ((0, y - .02), (half * .97, y - .02), (half * .97, y + .09), (half * .62, y + .15),
                                      (0, y + .15)), .01, .03)]
    z = c.wheelbase / 2 - c.frontArch - .06
    vents.append(Opening("vent", "side", ((z, .60), (z - .07, .34), (z - .12, .34), (z - .05, .60)), .010, .04))
    return vents


def bonnet_vents(c, wide=.16, at=.34, long=.12, bars=.05):
    z = c.nose - c.cowl + at
    return Opening("vent", "top", ((.20, z), (.20 + wide, z - .02), (.18 + wide, z + long), (.18, z + long + .02)),
                   .012, .03, bars=bars)


def kestrane(c, lamp=.083):
    """Round eyes and a small smile."""
    return [Opening("lamp", "front", front(c, (.68, .015)), lamp, .07),
            Opening("grille", "front", front(c, (0, -.225), (.36, -.225), (.31, -.145), (0, -.135)), .035, .10,
                    bars=.035),
            Opening("grille", "front", low(c, (0, .055), (.50, .055), (.56, .135), (0, .14)), .02, .12, bars=.045),
            Opening("grille", "front", low(c, (.66, .07), (.78, .09), (.77, .26), (.67, .23)), .025, .08),
            Opening("tail", "rear", rear(c, (.70, -.16)), .058, .04),
            Opening("tail", "rear", rear(c, (.54, -.16)), .036, .04),
            bonnet_vents(c)] + valance(c)


def ironwood(c, split=.05):
    """A wide, split grille between small square eyes."""
    return [Opening("lamp", "front", front(c, (.66, -.055), (.86, -.035), (.84, .025), (.66, .005)), .014, .06,
                    light="strip"),
            Opening("grille", "front", front(c, (split, -.15), (.55, -.14), (.58, -.015), (split, -.03)), .016, .11,
                    bars=.05),
            Opening("grille", "front", low(c, (0, .05), (.60, .05), (.54, .19), (0, .20)), .015, .12, bars=.04),
            Opening("grille", "front", low(c, (.70, .06), (.86, .10), (.84, .22), (.70, .19)), .015, .08),
            *[Opening("tail", "rear", rear(c, (x, -.20), (x + .035, -.20), (x + .035, -.09), (x, -.09)), .012, .03,
                      light="core") for x in (.56, .66, .76)],
            Opening("hole", "rear", rear(c, (0, -.21), (.46, -.21), (.46, -.08), (0, -.08)), .012, .02),
            bonnet_vents(c, .22, .42, .20, .045)] + valance(c)


def luccara(c, sweep=.05):
    """Narrow eyes that run up the wings, a low wide mouth."""
    return [Opening("lamp", "front", front(c, (.60, -.02), (.74, -.005), (.86, .07 + sweep), (.80, .07 + sweep),
                                           (.68, .035)), .010, .05, light="strip"),
            Opening("grille", "front", low(c, (0, .09), (.30, .09), (.42, .25), (0, .20)), .016, .12, bars=.032),
            Opening("grille", "front", low(c, (.48, .07), (.84, .11), (.78, .28), (.55, .25)), .016, .10, bars=.06),
            Opening("tail", "rear", rear(c, (.74, -.14)), .055, .05),
            Opening("tail", "rear", rear(c, (.57, -.14)), .055, .05),
            Opening("hole", "rear", rear(c, (0, -.22), (.40, -.22), (.45, -.10), (0, -.10)), .01, .03, bars=.04),
            bonnet_vents(c, .13, .20, .22, .07)] + valance(c)


def serac(c, claw=.11):
    """Claws of light, a slit for a mouth."""
    return [Opening("lamp", "front", front(c, (.70, -claw), (.745, -claw), (.80, .0), (.87, .06), (.80, .055),
                                           (.72, .0)), .010, .05, light="core"),
            Opening("grille", "front", front(c, (0, -.13), (.40, -.12), (.42, -.09), (0, -.09)), .010, .08),
            Opening("grille", "front", low(c, (0, .05), (.42, .05), (.36, .20), (0, .22)), .03, .12, bars=.05),
            Opening("grille", "front", low(c, (.60, .06), (.80, .10), (.78, .18), (.64, .17)), .02, .08),
            Opening("tail", "rear", rear(c, (.40, -.12), (.82, -.06), (.84, -.085), (.80, -.19), (.765, -.19),
                                         (.77, -.105), (.40, -.145)), .006, .03, light="core"),
            bonnet_vents(c, .10, .36, .10, .03)] + valance(c)


def eisenfeld(c, tall=.045):
    """Upright eyes, three plain mouths, one lamp across the tail."""
    return [Opening("lamp", "front", front(c, (.67, -tall), (.77, -tall + .01), (.775, tall), (.67, tall - .01)), .038,
                    .06),
            Opening("grille", "front", low(c, (0, .06), (.36, .06), (.38, .22), (0, .22)), .012, .12, bars=.03),
            Opening("grille", "front", low(c, (.46, .06), (.82, .09), (.80, .24), (.48, .22)), .012, .10, bars=.075),
            Opening("tail", "rear", rear(c, (0, -.125), (.84, -.125), (.85, -.085), (0, -.085)), .010, .03,
                    light="core"),
            Opening("grille", "rear", rear(c, (0, -.28), (.40, -.28), (.42, -.19), (0, -.19)), .010, .05, bars=.03),
            bonnet_vents(c, .20, .30, .08, .03)] + valance(c)


def solvik(c, tall=.20):
    """Square eyes beside an upright grille, tall lamps at the tail's corners."""
    return [Opening("lamp", "front", front(c, (.60, -.07), (.80, -.06), (.80, .025), (.60, .015)), .014, .06),
            Opening("grille", "front", front(c, (0, -.20), (.30, -.20), (.34, -.02), (0, -.02)), .014, .10, bars=.028),
            Opening("grille", "front", low(c, (0, .05), (.56, .05), (.60, .13), (0, .13)), .014, .12, bars=.04),
            Opening("grille", "front", low(c, (.70, .07), (.82, .09), (.81, .21), (.71, .19)), .014, .08),
            Opening("tail", "rear", rear(c, (.76, -.07 - tall), (.82, -.07 - tall), (.85, -.07), (.73, -.07),
                                         (.73, -.13), (.77, -.15)), .008, .03, light="core"),
            bonnet_vents(c, .10, .40, .12, .06)] + valance(c)


def hayakaze(c, slits=3):
    """Slanted blades for eyes, stacked slits at the corners, round lamps behind."""
    stack = [Opening("vent", "front", low(c, (.66, .07 + .065 * i), (.83, .10 + .065 * i), (.82, .125 + .065 * i),
                                          (.65, .10 + .065 * i)), .008, .06)
             for i in range(slits)]
    return [Opening("lamp", "front", front(c, (.55, -.055), (.72, -.02), (.87, .055), (.85, .075), (.68, .025),
                                           (.55, -.02)), .007, .04, light="core"),
            Opening("grille", "front", low(c, (0, .06), (.50, .06), (.40, .27), (0, .27)), .014, .12, bars=.05), *stack,
            Opening("tail", "rear", rear(c, (.76, -.13)), .044, .05),
            Opening("tail", "rear", rear(c, (.61, -.13)), .044, .05),
            Opening("hole", "rear", rear(c, (0, -.18), (.48, -.18), (.50, -.08), (0, -.08)), .008, .02),
            bonnet_vents(c, .16, .34, .16, .04)] + valance(c)


def side_intake(c, tall=.22, long=.26):
    """The scoop before the rear wheels of a mid-engined car."""
    z = -c.wheelbase / 2 + c.rearArch + .07
    return Opening("vent", "side", ((z, .50), (z + .02, .50 + tall), (z + long * .5, .50 + tall - .02),
                                    (z + long, .46)), .012, .07)


def car(category, face, face_options=None, extra=(), **changes):
    """A recipe: the measures of its category with changes of its own, then the face of its make."""
    def make():
        c = Measures(**{"rimColor": RIMS[face], **category, **changes})
        c.openings = face(c, **(face_options or {})) + [opening(c) for opening in extra]
        return c
    return make


# Each make's wheels.
RIMS = {kestrane: (.34, .35, .37), ironwood: (.10, .10, .11), luccara: (.30, .23, .10), serac: (.62, .63, .65),
        eisenfeld: (.045, .045, .05), solvik: (.40, .42, .44), hayakaze: (.26, .15, .06)}

CARS = {
    "Default": car(GT4, kestrane),
    # GT4
    "Solvik_Isbris": car(GT4, solvik, length=4.22, height=1.27, cowl=1.36, header=1.92, roofEnd=2.92, deck=3.62,
                         roofEndHeight=1.20, roofHalf=.54, crown=.02, hoodHeight=.845, rails=True, noseBow=.1,
                         noseSharpness=2, rimStyle="plain", spokes=8, shoulder=.08, noseHeight=.69, cowlHeight=.925,
                         belt=.895, noseTaper=.07, frontCrest=.83, rearCrest=.91, edgeSharpness=2, roofSharpness=1,
                         cornerSharpness=1),
    "Ironwood_Tumbleweed": car(GT4, ironwood, length=4.56, width=1.92, frontAxle=.82, wheelbase=2.68, cowl=1.66,
                               header=2.26, roofEnd=2.90, deck=3.70, bulge=.03, noseHeight=.68, hoodHeight=.82,
                               cowlHeight=.92, belt=.89, rearCrest=.93, deckHeight=.95, tailHeight=.93, noseBow=.09,
                               noseSharpness=2, ducktail=.03, rimStyle="plain", spokes=5, tailBow=.10, exhaust="side",
                               noseTaper=.07, edgeSharpness=2, cornerSharpness=1),
    "Serac_Neve": car(GT4, serac, length=4.40, height=1.19, noseHeight=.54, hoodHeight=.76, roofEnd=2.86, deck=3.95,
                      backBulge=.05, rearCover=.40, tailTaper=.20, noseBow=.32, ridge=0, rimStyle="turbine", spokes=9,
                      deckShare=.8, doorInset=.04),
    "Eisenfeld_Bolzen": car(GT4, eisenfeld, length=4.34, height=1.26, roofEnd=3.00, deck=3.62, roofEndHeight=1.19,
                            roofHalf=.54, crown=.02, frontFlare=.05, rearFlare=.055, flareReach=.09, noseBow=.1,
                            tailBow=.10, noseSharpness=2, edgeSharpness=2, rimStyle="fork", spokes=6, noseHeight=.66,
                            hoodHeight=.82, noseTaper=.07, frontCrest=.83, deckHeight=.96, tailHeight=.94,
                            roofSharpness=1, cornerSharpness=1),
    "Kestrane_Wren": car(GT4, kestrane),
    "Hayakaze_Komorebi": car(GT4, hayakaze, length=4.26, noseHeight=.5, hoodHeight=.75, deck=3.85, roofEnd=2.84,
                             backBulge=.05, ducktail=.06, wingRise=-.08, rimStyle="fork", spokes=7,
                             nutColor=(.05, .1, .5)),
    "Luccara_Favilla": car({**GT4, **MID_ENGINE}, luccara, extra=(side_intake,), length=4.38, height=1.17, deck=3.66,
                           wheelbase=2.55, noseHeight=.46, hoodHeight=.745, rearCrest=.93, rimStyle="plain", spokes=5,
                           nutColor=(.7, .5, .05), tailHeight=.91, doorInset=.075, ridge=.02, edgeSharpness=1),
    "Hayakaze_Tsubame": car(GT4, hayakaze, dict(slits=2), length=4.12, height=1.28, cowl=1.30, header=1.86,
                            roofEnd=3.30, deck=3.86, roofEndHeight=1.22, backBulge=.04, deckHeight=.97, tailHeight=.93,
                            roofHalf=.55, rearCrest=.92, wingRise=.02, tailBow=.12, rimStyle="twin", spokes=6,
                            sideWindowEnd=9.6, pillars=(8.4,)),
    # GT3
    "Kestrane_Lapwing": car(GT3, kestrane, dict(lamp=.075), length=4.64, cowl=1.78, header=2.36, roofEnd=3.02,
                            deck=3.84, frontAxle=.84, wheelbase=2.76, roofHalf=.49, ridge=.02),
    "Ironwood_Sawtooth": car(GT3, ironwood, dict(split=.04), length=4.66, bulge=.035, noseHeight=.68, hoodHeight=.82,
                             cowlHeight=.91, belt=.885, rearCrest=.93, noseBow=.09, noseSharpness=2, splitter=.14,
                             rimStyle="plain", spokes=5, tailBow=.08, edgeSharpness=2, noseTaper=.08,
                             cornerSharpness=1),
    "Solvik_Skare": car(GT3, solvik, dict(tall=.24), length=4.62, height=1.25, roofEnd=3.62, deck=4.28,
                        roofEndHeight=1.19, deckHeight=1.0, tailHeight=.95, backBulge=.04, roofHalf=.55, crown=.02,
                        noseBow=.11, tailBow=.10, sideWindowEnd=9.7, pillars=(8.0, 9.0), wingRise=-.02,
                        rimStyle="plain", spokes=10, rearCrest=.92, noseHeight=.65, noseTaper=.09, edgeSharpness=2,
                        roofSharpness=1, cornerSharpness=1),
    "Hayakaze_Hanabi": car(GT3, hayakaze, frontFlare=.06, rearFlare=.07, flareReach=.10, doorInset=.11, wingRise=.05,
                           noseHeight=.56, tailHeight=.92, ducktail=.04, rimColor=(.55, .38, .08)),
    "Serac_Moraine": car(GT3, serac, length=4.78, deck=4.15, roofEnd=2.90, roofHalf=.45, crown=.07, backBulge=.05,
                         deckShare=.75, noseHeight=.53, noseBow=.32, ridge=0, rimStyle="turbine", spokes=10),
    "Eisenfeld_Amboss": car(GT3, eisenfeld, length=4.60, frontAxle=.92, wheelbase=2.50, cowl=1.36, header=2.02,
                            roofEnd=2.72, deck=4.05, backBulge=.07, hoodHeight=.76, cowlHeight=.87, frontCrest=.82,
                            tailHeight=.88, rearCrest=.92, channel=.8, ridge=0, rimStyle="twin", spokes=5,
                            noseHeight=.57, wingAt=.02),
    "Luccara_Braciera": car({**GT3, **MID_ENGINE}, luccara, dict(sweep=.07),
                            extra=(lambda c: side_intake(c, .28, .36),), height=1.14, noseHeight=.45, hoodHeight=.745,
                            rearCrest=.94, tailHeight=.92, rearFlare=.06, ridge=.02, edgeSharpness=1),
    "Kestrane_Kingfisher": car(GT3, kestrane, dict(lamp=.068), length=4.74, height=1.15, cowl=1.60, header=2.20,
                               roofEnd=2.90, deck=4.20, roofHalf=.45, crown=.07, backBulge=.055, noseHeight=.50,
                               hoodHeight=.755, noseBow=.40, noseTaper=.19, tailTaper=.20, fins=(0,), finHeight=.20,
                               deckShare=.75, ridge=0, rimStyle="turbine", spokes=11, rimColor=(.62, .27, .06)),
    # GT2
    "Ironwood_Thunderhead": car(GT2, ironwood, length=4.76, cowl=1.92, header=2.48, roofEnd=3.10, deck=3.86,
                                frontAxle=.84, wheelbase=2.86, bulge=.05, noseHeight=.66, hoodHeight=.85,
                                cowlHeight=.93, belt=.90, rearCrest=.95, deckHeight=.97, tailHeight=.96, noseBow=.08,
                                noseSharpness=2, tailBow=.05, exhaust="side", rimStyle="plain", spokes=6, height=1.20,
                                noseTaper=.07, edgeSharpness=2, cornerSharpness=2, roofSharpness=1),
    "Solvik_Gryning": car(GT2, solvik, dict(tall=.16), scallop=.02, doorInset=.05, shoulder=.12, edgeSharpness=2,
                          noseBow=.15, rimStyle="turbine", spokes=14, ridge=.0, roofEnd=3.10, roofEndHeight=1.13,
                          noseHeight=.62, roofSharpness=1),
    "Hayakaze_Kogarashi": car(GT2, hayakaze, dict(slits=4), edgeSharpness=2, noseSharpness=2, tailSharpness=3,
                              noseHeight=.57, ridge=.025, ridgeAt=.40, noseBow=.14, rimStyle="fork", spokes=5,
                              scallop=.06, cornerSharpness=2, roofSharpness=2),
    "Kestrane_Peregrine": car(GT2, kestrane, dict(lamp=.07), length=4.74, roofHalf=.46, crown=.065, deck=4.15,
                              roofEnd=2.92, backBulge=.055, tailTaper=.22, tailBow=.28, fins=(0,), finHeight=.18,
                              noseBow=.32, deckShare=.7),
    "Serac_Aiguille": car(GT2, serac, dict(claw=.14), length=4.80, noseHeight=.48, noseBow=.42, noseTaper=.22,
                          roofHalf=.43, beltHalf=.68, crown=.07, hoodHeight=.74, fins=(-.52, .52), finHeight=.14,
                          deck=4.1, backBulge=.05, deckShare=.8, rimStyle="turbine", spokes=10),
    "Luccara_Vampa": car({**GT2, **MID_ENGINE}, luccara, extra=(lambda c: side_intake(c, .26, .34),), height=1.12,
                         scoop=True, roofEnd=2.46, deck=3.50, noseHeight=.45, hoodHeight=.745, rearCrest=.95,
                         tailHeight=.93, deckHeight=.95, rimStyle="plain", spokes=5, rimColor=(.5, .36, .07), ridge=.02,
                         edgeSharpness=1),
    # GTE
    "Eisenfeld_Wucht": car(GTE, eisenfeld, dict(tall=.05), frontAxle=.94, wheelbase=2.54, cowl=1.38, header=2.04,
                           roofEnd=2.74, deck=4.15, backBulge=.07, length=4.64, diffuser=.24, channel=.85, ridge=0,
                           frontCrest=.82, rearCrest=.92, tailHeight=.86, rimStyle="twin", spokes=5),
    "Solvik_Midvinter": car(GTE, solvik, dict(tall=.18), length=4.84, wheelbase=2.92, cowl=1.60, header=2.26,
                            roofEnd=3.20, deck=4.12, edgeSharpness=2, noseBow=.12, rimStyle="plain", spokes=10,
                            noseHeight=.61, roofSharpness=1, cornerSharpness=1),
    "Ironwood_Stormbreak": car(GTE, ironwood, length=4.72, bulge=.04, height=1.15, cowl=1.70, header=2.30,
                               noseHeight=.63, hoodHeight=.80, cowlHeight=.885, tailBow=.04, tailHeight=.92,
                               deckHeight=.93, rearCrest=.92, noseBow=.09, noseSharpness=2, rimStyle="plain", spokes=5,
                               noseTaper=.09, edgeSharpness=2, cornerSharpness=1),
    "Hayakaze_Shiranui": car({**GTE, **MID_ENGINE}, hayakaze, extra=(lambda c: side_intake(c, .30, .40),), deck=3.95,
                             doorInset=.14, rearFlare=.07, noseHeight=.50, hoodHeight=.745, height=1.12,
                             rimStyle="fork", spokes=6, fins=(-.50, .50), finHeight=.08),
    "Kestrane_Gyrfalcon": car(GTE, kestrane, dict(lamp=.065), length=4.92, planes=3, deck=4.30, backBulge=.05,
                              tailTaper=.20, noseBow=.34, roofHalf=.47, crown=.06, noseHeight=.53, deckShare=.8),
    "Luccara_Fiammata": car({**GTE, **MID_ENGINE}, luccara, dict(sweep=.04),
                            extra=(lambda c: side_intake(c, .30, .42),), height=1.10, noseHeight=.43, hoodHeight=.73,
                            cowlHeight=.84, belt=.83, rearCrest=.95, rearFlare=.08, tailHeight=.90, noseBow=.20,
                            deck=3.92, ridge=.02, edgeSharpness=1),
    "Serac_Verglas": car({**GTE, **MID_ENGINE}, serac, dict(claw=.10), extra=(lambda c: side_intake(c, .26, .40),),
                         length=4.86, height=1.10, noseHeight=.45, noseBow=.40, noseTaper=.19, hoodHeight=.73,
                         roofHalf=.45, beltHalf=.70, crown=.065, deck=4.15, backBulge=.05, rearCover=.25, ridge=0,
                         fins=(-.54, .54), finHeight=.16, deckShare=.8, rimStyle="turbine", spokes=12,
                         rimColor=(.20, .14, .55)),
    # HYP
    "Serac_Couloir": car(HYP, serac, dict(claw=.05), rearCover=.30, finHeight=.24),
    "Solvik_Norrsken": car(HYP, solvik, dict(tall=.10), scallop=.02, channel=.30, noseBow=.26, finHeight=.18),
    "Eisenfeld_Donnerkeil": car(HYP, eisenfeld, dict(tall=.03), noseHeight=.47, noseBow=.22, frontCrest=.83,
                                rearCrest=.85, noseSharpness=2, finHeight=.22, edgeSharpness=1, cornerSharpness=1),
    "Hayakaze_Raijin": car(HYP, hayakaze, dict(slits=1), noseHeight=.36, noseBow=.46, noseTaper=.20, finHeight=.20),
    "Kestrane_Albatross": car(HYP, kestrane, dict(lamp=.05), wing=False, fins=(-.78, .78), finHeight=.16, tailWings=.12,
                              ducktail=.05, length=5.0),
    "Luccara_Inferna": car(HYP, luccara, wingRise=.02, rearCrest=.84, finHeight=.26, noseHeight=.38),
}
