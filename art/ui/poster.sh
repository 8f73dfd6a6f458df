#!/usr/bin/env bash
# Photographs the car behind the boot screen: art/ui/Poster.xml becomes content/UI/Boot.jpg. Needs ImageMagick.
set -euo pipefail
cd "$(dirname "$0")/../.."
cmake --build --preset default --target snapshot
trap 'rm -f content/Scenes/Poster.xml build/poster.png' EXIT
cp art/ui/Poster.xml content/Scenes/
build/snapshot Scenes/Poster build/poster.png 1126 1126
convert build/poster.png -quality 88 content/UI/Boot.jpg
