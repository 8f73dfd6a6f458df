#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

namespace torvane {

// A small box with one button that doesn't keep the player from anything. It stands above the tabs while they show.
class MessageBoxController : public Component {
public:
    // A press on the button closes it, and then calls back.
    void SetMessageBox(const std::string& text, const std::string& buttonText, bool showButton = true,
                       std::function<void()> callBack = nullptr);
    // Closes by itself; the button counts the seconds.
    void SetTimedMessageBox(const std::string& text, int seconds, std::function<void()> callBack = nullptr);
    void SetText(const std::string& text) { m_message->SetText(text); }
    void CloseBox();

    void OnFrame() override;

    Ref<Rectangle> m_panel;
    Ref<Label> m_message;
    Ref<Button> m_messageButton;
    Ref<Label> m_buttonText;
    Ref<SceneObject> m_bottomPanel;
    // Where the box lies with the tabs and without them.
    Ref<SceneObject> m_hasBottomPos;
    Ref<SceneObject> m_noBottomPos;
    MEMBERS(m_panel, m_message, m_messageButton, m_buttonText, m_bottomPanel, m_hasBottomPos, m_noBottomPos)
    OPERATIONS(CloseBox)

private:
    void Open(const std::string& text, std::function<void()> callBack);
    void CountDown(int seconds);
};

} // namespace torvane
