"""From a list of corners to the middle of the road."""

import math

STEP = 1.0                  # metres from one point of the road to the next, nearly


class Road:
    """A closed road: points on the ground with the heading and the bend (1 / radius) there, positive to the left.

    Corners are (straight before it, degrees, radius). The straights give way until the ends meet. Point 0 is the start
    line, `start` metres into the first straight.
    """

    def __init__(self, corners, start):
        corners = Closed(corners)
        self.points, self.headings, self.bends = [], [], []
        x = z = heading = 0.0
        for straight, degrees, radius in corners:
            x, z, heading = self._Add(x, z, heading, straight, 0)
            x, z, heading = self._Add(x, z, heading, abs(math.radians(degrees)) * radius, math.copysign(1 / radius, degrees))
        self.length = sum(math.dist(a, b) for a, b in zip(self.points, self.points[1:] + self.points[:1]))
        self.step = self.length / len(self.points)
        first = round(start / self.step)
        for values in (self.points, self.headings, self.bends):
            values[:] = values[first:] + values[:first]

    def _Add(self, x, z, heading, length, bend):
        count = max(1, round(length / STEP))
        step = length / count
        for _ in range(count):
            self.points.append((x, z))
            self.headings.append(heading)
            self.bends.append(bend)
            middle = heading + bend * step / 2
            x, z, heading = x + math.sin(-middle) * step, z + math.cos(middle) * step, heading + bend * step
        return x, z, heading

    def Index(self, metres):
        return round(metres / self.step) % len(self.points)

    def Beside(self, metres, left):
        """The point on the ground that lies `left` metres to the left of the road's middle."""
        index = self.Index(metres)
        (x, z), heading = self.points[index], self.headings[index]
        return x - math.cos(heading) * left, z - math.sin(heading) * left

    def NearestItself(self):
        """The metres between two stretches of the road, where they come closest."""
        apart = round(200 / self.step)
        count = len(self.points)
        return min(math.dist(self.points[i], self.points[j]) for i in range(0, count, 8)
                   for j in range(i + apart, min(count, i + count - apart), 8))


def Closed(corners):
    """The same corners with straights that lead back to the beginning, changed as little as that allows."""
    turned = sum(degrees for _, degrees, _ in corners)
    if abs(turned) not in (0, 360):
        raise ValueError(f"the corners turn by {turned} degrees")
    ways, x, z, heading = [], 0.0, 0.0, 0.0
    for straight, degrees, radius in corners:
        way = -math.sin(heading), math.cos(heading)
        ways.append(way)
        end = heading + math.radians(degrees)
        side = math.copysign(radius, degrees)
        x += way[0] * straight + side * (math.cos(end) - math.cos(heading))
        z += way[1] * straight + side * (math.sin(end) - math.sin(heading))
        heading = end
    # The least change of all straights: each gives way along its own direction.
    xx, xz, zz = (sum(way[i] * way[j] for way in ways) for i, j in ((0, 0), (0, 1), (1, 1)))
    determinant = xx * zz - xz * xz
    a, b = (xz * z - zz * x) / determinant, (xz * x - xx * z) / determinant
    closed = [(straight + way[0] * a + way[1] * b, degrees, radius) for (straight, degrees, radius), way in zip(corners, ways)]
    if any(straight < 0 for straight, _, _ in closed):
        raise ValueError("the ends don't meet: " + ", ".join(f"{straight:.0f}" for straight, _, _ in closed))
    return closed
