/*
 * Keeps a chosen index within the options and shows its text in the caption. Open builds a button
 * for each option, whose listener closes the list and calls Set; Set raises `changed` when the
 * value really differs.
 */
#include "engine/ui/DropDown.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/DestroyChildren.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

namespace torvane {

COMPONENT(DropDown, "Rectangle")

void DropDown::SetOptions(std::vector<std::string> newOptions) {
    options = std::move(newOptions);
    SetSilently(value);
    Close();
}

void DropDown::Set(int newValue) {
    const int before = value;
    SetSilently(newValue);
    // Compared after clamping: with three options and a value of 2, Set(9) stays at 2 and tells
    // nobody.
    if (value != before) changed(value);
}

void DropDown::SetSilently(int newValue) {
    // Without options the upper bound is max(0, -1) = 0, so the value becomes 0.
    value = std::clamp(newValue, 0, std::max(0, static_cast<int>(options.size()) - 1));
    ShowChoice();
}

void DropDown::ShowChoice() {
    auto* label = caption ? caption->GetBelow<Label>(SceneObject::Including::Inactive) : nullptr;
    if (label) label->SetText(options.empty() ? "" : options[static_cast<size_t>(value)]);
}

void DropDown::OnCreated() {
    if (outside) outside->AddListener(*this, [this] { Close(); });
}

void DropDown::OnEnabled() {
    Close();
    ShowChoice();
}

void DropDown::Open() {
    if (!rows || !row) return;
    // Rows are made anew at each opening, so they match the present options.
    DestroyChildren(*rows);
    for (size_t i = 0; i < options.size(); ++i) {
        SceneObject& made = Copy(*row, rows.Get());
        if (auto* label = made.GetBelow<Label>(SceneObject::Including::Inactive)) label->SetText(options[i]);
        // The list is closed before listeners of `changed` run.
        made.Get<Button>()->AddListener(*this, [this, i] {
            Close();
            Set(static_cast<int>(i));
        });
    }
    if (list) list->SetActive(true);
}

void DropDown::Close() {
    if (list) list->SetActive(false);
}

bool DropDown::OnPointerClick(const PointerEvent&) {
    Open();
    return true;
}

} // namespace torvane
