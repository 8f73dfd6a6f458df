#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

namespace torvane {

// Asks staff whether to play on with another team. It ends with the question: no account is touched.
class ReplaceMyAccountButton : public Component {
public:
    // Shows it to staff, from the beginning.
    void Init(std::string playerId);
    void Press();
    OPERATIONS(Press)

    void OnEnabled() override;
    void OnDisabled() override { m_playerId.clear(); }

    Ref<Button> button;
    Ref<Label> label;
    MEMBERS(button, label)

private:
    std::string m_playerId;
    bool m_isAsked = false;
};

} // namespace torvane
