/*
 * Writes one value per driver or team into up to four places and lights the best. All three ways
 * in end in Set, which takes the side from the place: 0 and 1 are the player's, 2 and 3 the
 * rival's.
 */
#include "race/entry/screens/StatsLine.h"

#include "engine/base/Texts.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/World.h"

#include <cmath>

namespace torvane {

COMPONENT(StatsLine)

namespace {

constexpr size_t kPlayer = 0;
// A line for two teams uses the first place of each side, 0 and 2.
constexpr size_t kRival = 2;

} // namespace

void StatsLine::GenerateLine(int player, int rival) {
    Set(kPlayer, std::to_string(player), player >= rival);
    Set(kRival, std::to_string(rival), rival >= player);
}

void StatsLine::GenerateLine(const std::array<int, 4>& all) {
    const int best = std::ranges::max(all);
    // Equal best values are all lit.
    for (size_t i = 0; i < all.size(); ++i) Set(i, std::to_string(all[i]), all[i] == best);
}

void StatsLine::InitPercent(float player, float rival) {
    const auto text = [](float value) {
        // Values above 100 show as 100, and fractions are dropped: 12.7 becomes +12. The sign is
        // put in front separately, hence the abs.
        const int shown = static_cast<int>(std::min(value, 100.0f));
        return (value < 0 ? "-" : "+") + System<Texts>().Get("Generic.Percent", std::abs(shown));
    };
    // With -30 against -20 the player's -30 is lit.
    const bool isLowerBetter = player < 0 || rival < 0;
    Set(kPlayer, text(player), isLowerBetter ? player <= rival : player >= rival);
    Set(kRival, text(rival), isLowerBetter ? rival <= player : rival >= player);
}

void StatsLine::Set(size_t place, std::string text, bool isBest) {
    const bool isPlayers = place < kRival;
    values[place]->SetText(std::move(text));
    marks[place]->Object().SetActive(true);
    // The others keep the colours they have.
    if (!isBest) return;
    const Color color = isPlayers ? playerColor : rivalColor;
    const Color strong = color.WithAlpha(0.31f);
    const Color weak = color.WithAlpha(0.09f);
    values[place]->color = color;
    marks[place]->color = isPlayers ? strong : weak;
    // The rival's shade mirrors the player's.
    marks[place]->rightColor = isPlayers ? weak : strong;
}

} // namespace torvane
