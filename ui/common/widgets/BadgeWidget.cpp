/*
 * Copies its own label's text and colour to the second label late in the frame; equal text isn't
 * set again.
 */
#include "ui/common/widgets/BadgeWidget.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(BadgeWidget, "Label")

void BadgeWidget::OnLateFrame() {
    const Label& own = *Object().Get<Label>();
    if (doNotEditText->text != own.text) doNotEditText->SetText(own.text);
    doNotEditText->color = own.color;
}

} // namespace torvane
