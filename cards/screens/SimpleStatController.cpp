/*
 * Writes a stat's name and value into their labels and the same text into their shadows. Every
 * part is optional, so a layout without shadows or bar works too.
 */
#include "cards/screens/SimpleStatController.h"

#include "engine/base/Format.h"
#include "engine/base/LetterCase.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(SimpleStatController)

void SimpleStatController::SetStat(std::string_view name, float value) {
    for (Label* label : {statName.Get(), statNameShadow.Get()}) {
        // Keys are in capitals, so "velocity" becomes "ItemStat.VELOCITY".
        if (label) label->SetKey("ItemStat." + ToUpperCase(name));
    }
    for (Label* label : {statValue.Get(), statValueShadow.Get()}) {
        if (label) label->SetText(ToText(value));
    }
}

void SimpleStatController::SetColor(Color newColor) {
    if (fillBar) fillBar->color = newColor;
}

// Read back from the label, so it is the formatted text and empty after ResetValue.
std::string SimpleStatController::GetStatValue() const { return statValue ? statValue->text : std::string(); }

void SimpleStatController::ResetValue() {
    for (Label* label : {statName.Get(), statNameShadow.Get(), statValue.Get(), statValueShadow.Get()}) {
        if (label) label->SetText({});
    }
}

} // namespace torvane
