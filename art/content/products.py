"""The products of the store: content/Data/StoreProducts.json."""

from progress import divisions
from tables import read_table

PREFIX = "com.vxm.torvane."
TYPES = {"again": 0, "once": 1, "runs": 2}
OTHER, CURRENCY, ITEM = 0, 1, 2
CURRENCIES = ("SOFT", "HARD", "TRADETOKEN")
DISCOUNTS = (20, 30)


def payout(text):
    """"300 HARD", "2 GOLD", "1 CARD 4801", "LIVERY 101404" or "RACEPASS"."""
    words = text.split()
    amount = int(words.pop(0)) if words[0].isdigit() else 1
    kind, data = words[0], " ".join(words[1:])
    if kind in CURRENCIES:
        return {"type": CURRENCY, "subtype": kind, "quantity": amount, "data": ""}
    if data:
        return {"type": ITEM, "subtype": kind, "quantity": amount, "data": data}
    if kind == "value" or "_" in kind and not kind.startswith("THEMATIC") or kind == "RACEPASS":
        return {"type": OTHER, "subtype": kind.upper(), "quantity": amount, "data": ""}
    return {"type": ITEM, "subtype": "BOOSTER", "quantity": amount, "data": kind}


def product(name, kind, price, holds):
    return {"id": PREFIX + name, "type": TYPES[kind], "price": price, "currencyCode": "EUR",
            "payouts": [payout(text.strip()) for text in holds.split(",")]}


def pack_of_division(name, league):
    return product(name, "again", 2.99 + league,
                   f"{150 + 60 * league} HARD, {40000 * (league + 1)} SOFT, 1 SILVER, 1 THEMATIC_FACTORY, 3 value")


def pack_of_league(name, league):
    return product(name, "again", 9.99 + 2 * league,
                   f"{700 + 150 * league} HARD, {150000 * (league + 1)} SOFT, 2 GOLD, 1 THEMATIC_DRIVER, 4 value")


def products():
    for row in read_table("products", texts=("holds",)):
        yield product(row["product"], row["type"], row["price"], row["holds"])
        if str(row["product"]).endswith("credits"):
            for discount in DISCOUNTS:
                price = round(row["price"] * (100 - discount)) / 100
                yield product(f"{row['product']}discount{discount}", row["type"], price, row["holds"])
    for _, milestone in divisions():
        if "specialOfferID" in milestone:
            name = milestone["specialOfferID"].removeprefix(PREFIX)
            yield pack_of_division(name, int(name[1]) - 1)
        if "leaguePackId" in milestone:
            name = milestone["leaguePackId"].removeprefix(PREFIX)
            yield pack_of_league(name, int(name[1]))
