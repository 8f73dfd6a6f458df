#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "onboarding/screens/MessageTable.h"
#include "race/model/RaceFlowEvents.h"
#include "race/model/RaceModel.h"

namespace torvane {

// The player wants to go on; the first time he may only get to see the whole text.
struct OnMessageClose {};

// The manager says something. The race may wait meanwhile; it goes on however the message ends.
class OnboardingMessage : public Component {
public:
    void Show(const MessageSettings& settings, std::string words, std::function<void()> closed);
    bool IsOpen() const { return m_isOpen; }
    // The first tap shows the whole text, the second one closes.
    void Tap();
    void Close();
    // Out of sight; what follows it still waits for its end.
    void CloseWithoutDestroy();
    void OnFrame() override;
    void OnDestroyed() override { m_pause.reset(); }

    Ref<SceneObject> dark;
    Ref<SceneObject> anywhere;
    Ref<SceneObject> more;
    Ref<SceneObject> shade;
    Ref<Rectangle> message;
    Ref<Rectangle> bubble;
    Ref<Image> character;
    Ref<Label> text;
    MEMBERS(dark, anywhere, more, shade, message, bubble, character, text)
    OPERATIONS(Tap, CloseWithoutDestroy)

private:
    float HighestPlace() const;
    void PlaceFigure(const MessageSettings& settings);
    void PlaceBubble(bool isOnRight);
    void SlideIn(bool fromRight);
    // What she has said before the practice or the race is over with it.
    template <class Results>
    void HearResults(const Results&) {
        Close();
    }

    bool m_isOpen = false;
    // That lay over the home when she began.
    int m_screens = 0;
    std::function<void()> m_closed;
    RaceHold m_pause;
};

} // namespace torvane
