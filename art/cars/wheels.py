"""Wheels: tyre, rim, brake disc and centre nut, turning about x, their outside towards the car's left."""
import numpy as np

from kit import grid, join, lathe, loft

RUBBER, TREAD = (.012, .012, .013), (.022, .022, .023)
DARK_METAL, DISC = (.05, .05, .055), (.30, .29, .28)


def wheel(c, radius, width, segments=40):
    rim, half = radius * c.rim_share, width / 2
    tyre = lathe([(-half * .90, rim), (-half, rim + (radius - rim) * .45), (-half * .93, radius - .022),
                  (-half * .78, radius - .004), (half * .78, radius - .004), (half * .93, radius - .022),
                  (half, rim + (radius - rim) * .45), (half * .90, rim)],
                 segments, np.array([RUBBER, RUBBER, RUBBER, TREAD, TREAD, RUBBER, RUBBER, RUBBER]), angle=50)
    lip = lathe([(half * .90, rim + .004), (half * .93, rim - .006), (half * .80, rim - .018),
                 (-half * .5, rim - .035)],
                segments, np.array([c.rim_color, c.rim_color, c.rim_color, DARK_METAL]), angle=50)
    pieces = [tyre, lip, marks(c, rim, radius, half), spokes(c, rim, half), nut(c, half)]
    disc = radius * .56
    pieces.append(lathe([(half * .02, disc), (half * .14, disc), (half * .14, disc * .55)], 28,
                        np.array([DISC, DISC, DISC])))
    pieces.append(lathe([(half * .14, disc * .56), (half * .30, disc * .40), (half * .30, .0)], 16, DARK_METAL))
    # Nothing shows between the disc and the rim.
    pieces.append(lathe([(-half * .2, rim - .02), (-half * .2, 0)], 20, RUBBER))
    return join(pieces)


def marks(c, rim, radius, half):
    """The tyre maker's two painted arcs."""
    low, high = rim + (radius - rim) * .50, rim + (radius - rim) * .72
    return join([lathe([(half * 1.008, low), (half * .985, high)][::-1], 7, c.tyre_mark, start=start, sweep=62)
                 for start in (59, 239)])


def nut(c, half):
    return lathe([(half * .42, .052), (half * .74, .044), (half * .78, .030), (half * .78, .0)], 10, np.array(
        [c.rim_color, c.nut_color, c.nut_color, DARK_METAL]))


def spoke(rim, half, angle_in, angle_out, wide_in, wide_out, color, dish):
    """One bar from the hub to the rim: a ridge outside, open behind."""
    sections = []
    for share in (0, .35, .72, 1):
        reach = .040 + (rim - .016 - .040) * share
        a = np.radians(angle_in + (angle_out - angle_in) * share)
        wide = wide_in + (wide_out - wide_in) * share
        front = half * (.60 + (.84 - .60) * share ** 1.5 - dish * np.sin(np.pi * share))
        back = front - .030 + .006 * share
        out, across = np.array([0, np.sin(a), np.cos(a)]), np.array([0, np.cos(a), -np.sin(a)])
        sections.append([out * reach + across * side * wide * widen + np.array([x, 0, 0])
                         for side, widen, x in ((-1, .5, back), (-1, .36, front), (1, .36, front), (1, .5, back))])
    return grid(sections[::-1], color, angle=30)


def spokes(c, rim, half):
    pieces = []
    step = 360 / c.spokes
    for index in range(c.spokes):
        a = index * step
        if c.rim_style == "twin":
            for side in (-1, 1):
                pieces.append(spoke(rim, half, a + side * step * .13, a + side * step * .20, .026, .020, c.rim_color,
                                    .10))
        elif c.rim_style == "fork":
            for side in (-1, 1):
                pieces.append(spoke(rim, half, a + side * step * .04, a + side * step * .27, .022, .019, c.rim_color,
                                    .14))
        elif c.rim_style == "turbine":
            pieces.append(spoke(rim, half, a, a + step * .9, .030, .022, c.rim_color, .06))
        else:
            pieces.append(spoke(rim, half, a, a, .046, .030, c.rim_color, .10))
    return join(pieces)


def caliper(c, radius, half):
    """The brake's clamp, which stays with the car."""
    disc = radius * .56
    sections = []
    for a in np.radians(np.linspace(150, 215, 5)):
        out = np.array([0, np.sin(a), np.cos(a)])
        sections.append([out * r + np.array([x, 0, 0])
                         for x, r in ((-half * .06, disc * 1.06), (half * .28, disc * 1.06), (half * .28, disc * .66),
                                      (-half * .06, disc * .66))])
    return loft(sections, c.caliper_color)


def plain_wheel(c, radius, width):
    """For the second level of detail."""
    rim, half = radius * c.rim_share, width / 2
    return lathe([(-half, rim * .6), (-half, radius - .01), (half, radius - .01), (half * .98, rim),
                  (half * .7, rim * .9), (half * .6, 0)],
                 12, np.array([RUBBER] * 4 + [np.array(c.rim_color) * .55] * 2),
                 angle=45)
