"""Where drivers lift. Cars have no brakes, so a corner's limit begins long before it. Drivers count on slowing down faster
than their cars do, and lose the rest of their speed in the corner: old tyres and a gentle pace cost more time that way.
"""

import math

STRAIGHT = 205              # faster than any car
PITS = 60
GRIP = 65                   # corner speed squared over radius
# A good car: what its wheels push with, and what air and road take.
TORQUE, DRAG, ROLLING, MASS = 3500, 6.4, 1000, 10000
BRAVERY = 1.4               # so much faster than it does, drivers believe it to slow down
MARGIN = 8                  # metres before the corner at which its speed should be reached


def corner_speed(bend):
    return min(STRAIGHT, math.sqrt(GRIP / abs(bend))) if bend else STRAIGHT


def rolls(speed):
    """What a metre without throttle takes of the speed."""
    return BRAVERY * (ROLLING + DRAG * speed) / MASS


def gains(speed):
    return max(0, 100 * TORQUE / speed - ROLLING - DRAG * speed) / MASS


def corner_limits(road):
    """The corner whose limit holds at each point of the road, as its speed; STRAIGHT where none does."""
    count = len(road.points)
    corner = [corner_speed(bend) for bend in road.bends]
    margin = round(MARGIN / road.step)
    # Backwards, the speed from which a car still slows down in time, and the corner for which it does.
    allowed, target = [STRAIGHT] * count, [STRAIGHT] * count
    speed, goal = STRAIGHT, STRAIGHT
    for i in reversed(range(2 * count)):
        i %= count
        here = corner[(i + margin) % count] if corner[(i + margin) % count] < corner[i] else corner[i]
        speed += rolls(speed) * road.step
        if here <= speed:
            speed, goal = here, here
        allowed[i], target[i] = speed, goal
    # Forwards, the speed that a car reaches. It lifts where that meets what is allowed.
    limits, speed = [STRAIGHT] * count, 60.0
    for i in range(2 * count):
        i %= count
        speed = min(speed + gains(speed) * road.step, allowed[i])
        limits[i] = target[i] if speed >= allowed[i] else STRAIGHT
    return limits


def sectors(road, limits, distances, pits=None):
    """The stored sectors of a line. `distances` are its metres at even shares of the road; `pits` a first and last place."""
    def along(metres):
        share = metres / road.length * (len(distances) - 1)
        k = min(int(share), len(distances) - 2)
        return distances[k] + (distances[k + 1] - distances[k]) * (share - k)

    starts, speeds = [0], []
    for i, limit in enumerate(limits):
        metres = i * road.step
        if pits and (metres < pits[1] or metres > pits[0]):
            limit = min(limit, PITS)
        if not speeds:
            speeds.append(limit)
        elif limit != speeds[-1]:
            starts.append(along(metres))
            speeds.append(limit)
    return {"position": [round(start, 1) for start in starts], "maxVelocity": [round(speed, 1) for speed in speeds]}
