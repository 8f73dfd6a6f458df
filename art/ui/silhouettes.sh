#!/usr/bin/env bash
# Draws what stands for a picture that is missing: a driver's outline, and the pictures of players. Needs ImageMagick.
set -euo pipefail
cd "$(dirname "$0")/../../content"

outline() { # top colour, lower colour, picture
    convert -size 512x640 "gradient:$1-$2" \( -size 512x640 xc:black -fill white \
        -draw 'path "M 36,640 C 40,500 90,462 186,436 L 326,436 C 422,462 472,500 476,640 Z"' \
        -draw 'path "M 118,268 C 112,140 180,84 262,84 C 350,84 400,150 396,262 L 388,366 C 384,398 366,412 336,412 L 190,412 C 158,412 132,392 128,356 Z"' \
        -fill 'gray(22%)' \
        -draw 'path "M 176,236 C 176,222 184,214 198,214 L 396,214 C 400,250 396,282 392,310 L 216,310 C 194,310 180,298 178,276 Z"' \
    \) -alpha off -compose CopyOpacity -composite "$3"
}
framed() { # outline, top and lower colour of the ground, picture
    convert -size 420x420 "gradient:$2-$3" \( "$1" -resize 368x460 \) -gravity north -geometry +0-4 -composite "$4"
}
outline '#8190A6' '#3A475C' Inventory/Transparent/Unknown.png
framed Inventory/Transparent/Unknown.png '#222A37' '#0B0E14' Inventory/Unknown.png
framed Inventory/Transparent/Unknown.png '#36404F' '#151A23' Pictures/Player.png
trap 'rm -f gold.png' EXIT
outline '#FFC53D' '#8A5A10' gold.png
framed gold.png '#3A2C12' '#151A23' Pictures/PlayerVIP.png
