"""The pits: a lane beside the first straight with a box for each team, and the places that notice cars in it."""

import math

import lines

START = 330                 # metres from the last corner to the start line
TEAMS = 7
BEGIN, END = 280, 260       # the lane leaves and meets the road so far from the start line
SPACING = 32                # metres from one box to the next: a car waits between them without standing in anybody's way
ASIDE = 5.5                 # from the lane to the cars in the boxes
LAST_BOX = -15              # metres from the last box to the start line


class Lane:
    def __init__(self, road, facts):
        self.road = road
        self.side = 1 if facts.get("pits", "right") == "left" else -1
        # Cars drive slowly from here on, and up to there.
        self.slow = road.length - BEGIN
        self.fast = END - lines.RAMP

    def offset(self, metres):
        return lines.lane_offset(metres, self.road.length, BEGIN, END, self.side)

    def infos(self):
        def point(metres):
            return round(metres % self.road.length / self.road.length * 1000)

        return {"m_pitStopEntrance": point(-BEGIN), "m_pitStopExit": point(END),
                "m_pitStopPoint": point(-LAST_BOX - SPACING * (TEAMS - 1) / 2), "m_pitStopTimer": 2.5,
                "m_pitStopTimerAddition": 36,
                "m_enduranceTimerAddition": 48}

    def _point(self, metres, aside=0.0):
        """`aside` leads from the lane away from the road."""
        x, z = self.road.beside(metres, self.offset(metres % self.road.length) + self.side * aside)
        return {"x": round(x, 2), "y": round(z, 2)}

    def _volume(self, metres, aside=0.0, width=4.0, depth=2.0):
        heading = self.road.headings[self.road.index(metres)]
        return {"position": self._point(metres, aside), "halfSize": {"x": width, "y": depth},
                "angle": round(math.remainder(-heading, 2 * math.pi), 5)}

    def _box(self, team):
        box = -LAST_BOX - SPACING * (TEAMS - 1 - team)
        path = [(-4, ASIDE), (2, ASIDE), (8, ASIDE), (13, 1.5), (20, 0), (30, 0)]
        return {"path": [self._point(box + ahead, aside) for ahead, aside in path],
                "wait": self._volume(box - 13, width=8.0), "enter": self._volume(box - 9, width=8.0), "stopPoint": self._volume(box, ASIDE, 2.5, 1),
                "exit": self._volume(box + 16)}

    def volumes(self):
        return {"enter": self._volume(-BEGIN + lines.RAMP - 5), "garages": [self._box(team) for team in range(TEAMS)],
                "cameraExit": self._volume(END - lines.RAMP - 15), "exit": self._volume(END - lines.RAMP)}
