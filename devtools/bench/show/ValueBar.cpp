/*
 * Writes a value rounded to a whole number, so 49.6 reads 50, and sets its bar.
 */
#include "devtools/bench/show/ValueBar.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(ValueBar, "Rectangle")

void ValueBar::Show(float shown, float share) {
    text->SetText(std::to_string(std::lround(shown)));
    bar->SetSilently(share);
}

} // namespace torvane
