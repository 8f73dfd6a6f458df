/*
 * Holds one value for each side and lights the greater. Either side may arrive first, and each
 * change compares both again.
 */
#include "social/screens/TeamStatLine.h"

#include "core/locale/LocalizationHelpers.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(TeamStatLine)

using LocalizationHelpers::GetNumberFormated;

void TeamStatLine::Clear() {
    m_left.reset();
    m_right.reset();
    leftValue->SetText("-");
    rightValue->SetText("-");
    ShowBetter();
}

void TeamStatLine::SetScore(Score& side, Label& label, double score) {
    // Ratings are kept in tenths: 4.46 and 4.54 both become 45, are shown as 4.5, and neither is
    // lit.
    side = std::llround(isRating ? score * 10 : score);
    label.SetText(isRating ? GetNumberFormated(static_cast<float>(*side) / 10, "N1") : GetNumberFormated(*side));
    ShowBetter();
}

void TeamStatLine::ShowBetter() {
    const auto show = [&](Label& label, SceneObject& light, const Color& lit, const Score& own, const Score& other) {
        // While a side is unknown, or both are equal, neither is better.
        const bool isBetter = own && other && *own > *other;
        light.SetActive(isBetter);
        label.color = isBetter ? lit : plainColor;
    };
    show(*leftValue, *leftLight, leftColor, m_left, m_right);
    show(*rightValue, *rightLight, rightColor, m_right, m_left);
}

} // namespace torvane
