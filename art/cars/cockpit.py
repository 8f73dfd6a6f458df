"""What shows through the windows: lining, cage, seat, wheel and driver."""
import numpy as np

from kit import TRIM, Piece, ball, both, grid, plate, tube
from skin import SKIN, thinned

LINING, CAGE = (.008, .008, .009), (.16, .17, .18)


def lining(c, skin):
    """The skin's inner side around the windows, and a floor just below them."""
    top = skin.surface
    place = top.uv[top.faces].mean(axis=1)
    around = (top.region == SKIN) & (place[:, 0] > 5.1) & (place[:, 0] < 11.2) & (place[:, 1] < 3.1)
    surface = top.part(around)[0]
    points, faces = thinned(surface, 150)
    normals = skin.shading(points)
    inside = Piece(points - normals * .02, faces[:, ::-1], -normals, LINING)
    front, back = c.nose - c.cowl - .16, c.nose - c.deck + .1
    z = np.linspace(front, back, 5)
    wide = c.belt_half - .02
    deck = grid(np.stack([np.stack([np.full(5, wide), np.full(5, c.belt - .10), z], 1),
                          np.stack([np.full(5, -wide), np.full(5, c.belt - .10), z], 1)], 1), LINING)
    flipped = Piece(deck.points, deck.faces[:, ::-1], -deck.normals, deck.colors)
    return [both(inside), flipped]


def driver(c):
    """On the left, looking ahead."""
    x, y, z = min(.33, c.roof_half - .17), c.height - .21, c.nose - c.header - .42
    helmet = ball((x, y, z), (.125, .135, .15), (.55, .56, .58), 8, 12)
    visor = ball((x, y + .005, z + .016), (.118, .062, .142), (.01, .01, .012), 6, 12)
    body_ = ball((x, y - .30, z - .02), (.23, .20, .15), (.10, .11, .13), 6, 10)
    seat = plate([(y - .45, z - .02), (y + .02, z - .16), (y + .05, z - .24), (y - .45, z - .20)], "x", x - .22,
                 x + .22, (.02, .02, .022))
    head_rest = [(y - .08, z + .03), (y + .08, z - .02), (y + .09, z - .2), (y - .12, z - .2)]
    ears = [plate(head_rest, "x", x + side - .02, x + side + .02, (.02, .02, .022)) for side in (-.18, .18)]
    turn = np.linspace(0, 2 * np.pi, 13)
    rim = np.stack([x + .15 * np.sin(turn), y - .27 + .11 * np.cos(turn), z + .42 - .05 * np.cos(turn)], 1)
    ring = tube(rim, .014, (.015, .015, .016), 5)
    return [helmet, visor, body_, seat, ring] + ears


def cage(c, skin):
    """The roll cage's main hoop, front legs, stays and a cross behind the seat."""
    def below(x, z, depth=.045): return skin.at("top", x, z)[0] - (0, depth, 0)

    z_hoop, z_head = c.nose - c.header - .60, c.nose - c.header - .10
    low, wide, roof = c.belt - .12, c.belt_half - .07, c.roof_half - .07
    top, corner = below(0, z_hoop)[1], below(roof, z_hoop, .06)
    hoop = [(wide, low, z_hoop), corner, (roof - .12, top - .012, z_hoop), (.12 - roof, top - .012, z_hoop),
            corner * [-1, 1, 1], (-wide, low, z_hoop)]
    leg = tube([(wide, low, c.nose - c.cowl - .30), below(roof, z_head, .06), corner], .018, CAGE, 5)
    stay = tube([corner, (roof - .06, low, c.nose - c.deck + .25)], .018, CAGE, 5)
    cross = tube([corner, (-wide + .1, low, z_hoop)], .016, CAGE, 5)
    return [tube(hoop, .020, CAGE, 5), both(leg), both(stay), cross]


def pieces(c, skin):
    return {TRIM: lining(c, skin) + driver(c) + cage(c, skin)}
