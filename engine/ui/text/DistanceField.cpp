/*
 * Turns an outline into a picture of distances. The constructor first finds the picture's frame,
 * then lets each line lower the squared distances of the pixels around it and mark where it
 * crosses each row. At the end the marks, summed from left to right, tell inside from outside and
 * give the distance its sign. The outline has to be closed, and the spread above 0, as it is a
 * divisor.
 */
#include "engine/ui/text/DistanceField.h"

#include <algorithm>
#include <cmath>

namespace torvane {

DistanceField::DistanceField(std::span<const OutlineLine> outline, int spread) {
    if (outline.empty()) return;
    Vector2 low = outline[0].from;
    Vector2 high = low;
    // The starts are enough: in a closed outline each end is another line's start.
    for (const OutlineLine& line : outline) {
        low = Min(low, line.from);
        high = Max(high, line.from);
    }
    // With a spread of 4, x from 1.3 to 6.5 gives left = 1 - 4 = -3 and width = 7 + 4 + 3 = 14.
    left = static_cast<int>(std::floor(low.x)) - spread;
    top = static_cast<int>(std::ceil(high.y)) + spread;
    width = static_cast<int>(std::ceil(high.x)) + spread - left;
    height = top - static_cast<int>(std::floor(low.y)) + spread;

    const auto size = static_cast<size_t>(width) * static_cast<size_t>(height);
    const auto reach = static_cast<float>(spread);
    // Pixels that no line reaches keep the full spread, which comes out as 0 outside and 255
    // inside.
    std::vector<float> squares(size, reach * reach);
    std::vector<int> turns(size);
    for (const OutlineLine& line : outline) {
        Measure(line, spread, squares);
        CountTurns(line, turns);
    }
    pixels.resize(size);
    for (size_t row = 0; row < size; row += static_cast<size_t>(width)) {
        int turn = 0;
        for (size_t i = row; i < row + static_cast<size_t>(width); ++i) {
            turn += turns[i];
            const float distance = turn != 0 ? std::sqrt(squares[i]) : -std::sqrt(squares[i]);
            // With a spread of 4, 1 pixel inside gives 160 and 2 outside give 64. The deepest
            // inside would be 256, hence the clamp.
            pixels[i] = static_cast<uint8_t>(std::clamp(128 + distance * 128 / reach, 0.0f, 255.0f));
        }
    }
}

// Only pixels within reach of the line can be nearest to it.
void DistanceField::Measure(const OutlineLine& line, int spread, std::vector<float>& squares) const {
    const Vector2 along = line.to - line.from;
    const float length = Dot(along, along);
    // This is the length squared; a line without any would divide by zero below.
    if (length <= 0) return;
    const auto [lowX, highX] = std::minmax(line.from.x, line.to.x);
    const auto [lowY, highY] = std::minmax(line.from.y, line.to.y);
    const int firstX = std::max(static_cast<int>(std::floor(lowX)) - spread - left, 0);
    const int endX = std::min(static_cast<int>(std::ceil(highX)) + spread - left, width);
    const int firstY = std::max(top - spread - static_cast<int>(std::ceil(highY)), 0);
    const int endY = std::min(top + spread - static_cast<int>(std::floor(lowY)), height);
    for (int y = firstY; y < endY; ++y) {
        float* row = squares.data() + y * width;
        // Rows count downwards but y goes up, so the middle of row y lies at top - y - 0.5.
        const float gapY = static_cast<float>(top - y) - 0.5f - line.from.y;
        for (int x = firstX; x < endX; ++x) {
            const float gapX = static_cast<float>(left + x) + 0.5f - line.from.x;
            // How far along the line its nearest point lies, held between its two ends.
            const float way = std::clamp((gapX * along.x + gapY * along.y) / length, 0.0f, 1.0f);
            const float restX = gapX - way * along.x;
            const float restY = gapY - way * along.y;
            row[x] = std::min(row[x], restX * restX + restY * restY);
        }
    }
}

// The outline turns around what is inside of it: each line counts for the pixels on its right.
void DistanceField::CountTurns(const OutlineLine& line, std::vector<int>& turns) const {
    const bool isUp = line.to.y > line.from.y;
    const Vector2 low = isUp ? line.from : line.to;
    const Vector2 high = isUp ? line.to : line.from;
    const auto topEdge = static_cast<float>(top);
    // Of the rows whose middles lie from the lower end up to, but not on, the upper one.
    const int first = static_cast<int>(std::floor(topEdge - high.y - 0.5f)) + 1;
    // With top 10, a line from y 2 to 5 gets the rows 5 to 7, whose middles are 4.5, 3.5 and 2.5.
    // Leaving out the upper end keeps a corner of two lines from counting twice.
    const int last = static_cast<int>(std::floor(topEdge - low.y - 0.5f));
    for (int y = first; y <= last; ++y) {
        const float middle = topEdge - static_cast<float>(y) - 0.5f;
        // A level line never gets here, as its last row comes before its first, so the divisor
        // isn't 0.
        const float x = low.x + (high.x - low.x) * (middle - low.y) / (high.y - low.y);
        // The first pixel whose middle is on or right of the crossing: 2.5 from the left gives 2,
        // 2.6 gives 3.
        const int pixel = static_cast<int>(std::ceil(x - static_cast<float>(left) - 0.5f));
        turns[static_cast<size_t>(y * width + std::clamp(pixel, 0, width - 1))] += isUp ? 1 : -1;
    }
}

} // namespace torvane
