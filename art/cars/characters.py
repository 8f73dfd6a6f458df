"""The cars' characters: categories give the stance, makes the faces and tails, each car the rest."""
from measures import Measures, Opening

GT4 = dict()
GT3 = dict(length=4.58, width=1.99, height=1.185, front_axle=.86, wheelbase=2.68, cowl=1.52, header=2.18, roof_end=2.98,
           deck=3.85, nose_height=.59, hood_height=.785, cowl_height=.89, roof_end_height=1.12, deck_height=.92,
           tail_height=.90, belt=.865, front_crest=.81, rear_crest=.91, roof_half=.52, belt_half=.76, nose_taper=.15,
           door_inset=.085, tyre_radius=.345, tyre_width=.31, front_arch=.393, rear_arch=.40, front_flare=.035,
           rear_flare=.045, splitter=.10, planes=2, wing_mount="swan", wing_span=1.76, wing_chord=.30, wing_rise=-.01,
           wing_at=.0, diffuser=.08, tail_clearance=.33, rim_style="twin", spokes=7)
GT2 = {**GT3, **dict(length=4.62, width=2.01, height=1.17, front_flare=.045, rear_flare=.055, wing_span=1.84,
                     wing_rise=.03, splitter=.11, scallop=.05)}
GTE = {**GT3, **dict(length=4.68, width=2.04, height=1.145, front_axle=.88, wheelbase=2.72, hood_height=.765,
                     cowl_height=.865, roof_end_height=1.08, belt=.845, deck_height=.89, tail_height=.87,
                     rear_crest=.89, front_crest=.80, door_inset=.10, front_flare=.05, rear_flare=.06, splitter=.12,
                     diffuser=.16, wing_at=-.12, wing_span=1.90, wing_rise=-.03, scallop=.055, nose_height=.565)}
HYP = dict(length=4.92, width=2.0, height=1.05, front_axle=.98, wheelbase=3.05, cowl=1.62, header=2.28, roof_end=3.05,
           deck=4.35, nose_height=.42, hood_height=.60, cowl_height=.735, roof_end_height=.985, deck_height=.70,
           tail_height=.66, back_bulge=.03, belt=.72, front_crest=.845, rear_crest=.84, crest_at=.36, tail_wings=.06,
           channel=.12, rear_channel=.25, valley=.03, shoulder=.09, roof_half=.34, belt_half=.50, crown=.06,
           deck_share=.55, nose_taper=.16, tail_taper=.06, nose_bow=.34, tail_bow=.06, door_inset=.05,
           nose_clearance=.10, sill=.11, tail_clearance=.34, tyre_radius=.35, tyre_width=.33, front_arch=.385,
           rear_arch=.39, front_flare=.01, rear_flare=.01, ridge=0, splitter=.06, planes=0, wing_mount="swan",
           wing_span=1.86, wing_chord=.30, wing_rise=-.06, wing_at=-.05, diffuser=.10, fins=(0,), side_window_end=9.0,
           pillars=(), rear_window=False, rim_style="turbine", spokes=12, exhaust="none", screen_bow=1.4, scallop=.06)
MID_ENGINE = dict(cowl=1.30, header=1.93, roof_end=2.62, deck=3.80, hood_height=.77, cowl_height=.865, back_bulge=.045,
                  roof_half=.50)


def front(c, *places):
    """Places on the nose: shares of half the width, and heights above the bonnet's edge."""
    return tuple((x * c.width / 2, c.nose_height + y) for x, y in places)


def low(c, *places):
    """Places on the nose by their height above its lower edge."""
    return tuple((x * c.width / 2, c.nose_clearance + y) for x, y in places)


def rear(c, *places):
    """Places on the tail by their height above its upper edge."""
    return tuple((x * c.width / 2, c.tail_crest + y) for x, y in places)


def valance(c):
    """The black part around the diffuser, and the vents that all racing cars have."""
    y, half = c.tail_clearance, c.width / 2
    vents = [Opening("hole", "rear", ((0, y - .02), (half * .97, y - .02), (half * .97, y + .09), (half * .62, y + .15),
                                      (0, y + .15)), .01, .03)]
    z = c.wheelbase / 2 - c.front_arch - .06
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
    z = -c.wheelbase / 2 + c.rear_arch + .07
    return Opening("vent", "side", ((z, .50), (z + .02, .50 + tall), (z + long * .5, .50 + tall - .02),
                                    (z + long, .46)), .012, .07)


def car(category, face, face_options=None, extra=(), **changes):
    """A recipe: the measures of its category with changes of its own, then the face of its make."""
    def make():
        c = Measures(**{"rim_color": RIMS[face], **category, **changes})
        c.openings = face(c, **(face_options or {})) + [opening(c) for opening in extra]
        return c
    return make


# Each make's wheels.
RIMS = {kestrane: (.34, .35, .37), ironwood: (.10, .10, .11), luccara: (.30, .23, .10), serac: (.62, .63, .65),
        eisenfeld: (.045, .045, .05), solvik: (.40, .42, .44), hayakaze: (.26, .15, .06)}

CARS = {
    "Default": car(GT4, kestrane),
    # GT4
    "Solvik_Isbris": car(GT4, solvik, length=4.22, height=1.27, cowl=1.36, header=1.92, roof_end=2.92, deck=3.62,
                         roof_end_height=1.20, roof_half=.54, crown=.02, hood_height=.845, rails=True, nose_bow=.1,
                         nose_sharpness=2, rim_style="plain", spokes=8, shoulder=.08, nose_height=.69, cowl_height=.925,
                         belt=.895, nose_taper=.07, front_crest=.83, rear_crest=.91, edge_sharpness=2, roof_sharpness=1,
                         corner_sharpness=1),
    "Ironwood_Tumbleweed": car(GT4, ironwood, length=4.56, width=1.92, front_axle=.82, wheelbase=2.68, cowl=1.66,
                               header=2.26, roof_end=2.90, deck=3.70, bulge=.03, nose_height=.68, hood_height=.82,
                               cowl_height=.92, belt=.89, rear_crest=.93, deck_height=.95, tail_height=.93,
                               nose_bow=.09, nose_sharpness=2, ducktail=.03, rim_style="plain", spokes=5, tail_bow=.10,
                               exhaust="side", nose_taper=.07, edge_sharpness=2, corner_sharpness=1),
    "Serac_Neve": car(GT4, serac, length=4.40, height=1.19, nose_height=.54, hood_height=.76, roof_end=2.86, deck=3.95,
                      back_bulge=.05, rear_cover=.40, tail_taper=.20, nose_bow=.32, ridge=0, rim_style="turbine",
                      spokes=9, deck_share=.8, door_inset=.04),
    "Eisenfeld_Bolzen": car(GT4, eisenfeld, length=4.34, height=1.26, roof_end=3.00, deck=3.62, roof_end_height=1.19,
                            roof_half=.54, crown=.02, front_flare=.05, rear_flare=.055, flare_reach=.09, nose_bow=.1,
                            tail_bow=.10, nose_sharpness=2, edge_sharpness=2, rim_style="fork", spokes=6,
                            nose_height=.66, hood_height=.82, nose_taper=.07, front_crest=.83, deck_height=.96,
                            tail_height=.94, roof_sharpness=1, corner_sharpness=1),
    "Kestrane_Wren": car(GT4, kestrane),
    "Hayakaze_Komorebi": car(GT4, hayakaze, length=4.26, nose_height=.5, hood_height=.75, deck=3.85, roof_end=2.84,
                             back_bulge=.05, ducktail=.06, wing_rise=-.08, rim_style="fork", spokes=7,
                             nut_color=(.05, .1, .5)),
    "Luccara_Favilla": car({**GT4, **MID_ENGINE}, luccara, extra=(side_intake,), length=4.38, height=1.17, deck=3.66,
                           wheelbase=2.55, nose_height=.46, hood_height=.745, rear_crest=.93, rim_style="plain",
                           spokes=5, nut_color=(.7, .5, .05), tail_height=.91, door_inset=.075, ridge=.02,
                           edge_sharpness=1),
    "Hayakaze_Tsubame": car(GT4, hayakaze, dict(slits=2), length=4.12, height=1.28, cowl=1.30, header=1.86,
                            roof_end=3.30, deck=3.86, roof_end_height=1.22, back_bulge=.04, deck_height=.97,
                            tail_height=.93, roof_half=.55, rear_crest=.92, wing_rise=.02, tail_bow=.12,
                            rim_style="twin", spokes=6, side_window_end=9.6, pillars=(8.4,)),
    # GT3
    "Kestrane_Lapwing": car(GT3, kestrane, dict(lamp=.075), length=4.64, cowl=1.78, header=2.36, roof_end=3.02,
                            deck=3.84, front_axle=.84, wheelbase=2.76, roof_half=.49, ridge=.02),
    "Ironwood_Sawtooth": car(GT3, ironwood, dict(split=.04), length=4.66, bulge=.035, nose_height=.68, hood_height=.82,
                             cowl_height=.91, belt=.885, rear_crest=.93, nose_bow=.09, nose_sharpness=2, splitter=.14,
                             rim_style="plain", spokes=5, tail_bow=.08, edge_sharpness=2, nose_taper=.08,
                             corner_sharpness=1),
    "Solvik_Skare": car(GT3, solvik, dict(tall=.24), length=4.62, height=1.25, roof_end=3.62, deck=4.28,
                        roof_end_height=1.19, deck_height=1.0, tail_height=.95, back_bulge=.04, roof_half=.55,
                        crown=.02, nose_bow=.11, tail_bow=.10, side_window_end=9.7, pillars=(8.0, 9.0), wing_rise=-.02,
                        rim_style="plain", spokes=10, rear_crest=.92, nose_height=.65, nose_taper=.09, edge_sharpness=2,
                        roof_sharpness=1, corner_sharpness=1),
    "Hayakaze_Hanabi": car(GT3, hayakaze, front_flare=.06, rear_flare=.07, flare_reach=.10, door_inset=.11,
                           wing_rise=.05, nose_height=.56, tail_height=.92, ducktail=.04, rim_color=(.55, .38, .08)),
    "Serac_Moraine": car(GT3, serac, length=4.78, deck=4.15, roof_end=2.90, roof_half=.45, crown=.07, back_bulge=.05,
                         deck_share=.75, nose_height=.53, nose_bow=.32, ridge=0, rim_style="turbine", spokes=10),
    "Eisenfeld_Amboss": car(GT3, eisenfeld, length=4.60, front_axle=.92, wheelbase=2.50, cowl=1.36, header=2.02,
                            roof_end=2.72, deck=4.05, back_bulge=.07, hood_height=.76, cowl_height=.87, front_crest=.82,
                            tail_height=.88, rear_crest=.92, channel=.8, ridge=0, rim_style="twin", spokes=5,
                            nose_height=.57, wing_at=.02),
    "Luccara_Braciera": car({**GT3, **MID_ENGINE}, luccara, dict(sweep=.07),
                            extra=(lambda c: side_intake(c, .28, .36),), height=1.14, nose_height=.45, hood_height=.745,
                            rear_crest=.94, tail_height=.92, rear_flare=.06, ridge=.02, edge_sharpness=1),
    "Kestrane_Kingfisher": car(GT3, kestrane, dict(lamp=.068), length=4.74, height=1.15, cowl=1.60, header=2.20,
                               roof_end=2.90, deck=4.20, roof_half=.45, crown=.07, back_bulge=.055, nose_height=.50,
                               hood_height=.755, nose_bow=.40, nose_taper=.19, tail_taper=.20, fins=(0,),
                               fin_height=.20, deck_share=.75, ridge=0, rim_style="turbine", spokes=11,
                               rim_color=(.62, .27, .06)),
    # GT2
    "Ironwood_Thunderhead": car(GT2, ironwood, length=4.76, cowl=1.92, header=2.48, roof_end=3.10, deck=3.86,
                                front_axle=.84, wheelbase=2.86, bulge=.05, nose_height=.66, hood_height=.85,
                                cowl_height=.93, belt=.90, rear_crest=.95, deck_height=.97, tail_height=.96,
                                nose_bow=.08, nose_sharpness=2, tail_bow=.05, exhaust="side", rim_style="plain",
                                spokes=6, height=1.20, nose_taper=.07, edge_sharpness=2, corner_sharpness=2,
                                roof_sharpness=1),
    "Solvik_Gryning": car(GT2, solvik, dict(tall=.16), scallop=.02, door_inset=.05, shoulder=.12, edge_sharpness=2,
                          nose_bow=.15, rim_style="turbine", spokes=14, ridge=.0, roof_end=3.10, roof_end_height=1.13,
                          nose_height=.62, roof_sharpness=1),
    "Hayakaze_Kogarashi": car(GT2, hayakaze, dict(slits=4), edge_sharpness=2, nose_sharpness=2, tail_sharpness=3,
                              nose_height=.57, ridge=.025, ridge_at=.40, nose_bow=.14, rim_style="fork", spokes=5,
                              scallop=.06, corner_sharpness=2, roof_sharpness=2),
    "Kestrane_Peregrine": car(GT2, kestrane, dict(lamp=.07), length=4.74, roof_half=.46, crown=.065, deck=4.15,
                              roof_end=2.92, back_bulge=.055, tail_taper=.22, tail_bow=.28, fins=(0,), fin_height=.18,
                              nose_bow=.32, deck_share=.7),
    "Serac_Aiguille": car(GT2, serac, dict(claw=.14), length=4.80, nose_height=.48, nose_bow=.42, nose_taper=.22,
                          roof_half=.43, belt_half=.68, crown=.07, hood_height=.74, fins=(-.52, .52), fin_height=.14,
                          deck=4.1, back_bulge=.05, deck_share=.8, rim_style="turbine", spokes=10),
    "Luccara_Vampa": car({**GT2, **MID_ENGINE}, luccara, extra=(lambda c: side_intake(c, .26, .34),), height=1.12,
                         scoop=True, roof_end=2.46, deck=3.50, nose_height=.45, hood_height=.745, rear_crest=.95,
                         tail_height=.93, deck_height=.95, rim_style="plain", spokes=5, rim_color=(.5, .36, .07),
                         ridge=.02, edge_sharpness=1),
    # GTE
    "Eisenfeld_Wucht": car(GTE, eisenfeld, dict(tall=.05), front_axle=.94, wheelbase=2.54, cowl=1.38, header=2.04,
                           roof_end=2.74, deck=4.15, back_bulge=.07, length=4.64, diffuser=.24, channel=.85, ridge=0,
                           front_crest=.82, rear_crest=.92, tail_height=.86, rim_style="twin", spokes=5),
    "Solvik_Midvinter": car(GTE, solvik, dict(tall=.18), length=4.84, wheelbase=2.92, cowl=1.60, header=2.26,
                            roof_end=3.20, deck=4.12, edge_sharpness=2, nose_bow=.12, rim_style="plain", spokes=10,
                            nose_height=.61, roof_sharpness=1, corner_sharpness=1),
    "Ironwood_Stormbreak": car(GTE, ironwood, length=4.72, bulge=.04, height=1.15, cowl=1.70, header=2.30,
                               nose_height=.63, hood_height=.80, cowl_height=.885, tail_bow=.04, tail_height=.92,
                               deck_height=.93, rear_crest=.92, nose_bow=.09, nose_sharpness=2, rim_style="plain",
                               spokes=5, nose_taper=.09, edge_sharpness=2, corner_sharpness=1),
    "Hayakaze_Shiranui": car({**GTE, **MID_ENGINE}, hayakaze, extra=(lambda c: side_intake(c, .30, .40),), deck=3.95,
                             door_inset=.14, rear_flare=.07, nose_height=.50, hood_height=.745, height=1.12,
                             rim_style="fork", spokes=6, fins=(-.50, .50), fin_height=.08),
    "Kestrane_Gyrfalcon": car(GTE, kestrane, dict(lamp=.065), length=4.92, planes=3, deck=4.30, back_bulge=.05,
                              tail_taper=.20, nose_bow=.34, roof_half=.47, crown=.06, nose_height=.53, deck_share=.8),
    "Luccara_Fiammata": car({**GTE, **MID_ENGINE}, luccara, dict(sweep=.04),
                            extra=(lambda c: side_intake(c, .30, .42),), height=1.10, nose_height=.43, hood_height=.73,
                            cowl_height=.84, belt=.83, rear_crest=.95, rear_flare=.08, tail_height=.90, nose_bow=.20,
                            deck=3.92, ridge=.02, edge_sharpness=1),
    "Serac_Verglas": car({**GTE, **MID_ENGINE}, serac, dict(claw=.10), extra=(lambda c: side_intake(c, .26, .40),),
                         length=4.86, height=1.10, nose_height=.45, nose_bow=.40, nose_taper=.19, hood_height=.73,
                         roof_half=.45, belt_half=.70, crown=.065, deck=4.15, back_bulge=.05, rear_cover=.25, ridge=0,
                         fins=(-.54, .54), fin_height=.16, deck_share=.8, rim_style="turbine", spokes=12,
                         rim_color=(.20, .14, .55)),
    # HYP
    "Serac_Couloir": car(HYP, serac, dict(claw=.05), rear_cover=.30, fin_height=.24),
    "Solvik_Norrsken": car(HYP, solvik, dict(tall=.10), scallop=.02, channel=.30, nose_bow=.26, fin_height=.18),
    "Eisenfeld_Donnerkeil": car(HYP, eisenfeld, dict(tall=.03), nose_height=.47, nose_bow=.22, front_crest=.83,
                                rear_crest=.85, nose_sharpness=2, fin_height=.22, edge_sharpness=1, corner_sharpness=1),
    "Hayakaze_Raijin": car(HYP, hayakaze, dict(slits=1), nose_height=.36, nose_bow=.46, nose_taper=.20, fin_height=.20),
    "Kestrane_Albatross": car(HYP, kestrane, dict(lamp=.05), wing=False, fins=(-.78, .78), fin_height=.16,
                              tail_wings=.12, ducktail=.05, length=5.0),
    "Luccara_Inferna": car(HYP, luccara, wing_rise=.02, rear_crest=.84, fin_height=.26, nose_height=.38),
}
