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
    void SetText(const std::string& text) { messageText->SetText(text); }
    void CloseBox();

    void OnFrame() override;

    Ref<Rectangle> panel;
    Ref<Label> messageText;
    Ref<Button> messageButton;
    Ref<Label> buttonLabel;
    Ref<SceneObject> bottomPanel;
    // Where the box lies with the tabs and without them.
    Ref<SceneObject> hasBottomPos;
    Ref<SceneObject> noBottomPos;
    MEMBERS(panel, messageText, messageButton, buttonLabel, bottomPanel, hasBottomPos, noBottomPos)
    OPERATIONS(CloseBox)

private:
    void Open(const std::string& text, std::function<void()> callBack);
    void CountDown(int seconds);
};

} // namespace torvane
