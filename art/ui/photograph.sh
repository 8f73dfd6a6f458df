#!/usr/bin/env bash
# Photographs the cars behind the boot screen and the curtain between scenes. Needs ImageMagick.
set -euo pipefail
cd "$(dirname "$0")/../.."
cmake --build --preset default --target snapshot
trap 'rm -f content/Scenes/Photograph.xml build/photograph.png' EXIT

photograph() { # scene, picture, width, height
    mkdir -p "$(dirname "$2")"
    cp "art/ui/$1.xml" content/Scenes/Photograph.xml
    build/snapshot Scenes/Photograph build/photograph.png "$3" "$4"
    convert build/photograph.png -quality 88 "$2"
}
photograph Boot content/UI/Boot.jpg 1126 1126
photograph Loading content/Pictures/Seasons/LoadingScreen.jpg 1126 2436
photograph TipRear content/Tips/DEFAULT.jpg 986 520
photograph TipCars content/Tips/TwoCars.jpg 986 520
photograph TipWheel content/Tips/WatchTyres.jpg 986 520
