#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextInput.h"

namespace torvane {

// The page on which the game's makers give themselves cards and cash.
class CardTestingUI : public Component {
public:
    // Over whatever is shown; once.
    static void Open();
    void Close() { Destroy(Object()); }

    void GrantCash();
    void GrantCardByID();
    // What takes a moment says so first.
    void GrantAllInventory();

    Ref<Label> debugContent;
    Ref<TextInput> grantCash;
    Ref<TextInput> grantCardByID;
    MEMBERS(debugContent, grantCash, grantCardByID)
    OPERATIONS(Close, GrantCash, GrantCardByID, GrantAllInventory)
};

} // namespace torvane
