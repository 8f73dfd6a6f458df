"""The body's smooth skin from a car's measures.

Axes as in glTF: x to the car's left, y up, z forwards; the origin lies on the ground midway between the axles.
The cage runs in stations from nose to tail (u) and in lines from the middle over the edge down to the sill (v):
    u  0 nose edge   3 front axle   5 foot of the windscreen   7 its top   9 end of the roof
       11 foot of the rear window   14 tail edge; below 0 and above 14 lie the front and the rear face
    v  0 middle   2 edge of the roof   3 foot of the side windows   4 crest   5 edge   9 sill
"""
import numpy as np

from surface import Surface, smoothstep, subdivide

STATIONS, TOP, SIDE = 15, 5, 4
LAST = STATIONS - 1
# How much of the cabin rises at each station.
CABIN = (0, 0, 0, 0, 0, .25, .72, 1, 1, .93, .55, .12, 0, 0, 0)


def silhouette(c):
    """The stations' distances from the nose, and the heights of the car's middle there."""
    front = c.front_axle
    along = [0, .11, max(front - .40, .26), front, min(front + .42, c.cowl - .12), c.cowl,
             c.cowl * .47 + c.header * .53, c.header, (c.header + c.roof_end) / 2, c.roof_end,
             (c.roof_end + c.deck) / 2, c.deck, (c.deck + c.length) / 2 - .06, c.length - .12, c.length]
    up = [c.nose_height, c.nose_height + .045, c.hood_height * .6 + c.nose_height * .4 + .015, c.hood_height,
          c.hood_height * .35 + c.cowl_height * .65 - .006, c.cowl_height, c.cowl_height * .42 + c.height * .58 + .012,
          c.height - .028, c.height, c.roof_end_height, c.roof_end_height * .52 + c.deck_height * .48 + c.back_bulge,
          c.deck_height,
          (c.deck_height + c.tail_height) / 2, c.tail_height, c.tail_height + c.ducktail]
    return np.array(along), np.array(up)


def outline(c):
    """Half the car's width at each station."""
    inset = c.door_inset
    return c.width / 2 - np.array([c.nose_taper, c.nose_taper * .62, .03, 0, inset * .45, inset * .85, inset, inset,
                                   inset, inset * .85, inset * .3, 0, .012, c.tail_taper * .55, c.tail_taper])


def crests(c):
    """The heights of the wings and shoulders at each station."""
    return np.array([c.nose_height - .035, c.nose_height + .4 * (c.front_crest - c.hood_height), c.front_crest - .05,
                     c.front_crest, c.front_crest - .02, c.belt - .012, c.belt - .03, c.belt - .03, c.belt - .022,
                     c.belt, c.rear_crest - .012, c.rear_crest, c.rear_crest - .012, c.tail_crest - .01,
                     c.tail_crest - .012 + c.ducktail * .8])


def section(c, i, top, crest, edge):
    """The lines from the middle to the edge at one station: places across the car, and heights."""
    cabin = CABIN[i]
    low = 1.02 if i < 9 else c.deck_share
    roof = c.roof_half * (cabin * (1 if i < 9 else .96) + (1 - cabin) * low)
    foot = c.belt_half - (.03 if i < 5 else .02 * max(i - 9, 0))
    if i < 5: ground = top + (crest - top) * c.channel - c.valley
    elif i < 10: ground = c.belt + (.01 if i > 5 else 0)
    else: ground = min(top - .03, top + (crest - top) * c.rear_channel - .012)
    shoulder = {0: .02, 1: .035, LAST - 1: .035, LAST: .02}.get(i, c.shoulder)
    return ([0, roof * .55, roof, foot, foot + (edge - foot) * c.crest_at + .012, edge],
            [top, top - .004 - c.crown * .2 * cabin, top - .012 - c.crown * cabin, ground, crest, crest - shoulder])


def bows(c, x):
    """Seen from above, nose, screens and tail are bows: how far each place lies behind its station."""
    across = (2 * x / c.width) ** 2
    bow = np.zeros_like(x)
    for i, share in ((0, 1), (1, .72), (2, .22)): bow[i] = across[i] * c.nose_bow * share
    for i, depth in ((5, .24), (6, .20), (7, .14), (8, .03), (9, -.07), (10, -.12), (11, -.12)):
        bow[i] = np.minimum(across[i], .55) * depth * (c.screen_bow if i < 9 else 1)
    for i, share in ((12, .3), (13, .8), (14, 1)): bow[i] = -across[i] * c.tail_bow * share
    return bow


def flanks(c, along, edge, tops, edge_along):
    """The lines below the edge, down to the sill."""
    front, rear = c.front_axle, c.front_axle + c.wheelbase
    sill = np.interp(along, [0, front, rear, c.length], [c.nose_clearance, c.sill, c.sill, c.tail_clearance])
    waist = np.interp(along, [front + .3, front + .75, rear - .75, rear - .35],
                      [0, 1, 1, 0]) * (along > front) * (along < rear)
    rows = []
    for k, (share, out, hollow) in enumerate(((.22, .012, .25), (.50, -.004, 1), (.80, 0, .55), (1, -.015, -.2)), 1):
        row = np.stack([edge + out - c.scallop * waist * hollow, tops + (sill - tops) * share, edge_along], 1)
        row[0, 2] -= c.nose_profile[k] * .7
        row[LAST, 2] += c.tail_profile[k] * .7
        rows.append(row)
    return np.stack(rows, 1)


def face(grid, i, way, profile):
    """The front (`way` 1) or rear (-1) face: its columns go on from the top's lines and spread on their way down."""
    rows = np.zeros((SIDE, TOP, 3))
    upper = grid[i, TOP]
    for k in range(1, SIDE + 1):
        corner, even = grid[i, TOP + k], .25 * min(k, 2)
        for j in range(TOP):
            spread = grid[i, j, 0] / upper[0] * (1 - even) + j / TOP * even
            swept = spread ** 2 * (upper[2] - grid[i, 0, 2]) + spread * (corner[2] + way * profile[k] * .7 - upper[2])
            rows[k - 1, j] = [spread * corner[0], corner[1] + (grid[i, j, 1] - upper[1]) * (1 - k / SIDE),
                              grid[i, 0, 2] + swept - way * profile[k]]
    return rows


def cage(c):
    """The left half's corners by station and line; z still counts from the nose backwards."""
    along, tops = silhouette(c)
    edge = outline(c)
    x, y = np.array([section(c, i, *heights)
                     for i, heights in enumerate(zip(tops, crests(c), edge))]).transpose(1, 0, 2)
    z = along[:, None] + bows(c, x)
    grid = np.concatenate([np.stack([x, y, z], 2), flanks(c, along, edge, y[:, TOP], z[:, TOP])], 1)
    corners = {(i, j): grid[i, j] for i in range(STATIONS) for j in range(TOP + SIDE + 1)}
    nose, tail = face(grid, 0, 1, c.nose_profile), face(grid, LAST, -1, c.tail_profile)
    for k in range(SIDE):
        for j in range(TOP): corners[-k - 1, j], corners[LAST + k + 1, j] = nose[k, j], tail[k, j]
    return corners


def quads():
    """The cage's faces by their corners' stations and lines. Those at the ends meet the flanks along the car's corners."""
    def corner(i, j):
        if j == TOP and i < 0: return 0, TOP - i
        if j == TOP and i > LAST: return LAST, TOP + i - LAST
        return i, j

    ends = [(i, j) for i in (*range(-SIDE, 0), *range(LAST, LAST + SIDE)) for j in range(TOP)]
    return [[corner(i, j), corner(i, j + 1), corner(i + 1, j + 1), corner(i + 1, j)]
            for i, j in [(i, j) for i in range(LAST) for j in range(TOP + SIDE)] + ends]


def creases(c):
    """The cage's crisp lines and for how many levels they stay so."""
    yield [(LAST, j) for j in range(TOP + 1)], c.tail_sharpness
    yield [(0, j) for j in range(TOP + 1)], c.nose_sharpness
    yield [(i, 3) for i in range(5, 10)], 1
    yield [(5, j) for j in range(4)], 1
    yield [(i, TOP) for i in range(1, LAST)], c.edge_sharpness
    yield [(i, 2) for i in range(5, 12)], c.roof_sharpness
    yield [(0, TOP + k) for k in range(SIDE + 1)], c.corner_sharpness


def smooth(c, levels=4):
    """The skin of the whole car as fine quads."""
    corners = cage(c)
    left = {key: i for i, key in enumerate(corners)}
    points = np.array([(x, y, c.nose - z) for x, y, z in corners.values()])
    places = np.array(list(corners), float)
    # The middle belongs to both halves.
    off_middle = [key for key in corners if points[left[key], 0] > 1e-6]
    right = {**left, **{key: len(points) + i for i, key in enumerate(off_middle)}}
    twins = [left[key] for key in off_middle]
    faces = [[left[key] for key in quad] for quad in quads()] + [[right[key] for key in quad[::-1]] for quad in quads()]
    whole = Surface(np.concatenate([points, points[twins] * [-1, 1, 1]]), np.concatenate([places, places[twins]]),
                    faces)

    sharp = {tuple(sorted((side[a], side[b]))): depth
             for line, depth in creases(c) if depth for a, b in zip(line, line[1:]) for side in (left, right)}
    fine = subdivide(whole, levels, sharp)
    sculpt(c, fine)
    return fine


def sculpt(c, skin):
    """What is finer than the cage: flared arches, and ridges and a bulge along the bonnet."""
    p, normal = skin.points, skin.normals()
    outwards = np.clip(np.abs(normal[:, 0]) * 1.3, 0, 1)
    for axle, radius, flare in ((c.wheelbase / 2, c.front_arch, c.front_flare),
                                (-c.wheelbase / 2, c.rear_arch, c.rear_flare)):
        distance = np.hypot(p[:, 2] - axle, p[:, 1] - c.tyre_radius)
        lip = smoothstep(radius + c.flare_reach, radius + .01, distance)
        p[:, 0] += np.sign(p[:, 0]) * flare * lip * outwards * (p[:, 1] > .1)
    behind = c.nose - p[:, 2]
    bonnet = smoothstep(.05, .35, behind) * smoothstep(c.cowl + .1, c.cowl - .25, behind)
    ridge = np.exp(-((np.abs(p[:, 0]) - c.ridge_at * (1 - .25 * bonnet)) / .045) ** 2) * c.ridge
    bulge = smoothstep(.42, .18, np.abs(p[:, 0])) * c.bulge
    p[:, 1] += (ridge + bulge) * bonnet * np.clip(normal[:, 1], 0, 1) * (skin.uv[:, 1] < 4)
