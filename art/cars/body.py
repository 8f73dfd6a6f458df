"""The body's smooth skin from a car's measures.

Axes as in glTF: x to the car's left, y up, z forwards; the origin lies on the ground midway between the axles.
The cage runs in stations from nose to tail (u) and in lines from the middle over the edge down to the sill (v):
    u  0 nose edge   3 front axle   5 foot of the windscreen   7 its top   9 end of the roof   11 foot of the rear window
       14 tail edge; below 0 and above 14 lie the front and the rear face
    v  0 middle   2 edge of the roof   3 foot of the side windows   4 crest   5 edge   9 sill
"""
import numpy as np

from surface import Surface, smoothstep, subdivide

STATIONS, TOP, SIDE = 15, 5, 4


def cage(c):
    half, length = c.width / 2, c.length
    front, rear = c.frontAxle, c.frontAxle + c.wheelbase
    s = np.array([0, .11, max(front - .40, .26), front, min(front + .42, c.cowl - .12), c.cowl, c.cowl * .47 + c.header * .53, c.header,
                  c.header * .5 + c.roofEnd * .5, c.roofEnd, c.roofEnd * .5 + c.deck * .5, c.deck,
                  c.deck * .5 + length * .5 - .06, length - .12, length])
    hood = [c.noseHeight, c.noseHeight + .045, c.hoodHeight * .6 + c.noseHeight * .4 + .015, c.hoodHeight,
            c.hoodHeight * .35 + c.cowlHeight * .65 - .006]
    glass = c.cowlHeight * .42 + c.height * .58
    back = c.roofEndHeight * .52 + c.deckHeight * .48 + c.backBulge
    middle = np.array(hood + [c.cowlHeight, glass + .012, c.height - .028, c.height, c.roofEndHeight, back, c.deckHeight,
                              c.deckHeight * .5 + c.tailHeight * .5, c.tailHeight, c.tailHeight + c.ducktail])

    # Half widths and heights of the lines, station by station.
    n = STATIONS
    x, y = np.zeros((n, TOP + 1)), np.zeros((n, TOP + 1))
    inset = c.doorInset
    plan = half - np.array([c.noseTaper, c.noseTaper * .62, .03, .0, inset * .45, inset * .85, inset, inset, inset, inset * .85,
                            inset * .3, .0, .012, c.tailTaper * .55, c.tailTaper])
    crest = np.array([c.noseHeight - .035, c.noseHeight + .4 * (c.frontCrest - c.hoodHeight), c.frontCrest - .05, c.frontCrest,
                      c.frontCrest - .02, c.belt - .012, c.belt - .03, c.belt - .03, c.belt - .022, c.belt, c.rearCrest - .012,
                      c.rearCrest, c.rearCrest - .012, c.tailCrest - .01, c.tailCrest - .012 + c.ducktail * .8])
    cabin = np.array([0, 0, 0, 0, 0, .25, .72, 1, 1, .93, .55, .12, 0, 0, 0])
    for i in range(n):
        k, top = cabin[i], middle[i]
        rail = c.roofHalf * (k + (1 - k) * 1.02) if i < 9 else c.roofHalf * (.96 * k + (1 - k) * c.deckShare)
        foot = c.beltHalf if 5 <= i <= 9 else c.beltHalf - (.03 if i < 5 else .02 * (i - 9))
        x[i] = [0, rail * .55, rail, foot, foot + (plan[i] - foot) * c.crestAt + .012, plan[i]]
        base = top + (crest[i] - top) * c.channel - c.valley
        if 5 <= i < 10: base = c.belt + (.01 if i > 5 else 0)
        elif i >= 10: base = min(top - .03, top + (crest[i] - top) * c.rearChannel - .012)
        y[i] = [top, top - .004 - c.crown * .2 * k, top - .012 - c.crown * k, base, crest[i], crest[i] - c.shoulder]
    y[[0, 14], 5] = y[[0, 14], 4] - .02
    y[[1, 13], 5] = y[[1, 13], 4] - .035

    # Seen from above the nose, the screens and the tail are bows.
    bow = np.zeros((n, TOP + 1))
    across = (x / half) ** 2
    bow[0], bow[1], bow[2] = across[0] * c.noseBow, across[1] * c.noseBow * .72, across[2] * c.noseBow * .22
    for i, depth in ((5, .24), (6, .20), (7, .14), (8, .03), (9, -.07), (10, -.12), (11, -.12)):
        bow[i] = np.minimum(across[i], .55) * depth * (c.screenBow if i < 9 else 1)
    bow[12], bow[13], bow[14] = -across[12] * c.tailBow * .3, -across[13] * c.tailBow * .8, -across[14] * c.tailBow
    along = s[:, None] + bow

    grid = np.zeros((n, TOP + SIDE + 1, 3))
    grid[:, :TOP + 1] = np.stack([x, y, along], 2)
    sill = np.interp(s, [0, front, rear, length], [c.noseClearance, c.sill, c.sill, c.tailClearance])
    for k, (share, out) in enumerate(((.22, .012), (.50, -.004), (.80, .0), (1, -.015)), 1):
        height = y[:, 5] + (sill - y[:, 5]) * share
        waist = np.interp(s, [front + .3, front + .75, rear - .75, rear - .35], [0, 1, 1, 0]) * (s > front) * (s < rear)
        scallop = c.scallop * waist * {1: .25, 2: 1, 3: .55, 4: -.2}[k]
        grid[:, TOP + k] = np.stack([plan + out - scallop, height, along[:, 5]], 1)
    # The lower corners of nose and tail.
    for i, way in ((0, 1), (14, -1)):
        profile = c.noseProfile if i == 0 else c.tailProfile
        for k in range(1, SIDE + 1):
            grid[i, TOP + k, 2] -= way * profile[k] * .7

    def face(i, way, profile, clearance):
        rows = np.zeros((SIDE, TOP, 3))
        for k in range(1, SIDE + 1):
            corner = grid[i, TOP + k]
            for j in range(TOP):
                # The columns spread evenly on their way down.
                spread = (grid[i, j, 0] / grid[i, TOP, 0]) * (1 - .5 * min(k, 2) / 2) + j / TOP * .5 * min(k, 2) / 2
                height = corner[1] + (grid[i, j, 1] - grid[i, TOP, 1]) * (1 - k / SIDE)
                bowed = (corner[2] + way * profile[k] * .7) - way * 0 - grid[i, TOP, 2]
                depth = s[i] + (spread ** 2) * (grid[i, TOP, 2] - s[i]) + bowed * spread - way * profile[k]
                rows[k - 1, j] = [spread * corner[0], height, depth]
        return rows

    nose = face(0, 1, c.noseProfile, c.noseClearance)
    tail = face(14, -1, c.tailProfile, c.tailClearance)
    return grid, nose, tail


def smooth(c, levels=4):
    """The skin of the whole car as fine quads."""
    grid, nose, tail = cage(c)
    points, places, numbers = [], [], {}

    def add(key, point, place):
        numbers[key] = len(points)
        points.append(point)
        places.append(place)

    lines = TOP + SIDE + 1
    for i in range(STATIONS):
        for j in range(lines):
            add((i, j), grid[i, j], (i, j))
    for k in range(1, SIDE + 1):
        for j in range(TOP):
            add((-k, j), nose[k - 1, j], (-k, j))
            add((STATIONS - 1 + k, j), tail[k - 1, j], (STATIONS - 1 + k, j))
        numbers[(-k, TOP)] = numbers[(0, TOP + k)]
        numbers[(STATIONS - 1 + k, TOP)] = numbers[(STATIONS - 1, TOP + k)]

    quads = []

    def strip(rows, columns):
        for i in rows:
            for j in columns:
                quads.append([numbers[(i, j)], numbers[(i, j + 1)], numbers[(i + 1, j + 1)], numbers[(i + 1, j)]])

    strip(range(STATIONS - 1), range(lines - 1))
    strip(range(-SIDE, 0), range(TOP))
    strip(range(STATIONS - 1, STATIONS - 1 + SIDE), range(TOP))

    points, places = np.array(points), np.array(places, float)
    points[:, 2] = c.frontAxle + c.wheelbase / 2 - points[:, 2]
    mirrored = np.arange(len(points)) + len(points)
    mirrored[points[:, 0] < 1e-6] = np.nonzero(points[:, 0] < 1e-6)[0]
    both = np.concatenate([points, points * [-1, 1, 1]])
    used, compact = np.unique(np.concatenate([np.arange(len(points)), mirrored]), return_inverse=True)
    quads = np.array(quads)
    all_quads = np.concatenate([compact[quads], compact[len(points):][quads][:, ::-1]])
    whole = Surface(both[used], np.concatenate([places, places])[used], all_quads)

    creases = {}

    def crease(keys, sharpness):
        for a, b in zip(keys, keys[1:]):
            for side in (np.arange(len(points)), mirrored):
                ends = sorted((int(compact[len(points):][numbers[a]] if side is mirrored else compact[numbers[a]]),
                               int(compact[len(points):][numbers[b]] if side is mirrored else compact[numbers[b]])))
                creases[tuple(ends)] = sharpness

    crease([(14, j) for j in range(TOP + 1)], c.tailSharpness)
    crease([(0, j) for j in range(TOP + 1)], c.noseSharpness)
    crease([(i, 3) for i in range(5, 10)], 1)
    crease([(5, j) for j in range(0, 4)], 1)
    if c.edgeSharpness: crease([(i, 5) for i in range(1, STATIONS - 1)], c.edgeSharpness)
    if c.roofSharpness: crease([(i, 2) for i in range(5, 12)], c.roofSharpness)
    if c.cornerSharpness: crease([(0, TOP + k) for k in range(SIDE + 1)], c.cornerSharpness)
    fine = subdivide(whole, levels, creases)
    sculpt(c, fine)
    return fine


def sculpt(c, skin):
    """What is finer than the cage: flared arches, creases, bulges."""
    p = skin.points
    normal = skin.normals()
    outwards = np.clip(np.abs(normal[:, 0]) * 1.3, 0, 1)
    for axle, radius, flare in ((c.wheelbase / 2, c.frontArch, c.frontFlare), (-c.wheelbase / 2, c.rearArch, c.rearFlare)):
        distance = np.hypot(p[:, 2] - axle, p[:, 1] - c.tyreRadius)
        lip = smoothstep(radius + c.flareReach, radius + .01, distance)
        p[:, 0] += np.sign(p[:, 0]) * flare * lip * outwards * (p[:, 1] > .1)
    # Two lines along the bonnet.
    bonnet = smoothstep(.05, .35, c.nose - p[:, 2]) * smoothstep(c.cowl + .1, c.cowl - .25, c.nose - p[:, 2])
    ridge = np.exp(-((np.abs(p[:, 0]) - c.ridgeAt * (1 - .25 * bonnet)) / .045) ** 2) * c.ridge
    bulge = smoothstep(.42, .18, np.abs(p[:, 0])) * c.bulge
    p[:, 1] += (ridge + bulge) * bonnet * np.clip(normal[:, 1], 0, 1) * (skin.uv[:, 1] < 4)
