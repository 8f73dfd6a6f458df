"""The cars: their racing records ("items.car") and what the other documents need of them."""

from tables import read_table

CATEGORIES = ["GT4", "GT3", "GT2", "GTE", "HYP"]
BLUEPRINTS = {"GR300": [6, 5, 3], "GR400": [8, 6, 4], "GR600": [12, 8, 5], "GR700": [16, 10, 6], "HYP": [20, 16, 16]}
TOP_SPEED = [140, 153, 168, 186, 206]       # by category GT4 to HYP; also scales the lateral grip
HEADROOM = [60, 80, 110, 145, 190]          # how far parts can raise a car above its own stats, by category

# The physics of every car. Torque, stiffness, drag and reliability are replaced by what the car's card gives.
PHYSICS = {"Wheelbase": 8, "B": 1.3, "C": 1.3, "Mass": 10000, "Inertia": 15000, "Braking": 1000, "Torque": 3250,
           "CorneringStiffness": -170, "MaxGrip": 170, "AeroDrag": 7.3, "CarBoost": 1, "GasCapacity": 100,
           "GasEconomy": 0.0039, "Reliability": 50}

CARS = read_table("cars", texts=("colour", "body"))
# Those whose blueprints the game gives; the others are sold by the store alone.
GATHERED = [car for car in CARS if not car["season"]]
# Livery ids by car: the car's id and two digits from 01.
PAINTS = {row["car"]: {row["car"] * 100 + number: row[column]
                       for number, column in enumerate(("first", "second", "third", "fourth"), 1) if row[column]}
          for row in read_table("liveries")}
LIVERIES = {car: list(paints) for car, paints in PAINTS.items()}
LIVERY_NAMES = {livery: " ".join(paint.split()[4:]) for paints in PAINTS.values() for livery, paint in paints.items()}


def blueprints(car):
    """How many of them make the car."""
    return list(BLUEPRINTS.values())[car["gt"]][car["rarity"]]


def stats(car):
    own = [("Acceleration", car["accel"]), ("Top_Speed", car["speed"]), ("Reliability", car["reliab"]),
           ("Handling", car["handl"])]
    return own + [("PIMax", sum(value for _, value in own) + HEADROOM[car["gt"]])]


def documents():
    for car in CARS:
        record = {"Id": car["id"], "Name": car["name"], "HexColor": car["colour"], **PHYSICS,
                  "TopSpeed": TOP_SPEED[car["gt"]], "GT": car["gt"], "Team": car["team"],
                  "Liveries": LIVERIES[car["id"]]}
        yield f"items.car.{car['id']}", {"_item": record}
