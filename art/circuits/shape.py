"""From a list of corners to the middle of the road."""

import math

STEP = 1.0                  # metres from one point of the road to the next, nearly


class Road:
    """A closed road: points on the ground with the heading and the bend (1 / radius) there, positive to the left.

    Corners are (straight before it, degrees, radius). Point 0 is the start line, `start` metres into the first straight.
    """

    def __init__(self, corners, start):
        if any(straight < 0 for straight, _, _ in corners):
            raise ValueError("corners too wide for their place: " + ", ".join(f"{straight:.0f}" for straight, _, _ in corners))
        self.points, self.headings, self.bends = [], [], []
        x = z = heading = 0.0
        for straight, degrees, radius in corners:
            x, z, heading = self._add(x, z, heading, straight, 0)
            x, z, heading = self._add(x, z, heading, abs(math.radians(degrees)) * radius, math.copysign(1 / radius, degrees))
        self.length = sum(math.dist(a, b) for a, b in zip(self.points, self.points[1:] + self.points[:1]))
        self.step = self.length / len(self.points)
        first = round(start / self.step)
        for values in (self.points, self.headings, self.bends):
            values[:] = values[first:] + values[:first]

    def _add(self, x, z, heading, length, bend):
        count = max(1, round(length / STEP))
        step = length / count
        for _ in range(count):
            self.points.append((x, z))
            self.headings.append(heading)
            self.bends.append(bend)
            middle = heading + bend * step / 2
            x, z, heading = x + math.sin(-middle) * step, z + math.cos(middle) * step, heading + bend * step
        return x, z, heading

    def index(self, metres):
        return round(metres / self.step) % len(self.points)

    def beside(self, metres, left):
        """The point on the ground that lies `left` metres to the left of the road's middle."""
        index = self.index(metres)
        (x, z), heading = self.points[index], self.headings[index]
        return x - math.cos(heading) * left, z - math.sin(heading) * left

    def nearest_itself(self):
        """The metres between two stretches of the road, where they come closest."""
        apart = round(200 / self.step)
        count = len(self.points)
        return min(math.dist(self.points[i], self.points[j]) for i in range(0, count, 8)
                   for j in range(i + apart, min(count, i + count - apart), 8))


def fit_corners(vertices, length):
    """Rounds off the corners of a map, scaled so that the road is `length` metres long.

    Vertices are (x, z, radius) in driving order, the first one ends the straight that holds the start line. The result is
    (straight before the corner, degrees, radius) for each.
    """
    scale = 1.0
    for _ in range(20):
        corners = rounded([(x * scale, z * scale, radius) for x, z, radius in vertices])
        scale *= length / sum(straight + abs(math.radians(degrees)) * radius for straight, degrees, radius in corners)
    return corners


def rounded(vertices):
    count = len(vertices)
    headings = [math.atan2(-(x - vertices[k - 1][0]), z - vertices[k - 1][1]) for k, (x, z, _) in enumerate(vertices)]
    turns = [math.remainder(headings[(k + 1) % count] - headings[k], 2 * math.pi) for k in range(count)]
    # What a corner takes of the straights before and behind it.
    cuts = [abs(math.tan(turn / 2)) * radius for turn, (_, _, radius) in zip(turns, vertices)]
    return [(math.dist(vertices[k][:2], vertices[k - 1][:2]) - cuts[k] - cuts[k - 1], math.degrees(turns[k]), vertices[k][2])
            for k in range(count)]
