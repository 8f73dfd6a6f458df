"""The racing records of the cars ("items.car"). Their cards are in cards.py."""

from tables import Table

TOP_SPEED = [140, 153, 168, 186, 206]       # by category GT4 to HYP; also scales the lateral grip

# The physics of every car. Torque, stiffness, drag and reliability are replaced by what the car's card gives.
PHYSICS = {"Wheelbase": 8, "B": 1.3, "C": 1.3, "Mass": 5000, "Inertia": 7500, "Braking": 1000, "Torque": 3250,
           "CorneringStiffness": -170, "MaxGrip": 170, "AeroDrag": 7.3, "CarBoost": 1, "GasCapacity": 100,
           "GasEconomy": 0.0039, "Reliability": 50}


def Cars():
    return Table("cars", texts=("colour", "body"))


def LiveryIds():
    """Livery ids by car: the car's id and two digits from 01."""
    return {row["car"]: [row["car"] * 100 + number for number, column in enumerate(("first", "second", "third", "fourth"), 1)
                         if row[column]] for row in Table("liveries")}


def Documents():
    liveries = LiveryIds()
    for car in Cars():
        record = {"Id": car["id"], "Name": car["name"], "HexColor": car["colour"], **PHYSICS,
                  "TopSpeed": TOP_SPEED[car["gt"]], "GT": car["gt"], "Team": car["team"], "Liveries": liveries[car["id"]]}
        yield f"items.car.{car['id']}", {"_item": record}
