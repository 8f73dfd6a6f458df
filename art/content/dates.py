"""Fills in the marked dates of the documents, as the game does when it reads them (docs/content.md)."""

import json
import re
from datetime import date, timedelta

MARK = re.compile(r'"\{(season|seasonEnd|weekday)(?::(\d+))?\}"')


def season_of(day):
    """The number of the season, which is a month: January 2026 is 1."""
    return (day.year - 2026) * 12 + day.month


def resolve(text, today):
    def value(mark):
        kind, number = mark.group(1), int(mark.group(2) or 0)
        if kind == "weekday":
            return json.dumps(str(today + timedelta(days=(number - today.isoweekday()) % 7)))
        season = season_of(today)
        if number:                                              # the month's season that is nearest to today
            season += (number - season + 5) % 12 - 5
        if kind == "season":
            return str(season)
        return json.dumps(str(date(2026 + season // 12, season % 12 + 1, 1)))
    return MARK.sub(value, text)
