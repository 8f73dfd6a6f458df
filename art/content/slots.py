"""The slots of the headquarters as the game's rules read them: which cards each takes, and by which number they are in it."""

from cards import CARDS
from levelling import COMMON, EPIC, RARE
from tables import Table

ANY = -1
RECYCLED = {"common cards": COMMON, "rare cards": RARE, "epic cards": EPIC}


def Filters(takes, types):
    """One for each kind of card; what is recycled may be of any."""
    if takes in RECYCLED:
        return [Filter("DEFAULT", ["DEFAULT"], RECYCLED[takes])]
    roles = [role for role in takes.split() if role in types]
    return [Filter(kind, [role for role in roles if types[role] == kind], ANY)
            for kind in dict.fromkeys(types[role] for role in roles)]


def Filter(kind, roles, rarity):
    return {"itemCategory": kind, "itemSubcategories": roles, "GTcategory": ANY, "rarity": rarity}


def Slots():
    types = {card["ItemSubCategory"]: card["ItemType"] for card in CARDS}
    places = {}
    for row in Table("slots"):
        place = places[row["building"]] = places.get(row["building"], -1) + 1
        filters = Filters(row["takes"], types)
        if filters:
            yield Slot(row["building"], row["department"], place, row["number"], filters, bool(row["own"]))
    # Each driver's seat is bought with the first slot of his department.
    for department, place, number in (("FIRST_DRIVER", 0, -1), ("SECOND_DRIVER", 4, -2)):
        yield Slot("DRIVER", department, place, number, Filters("DRIVER", types), False)


def Slot(building, department, place, number, filters, own):
    return {"building": building, "department": department, "place": place, "number": number,
            "isForOwnCategory": own, "filters": {"slotFilters": filters, "buildingType": building}}
