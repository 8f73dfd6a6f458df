"""The slots of the headquarters as the game's rules read them: which cards each takes, and by which number they are in it."""

from cards import CARDS
from levelling import COMMON, EPIC, RARE
from tables import read_table

ANY = -1
RECYCLED = {"common cards": COMMON, "rare cards": RARE, "epic cards": EPIC}


def filters_for(takes, types):
    """One for each kind of card; what is recycled may be of any."""
    if takes in RECYCLED:
        return [card_filter("DEFAULT", ["DEFAULT"], RECYCLED[takes])]
    roles = [role for role in takes.split() if role in types]
    return [card_filter(kind, [role for role in roles if types[role] == kind], ANY)
            for kind in dict.fromkeys(types[role] for role in roles)]


def card_filter(kind, roles, rarity):
    return {"itemCategory": kind, "itemSubcategories": roles, "GTcategory": ANY, "rarity": rarity}


def slots():
    types = {card["ItemSubCategory"]: card["ItemType"] for card in CARDS}
    places = {}
    for row in read_table("slots"):
        place = places[row["building"]] = places.get(row["building"], -1) + 1
        filters = filters_for(row["takes"], types)
        if filters:
            yield slot(row["building"], row["department"], place, row["number"], filters, bool(row["own"]))
    # Each driver's seat is bought with the first slot of his department.
    for department, place, number in (("FIRST_DRIVER", 0, -1), ("SECOND_DRIVER", 4, -2)):
        yield slot("DRIVER", department, place, number, filters_for("DRIVER", types), False)


def slot(building, department, place, number, filters, own):
    return {"building": building, "department": department, "place": place, "number": number,
            "isForOwnCategory": own, "filters": {"slotFilters": filters, "buildingType": building}}
