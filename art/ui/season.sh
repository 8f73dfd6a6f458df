#!/usr/bin/env bash
# Draws the emblem of a season that has none of its own: a checkered flag on a leaning plate. Needs ImageMagick.
set -euo pipefail
cd "$(dirname "$0")/../../content"

checks='skewX -16.5'
for row in 0 1 2 3; do
    for column in 0 1 2 3 4; do
        if ((row % 2 == column % 2)); then
            left=$((405 + column * 110)) top=$((292 + row * 110))
            checks+=" rectangle $left,$top $((left + 110)),$((top + 110))"
        fi
    done
done
layer() { # upper and lower colour, what is drawn
    convert -size 1024x1024 "gradient:$1-$2" \( -size 1024x1024 xc:black -fill white -draw "$3" \) \
        -alpha off -compose CopyOpacity -composite miff:-
}
{
    layer '#F4FFC2' '#86A800' 'polygon 250,120 1000,120 774,904 24,904'
    layer '#2A3444' '#0B0E14' 'polygon 276,154 956,154 748,870 68,870'
    layer '#FFFFFF' '#D6FF2E' "$checks"
} | convert miff:- -background none -flatten -resize 512x512 Pictures/Seasons/Logo.png
