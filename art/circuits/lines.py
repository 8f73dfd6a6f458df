"""The three closed lines of a circuit as offsets from the middle of the road, one for each way-point."""

import math

SPACING = 18                # metres between way-points
REACH = 3.8                 # how far the ideal line leaves the middle
LANE = 16                   # from the middle of the road to that of the pit lane
RAMP = 70                   # metres in which the pit lane leaves the road


class WayPoints:
    def __init__(self, road):
        count = round(road.length / SPACING)
        self.road = road
        self.metres = [road.length * k / count for k in range(count)]

    def place(self, offsets):
        return [self.road.beside(metres, offset) for metres, offset in zip(self.metres, offsets)]


def ideal(way):
    """The offsets of the line that bends least: each point moves until it lies on the curve of its four neighbours."""
    middle = way.place([0] * len(way.metres))
    left = [(x - mx, z - mz) for (x, z), (mx, mz) in zip(way.place([1] * len(middle)), middle)]
    points, offsets, count = list(middle), [0.0] * len(middle), len(middle)
    for _ in range(1500):
        for k in range(count):
            wanted = [(4 * (points[k - 1][i] + points[(k + 1) % count][i]) - points[k - 2][i]
                       - points[(k + 2) % count][i]) / 6 - middle[k][i] for i in (0, 1)]
            pulled = wanted[0] * left[k][0] + wanted[1] * left[k][1]
            offset = max(-REACH, min(REACH, offsets[k] + 1.6 * (pulled - offsets[k])))
            offsets[k] = offset
            points[k] = middle[k][0] + left[k][0] * offset, middle[k][1] + left[k][1] * offset
    return offsets


def smooth(t):
    t = max(0.0, min(1.0, t))
    return t * t * (3 - 2 * t)


def lane_offset(metres, length, begin, end, side):
    """Of the pit lane, which runs from `begin` metres before the start line to `end` behind it."""
    place = metres if metres < length / 2 else metres - length
    return side * LANE * smooth((place + begin) / RAMP) * smooth((end - place) / RAMP)


def distances_along(points):
    """The metres along a closed line at each way-point, and its length."""
    distances = [0.0]
    for a, b in zip(points, points[1:] + points[:1]):
        distances.append(distances[-1] + math.dist(a, b))
    return distances
