/*
 * Measures the background's height once at the start, then sets its width in each frame from the
 * text's preferred width.
 */
#include "engine/ui/BadgeScript.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutSize.h"
#include "engine/ui/UserInterface.h"

namespace torvane {

COMPONENT(BadgeScript, "Rectangle")

void BadgeScript::OnStarted() {
    if (!textRt) textRt = Object().GetBelow<Label>()->Object().Get<Rectangle>();
    if (!backgroundRt) backgroundRt = Object().GetBelow<Image>()->Object().Get<Rectangle>();
    // The height is read from a finished layout, and before the text gets its new anchors below.
    RebuildLayout(Object());
    m_height = backgroundRt->ActualSize().y;

    textRt->anchors = {{0.5f, 0}, {0.5f, 1}};
    textRt->pivot = Vector2{0.5f, 0.5f};
    textRt->position = {};
    textRt->size = {};
    Fitter* fitter = textRt->Object().Get<Fitter>();
    if (!fitter) fitter = &textRt->Object().Add<Fitter>();
    fitter->fitsWidth = true;
    fitter->fitsHeight = false;
}

// A text 100 wide with a padding of 20 gives 100 + 2 * 20 = 140.
void BadgeScript::OnFrame() { backgroundRt->size = {textRt->PreferredSize(0).x + 2 * padding, m_height}; }

} // namespace torvane
