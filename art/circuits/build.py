#!/usr/bin/env python3
"""Writes the circuits from the shapes beside it. Run it after every change of a shape:

    python3 art/circuits/build.py [folder for pictures of the shapes]

A shape begins with facts ("name: value") and goes on with its corners in driving order: x and z on a map of any scale, and
the radius in metres. The start line and the pits lie between the last corner and the first.
"""

import json
import math
import sys
from pathlib import Path

import lines
import pits
import speeds
from picture import draw
from shape import fit_corners, Road

SHAPES = Path(__file__).parent / "shapes"
DATA = Path(__file__).parents[2] / "content" / "Data"

SAMPLES = 1000              # the race's points on a line
PLACES = 14
KINDS = [(0, 5), (1, 9)]    # sprint and endurance, with their laps
TIRE_WEAR = {"LOW": 0.75, "MED": 1, "HIGH": 1.5}
ROOM = 90                   # metres between two parts of a road, for all that stands beside both
ENDURANCE_IDS = 14          # a place's endurance race follows its sprint by so many


def read(path):
    facts, corners = {}, []
    for line in path.read_text(encoding="utf-8").splitlines():
        if not line.strip() or line.startswith("#"):
            continue
        if ":" in line:
            name, value = line.split(":", 1)
            facts[name.strip()] = value.strip()
        else:
            corners.append(tuple(float(cell) for cell in line.split("|")))
    return facts, fit_corners(corners, float(facts["length"]))


def turned(heading):
    """The world's turn about its upright axis grows to the right."""
    return {"x": 0, "y": round(math.sin(-heading / 2), 5), "z": 0, "w": round(math.cos(heading / 2), 5)}


def grid(road):
    """Cars have the ground's two directions the other way round."""
    places = []
    for place in range(PLACES):
        metres = road.length - 12 - 8 * place
        x, z = road.beside(metres, 2.2 if place % 2 == 0 else -2.2)
        places.append({"position": {"x": round(z, 2), "y": round(x, 2)}, "rotation": turned(road.headings[road.index(metres)])})
    return places


def ground(number, facts, road):
    way = lines.WayPoints(road)
    lane = pits.Lane(road, facts)
    offsets = [lines.ideal(way), [0] * len(way.metres), [lane.offset(metres) for metres in way.metres]]
    limits = speeds.corner_limits(road)
    track, sectors = [], []
    for line, beside in enumerate(offsets):
        points = way.place(beside)
        distances = lines.distances_along(points)
        track.append({"ID": line, "m_wayPoints": [{"ID": k, "position": {"x": round(x, 2), "y": round(z, 2)}}
                                                  for k, (x, z) in enumerate(points)]})
        # The race's points begin one of their steps before the first way-point.
        first = distances[-1] / SAMPLES
        sectors.append(speeds.sectors(road, limits, [metres + first for metres in distances],
                                      (lane.slow, lane.fast) if line == 2 else None))
    return {"Id": number, "SceneName": facts["scene"], "RacingTrack": {"ID": number, "m_racingLines": track},
            "GridPositions": grid(road), "PitStopInfos": lane.infos(), "PitLane": lane.volumes(),
            "SpeedSectors": {"m_sectors": sectors}, "TireWear": TIRE_WEAR[facts["tyres"]]}


def detail(number, facts, corners, road):
    chances = [pair.split() for pair in facts["weather"].split(",")]
    if sum(int(chance) for _, chance in chances) != 100:
        raise ValueError("the weathers' chances don't add up to 100")
    return {"Id": number, "Name": facts["scene"], "Description": facts["description"], "Location": facts["location"],
            "SceneName": facts["scene"], "Latitude": float(facts["latitude"]), "Longitude": float(facts["longitude"]),
            "Lenght": round(road.length), "Turns": len(corners), "TrackLength": f"{road.length / 1000:.3f} km",
            "TurnsCount": str(len(corners)), "AvgLapSpeed": facts["speed"], "TireStress": facts["tyres"],
            "Weather": facts["sky"], "Temperature": int(facts["temperature"]), "TrackTemp": int(facts["track temperature"]),
            "MiniMapFlagPosition": facts.get("flag", "UpRight"), "MiniMapOffsetX": 0, "MiniMapOffsetY": 0,
            "WeatherConfiguration": [int(weather) for weather, _ in chances],
            "WeatherProbability": [int(chance) for _, chance in chances]}


def write(name, records):
    text = ",\n".join(json.dumps(record, ensure_ascii=False, separators=(",", ":")) for record in records)
    (DATA / f"{name}.json").write_text(f"[\n{text}\n]\n", encoding="utf-8")


def main():
    circuits, grounds, details = [], [], []
    shapes = sorted((read(path) for path in SHAPES.glob("*.txt")), key=lambda shape: int(shape[0]["id"]))
    for facts, corners in shapes:
        number = int(facts["id"])
        road = Road(corners, pits.START)
        if corners[0][0] < pits.START + pits.END:
            raise ValueError(f"{facts['scene']}: the first straight of {corners[0][0]:.0f} m is too short for the pits")
        if not 4000 <= road.length <= 5600 or road.nearest_itself() < ROOM:
            raise ValueError(f"{facts['scene']}: {road.length:.0f} m long, {road.nearest_itself():.0f} m from itself")
        grounds.append(ground(number, facts, road))
        details.append(detail(number, facts, corners, road))
        for kind, laps in KINDS:
            circuits.append({"Id": number + kind * ENDURANCE_IDS, "Available": 1, "UnlockLevel": 1,
                             "SceneName": facts["scene"], "Type": kind, "LapNb": laps, "Weather": facts["sky"],
                             "CircuitDataId": number, "CircuitDetailId": number})
        if len(sys.argv) > 1:
            draw(Path(sys.argv[1]) / f"{facts['scene']}.png", grounds[-1])
        print(f"{facts['scene']}: {road.length:.0f} m, {len(corners)} corners")
    write("Circuits", sorted(circuits, key=lambda circuit: circuit["Id"]))
    write("CircuitsData", grounds)
    write("CircuitsDetail", details)


if __name__ == "__main__":
    main()
