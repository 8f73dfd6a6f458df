"""What guides the air, and the parts below the skin: splitter, floor, wheel housings, diffuser, wing, mirrors."""
import numpy as np

from atlas import on_plate
from kit import PLATE, TRIM, both, box, grid, join, lathe, loft, plate, tube

CARBON, BLACK, STRAP = (.022, .022, .024), (.006, .006, .006), (.65, .03, .02)


def lower_edge(c, skin):
    """The skin's lower border on the left, from the middle of the nose to the middle of the tail: x, y, z."""
    u, v = skin.whole.uv.T
    p = skin.whole.points
    border = ((v == 9) | (u == -4) | (u == 18)) & (p[:, 0] >= -1e-6)
    points, u, v = p[border], u[border], v[border]
    nose, tail = points[u == -4], points[u == 18]
    side = points[(v == 9)]
    return np.concatenate([nose[np.argsort(nose[:, 0])], side[np.argsort(-side[:, 2])], tail[np.argsort(-tail[:, 0])]])


def floor(c, edge):
    """The flat underbody, narrow where the wheels stand and behind them."""
    ahead, behind = c.wheelbase / 2 + c.front_arch + .03, -c.wheelbase / 2 + c.rear_arch + .03
    steps = [ahead, ahead - .002, c.wheelbase / 2 - c.front_arch - .03, c.wheelbase / 2 - c.front_arch - .032, behind,
             behind - .002]
    z = np.sort(np.concatenate([np.linspace(c.nose - .03, c.tail + .55, 16), [c.tail + .12], steps]))[::-1]
    order = np.argsort(edge[:, 2])
    wide = np.interp(z, edge[order, 2], edge[order, 0]) - .02
    beside_wheel = (np.abs(z - c.wheelbase / 2) < c.front_arch + .029) | (z < behind - .001)
    wide = np.where(beside_wheel, np.minimum(wide, c.width / 2 - c.tyre_width - .05), wide)
    height = np.where(z < c.tail + .5, c.sill + .03, c.sill + .004)
    height[-1] = c.tail_clearance + .02
    under = np.stack([np.stack([wide, height, z], 1), np.stack([-wide, height, z], 1)], 1)
    return grid(under, BLACK)


def housings(c, paint):
    """The insides of the wheel arches."""
    inner = c.width / 2 - c.tyre_width - .07
    pieces = []
    for axle, arch in ((c.wheelbase / 2, c.front_arch), (-c.wheelbase / 2, c.rear_arch)):
        away = np.hypot(paint.points[:, 2] - axle, paint.points[:, 1] - c.tyre_radius)
        inwards = np.stack([inner - paint.points[:, 0], 0 * away, 0 * away], 1)
        pieces.append(paint.walls(inwards, BLACK, where=np.abs(away - arch) < .012))
        pieces.append(lathe([(inner, arch + .02), (inner, 0)], 12, BLACK, start=-25,
                            sweep=230).moved((0, c.tyre_radius, axle)))
    return pieces


def splitter(c, edge):
    """A blade along the lower edge of the nose."""
    front = edge[edge[:, 2] > c.wheelbase / 2 + c.front_arch + .02]
    front = front[::max(len(front) // 14, 1)]
    out = np.gradient(front[:, [0, 2]], axis=0)
    out = np.stack([-out[:, 1], out[:, 0]], 1)
    out /= np.maximum(np.linalg.norm(out, axis=1), 1e-9)[:, None]
    out[0] = (0, 1)
    reach = c.splitter * np.clip(np.abs(out[:, 1]) + .25, 0, 1)[:, None]
    y = c.nose_clearance
    tip = np.stack([front[:, 0] + out[:, 0] * reach[:, 0], np.full(len(front), y - .012),
                    front[:, 2] + out[:, 1] * reach[:, 0]], 1)
    root = np.stack([front[:, 0] * .8, np.full(len(front), y + .012), front[:, 2] - .12], 1)
    up = np.array([0, .016, 0])
    rows = np.stack([root + up * .8, tip + up, tip, root - up * .5], 0)
    return grid(rows[:, ::-1], CARBON, angle=30)


def planes(c, skin):
    """Small blades that press the front corners down."""
    pieces = []
    for index in range(c.planes):
        y = c.nose_clearance + .17 + .13 * index
        z = np.linspace(c.nose - c.nose_bow * .55 - .02, c.wheelbase / 2 + c.front_arch + .04, 6)
        rise = np.linspace(0, .09, 6) ** 1.0
        root, tip = [], []
        for at, up in zip(z, rise):
            place, _ = skin.at("side", at, y + up)
            root.append(place - (.012, 0, 0))
            tip.append(place + (.075 * np.sin(np.pi * min(1, .25 + (z[0] - at) / (z[0] - z[-1]) * .6)), .012, 0))
        root, tip = np.array(root), np.array(tip)
        up = np.array([0, .007, 0])
        pieces.append(grid(np.stack([root + up, tip + up, tip, root])[:, ::-1], CARBON, angle=30))
    return pieces


def blade(span, chord, thick, color, camber=.18, rise=0.0, parts=9):
    """An upside-down wing across the car, its hind edge at z 0."""
    share = np.array([0, .04, .14, .32, .60, 1.0])
    upper = thick * .35 * np.array([0, .4, .7, .8, .5, .08])
    lower = -thick * np.array([0, .45, .8, 1, .6, .0])
    bend = camber * chord * (share ** 2)
    outline = np.concatenate([np.stack([bend + upper, chord * (1 - share)], 1),
                              np.stack([bend + lower, chord * (1 - share)], 1)[:0:-1]])
    sections = []
    for x in np.linspace(-span / 2, span / 2, parts):
        drop = rise * (1 - (2 * x / span) ** 2)
        sections.append(np.stack([np.full(len(outline), x), outline[:, 0] + drop, outline[:, 1]], 1))
    return loft(sections[::-1], color, angle=40)


def wing(c, skin):
    """The rear wing with its end plates and mounts."""
    if not c.wing: return {}
    y, z = c.wing_height, c.tail + c.wing_at
    wing_blade = blade(c.wing_span, c.wing_chord, .035, CARBON).moved((0, y, z))
    flap = blade(c.wing_span, .035, .006, CARBON, camber=.9).moved((0, y + c.wing_chord * .18 + .002, z - .012))
    outline = [(y - .14, z - .02), (y + .10, z - .02), (y + .11, z + .03), (y + .055, z + c.wing_chord + .04),
               (y - .10, z + c.wing_chord + .05), (y - .15, z + c.wing_chord * .6)]
    end = plate(outline, "x", c.wing_span / 2, c.wing_span / 2 + .010)
    pieces = {PLATE: [on_plate(end), on_plate(end.mirrored())], TRIM: [wing_blade, flap]}
    at = c.wing_span * .24
    foot_z = max(z + c.wing_chord * .55 + .10, c.tail + .24)
    foot, _ = skin.at("top", at, foot_z)
    hind, _ = skin.at("top", at, foot_z - .14)
    if c.wing_mount == "swan":
        path = [(foot[1] - .02, foot_z + .06), (y + .02, foot_z + .10), (y + .085, foot_z + .01),
                (y + .075, z + c.wing_chord * .40)]
        back = [(hind[1] - .02, foot_z - .08), (y - .02, foot_z + .045), (y + .045, foot_z - .01),
                (y + .03, z + c.wing_chord * .42)]
    else:
        path = [(foot[1] - .02, foot_z + .02), (y - .01, z + c.wing_chord * .78)]
        back = [(hind[1] - .02, foot_z - .13), (y - .01, z + c.wing_chord * .30)]
    for (y0, z0), (y1, z1), (y2, z2), (y3, z3) in zip(path, path[1:], back[1:], back):
        pieces[TRIM].append(both(plate([(y0, z0), (y1, z1), (y2, z2), (y3, z3)], "x", at - .006, at + .006, CARBON)))
    return pieces


def diffuser(c):
    """The rising floor below the tail, with its fences."""
    wide = c.width / 2 - c.tyre_width - .10
    z = np.linspace(c.tail + .62, c.tail + .01, 6)
    y = c.sill + .01 + (c.tail_clearance + .07 - c.sill) * np.linspace(0, 1, 6) ** 1.4
    floor_ = grid(np.stack([np.stack([np.full(6, wide), y, z], 1), np.stack([np.full(6, -wide), y, z], 1)], 1), CARBON)
    pieces = [floor_]
    reach = c.diffuser
    for x in np.linspace(-wide, wide, 6):
        outline = [(c.sill, z[0] - .1), (c.sill + .02, z[0]), (y[-1] + .005, z[-1]), (y[-1], z[-1] - reach),
                   (c.sill + .07, z[-1] - reach - .02)]
        pieces.append(plate(outline, "x", x - .005, x + .005, CARBON))
    return pieces


def fins(c, skin):
    """Upright blades on the tail, and what stands on the roof."""
    found = {PLATE: [], TRIM: []}
    z = np.linspace(c.nose - c.roof_end + .15, c.tail + .08, 7)
    for x in c.fins:
        foot = np.array([skin.at("top", abs(x) + 1e-4, at)[0][1] for at in z]) - .015
        rise = np.array([0, .45, .8, 1, 1, 1, .9]) * c.fin_height
        fin = join([plate([(foot[i], z[i]), (foot[i + 1], z[i + 1]), (foot[i + 1] + rise[i + 1], z[i + 1]),
                           (foot[i] + rise[i] + .002, z[i])],
                          "x", x - .005, x + .005) for i in range(6)])
        found[PLATE].append(on_plate(fin, named=False))
    roof = skin.at("top", .001, c.nose - c.header - .25)[0]
    if c.scoop:
        sections = [[(sx * w, roof[1] - .02 + h * sy, roof[2] + at)
                     for sx, sy in ((-1, 0), (-.92, .75), (-.6, 1), (.6, 1), (.92, .75), (1, 0))]
                    for at, w, h in ((.12, .17, .10), (.0, .18, .115), (-.25, .15, .09), (-.6, .06, .02))]
        found[PLATE].append(on_plate(grid(np.array(sections)[::-1], angle=50), named=False))
        found[TRIM].append(plate([(-.15, roof[1]), (.15, roof[1]), (.13, roof[1] + .07), (-.13, roof[1] + .07)], "z",
                                 roof[2] + .09, roof[2] + .1, BLACK))
    if c.rails:
        path = [skin.at("top", c.roof_half * .93, at)[0] + (0, .022 if 0 < i < 4 else -.005, 0)
                for i, at in enumerate(np.linspace(c.nose - c.header - .02, c.nose - c.roof_end + .02, 5))]
        found[TRIM].append(both(tube(path, .012, CARBON, 6)))
    return found


def mirror(c, skin):
    foot, _ = skin.at("side", c.nose - c.cowl - .42, c.belt - .01)
    head = foot + np.array([.13, .085, .03])
    shell = loft([[(head[0] + sx * w, head[1] + sy * h, head[2] + z) for sx, sy in
                   ((-1, -.6), (-1, .6), (-.7, 1), (.7, 1), (1, .6), (1, -.6), (.7, -1), (-.7, -1))]
                  for z, w, h in ((.075, .035, .020), (.055, .075, .042), (.0, .092, .056), (-.045, .094, .058))][::-1],
                 (1, 1, 1), angle=60)
    glass = plate([(head[0] - .08, head[1] - .045), (head[0] + .08, head[1] - .045), (head[0] + .08, head[1] + .045),
                   (head[0] - .08, head[1] + .045)], "z", head[2] - .048, head[2] - .046, (.25, .28, .3))
    arm = tube([foot - (.03, 0, 0), foot + (.06, .035, .01), head - (.03, .04, 0)], .012, CARBON, 5)
    return both(on_plate(shell, named=False)), both(join([glass, arm]))


def skirts(c, edge):
    """Blades along the sills between the wheels."""
    z = np.linspace(c.wheelbase / 2 - c.front_arch - .03, -c.wheelbase / 2 + c.rear_arch + .03, 8)
    side = edge[(edge[:, 2] < z[0] + .2) & (edge[:, 2] > z[-1] - .2)]
    order = np.argsort(side[:, 2])
    x = np.interp(z, side[order, 2], side[order, 0])
    y = np.full(8, c.sill)
    out = np.full(8, .045)
    out[[0, -1]] = .015
    top = np.stack([x - .03, y + .02, z], 1)
    tip = np.stack([x + out, y + .012, z], 1)
    low = np.stack([x + out, y - .012, z], 1)
    base = np.stack([x - .06, y - .012, z], 1)
    return both(grid(np.stack([top, tip, low, base])[:, ::-1], CARBON, angle=30))


def fittings(c, skin):
    """Wiper, aerial and towing straps."""
    z = c.nose - c.cowl - .10
    arm = [skin.at("top", x, z - rise)[0] + (0, .012, 0)
           for x, rise in ((-.05, -.02), (-.02, .12), (.04, .30), (.12, .46))]
    roof = skin.at("top", .18, c.nose - c.roof_end + .12)[0]
    pieces = [tube(arm, .007, BLACK, 4), tube([roof - (0, .01, 0), roof + (0, .15, -.05)], .004, BLACK, 4)]
    for view, x, y in (("front", -.42, c.nose_clearance + .28), ("rear", .30, c.tail_height - .26)):
        place, _ = skin.at(view, x, y)
        pieces.append(box(place - (.016, .03, .03), place + (.016, .012, .03), STRAP))
    return pieces


def exhausts(c):
    places = {"centre": [(.055, c.tail_clearance + .16), (-.055, c.tail_clearance + .16)],
              "twin": [(.50, c.tail_clearance + .12), (-.50, c.tail_clearance + .12)],
              "side": [], "none": []}[c.exhaust]
    pipe = lathe([(-.12, .036), (.0, .040), (.0, .034), (-.10, .030), (-.10, 0)], 14,
                 np.array([(.2, .2, .2), (.35, .33, .30), (.35, .33, .3), BLACK, BLACK])).turned("y", 90)
    pieces = [pipe.moved((x, y, c.tail - .02)) for x, y in places]
    if c.exhaust == "side":
        side = lathe([(-.2, .038), (.0, .042), (.0, .034), (-.10, .030), (-.10, 0)], 14, (.3, .29, .27))
        pieces.append(both(side.moved((c.width / 2 - .0, c.sill + .06, -c.wheelbase / 2 + c.rear_arch + .22))))
    return pieces


def pieces(c, skin):
    edge = lower_edge(c, skin)
    shell, mirror_rest = mirror(c, skin)
    found = {PLATE: [shell], TRIM: [floor(c, edge), both(splitter(c, edge)), skirts(c, edge), mirror_rest]}
    found[TRIM] += [both(piece) for piece in planes(c, skin)] + diffuser(c) + exhausts(c) + fittings(c, skin)
    for group in (wing(c, skin), fins(c, skin)):
        for material, more in group.items(): found[material] += more
    return found


def far_pieces(c, skin):
    """What still shows from afar: floor, splitter and wing."""
    tip, corner = c.nose + c.splitter * .6, c.nose - c.nose_bow * .9
    nose = plate([(c.nose - .4, -c.width * .45), (corner, -c.width * .45), (tip, -c.width * .2), (tip, c.width * .2),
                  (corner, c.width * .45), (c.nose - .4, c.width * .45)],
                 "y", c.nose_clearance - .01, c.nose_clearance + .01, CARBON)
    under = box((-c.width * .35, c.sill, c.tail + .2), (c.width * .35, c.sill + .25, c.nose - .35), BLACK)
    found = {PLATE: [], TRIM: [nose, under]}
    if c.wing:
        z, half = c.tail + c.wing_at, c.wing_span / 2
        found[TRIM].append(box((-half, c.wing_height, z), (half, c.wing_height + .02, z + c.wing_chord), CARBON))
        found[TRIM].append(both(box((half * .48, c.deck_height - .05, z + .08), (half * .50, c.wing_height, z + .2),
                                    CARBON)))
        end = box((half, c.wing_height - .13, z), (half + .01, c.wing_height + .1, z + c.wing_chord + .04))
        found[PLATE] += [on_plate(end), on_plate(end.mirrored())]
    return found
