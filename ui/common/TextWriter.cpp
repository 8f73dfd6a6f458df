/*
 * Types a text by raising the label's visibleCharacters in a routine, where -1 means the whole
 * text. WriteText first finishes the text before it, then runs the routine on the owner.
 */
#include "ui/common/TextWriter.h"

#include "engine/scene/World.h"

#include <cmath>

namespace torvane {
namespace {

Routine Write(Ref<Label> text, double pause) {
    constexpr float kSecondsPerLetter = 0.02f;
    co_await Seconds(pause);
    // A label that is gone, inactive or already shown in full ends the typing.
    while (text && text->IsActive() && text->visibleCharacters >= 0) {
        const float share = World::Current().clock.FrameTime() / kSecondsPerLetter;
        // At least one letter a frame: a frame of 1/30 s gives 1.67, rounded to 2, while 1/120 s
        // gives 0.42, which would round to 0 and stand still.
        text->visibleCharacters += std::max(1, static_cast<int>(std::nearbyint(share)));
        if (text->visibleCharacters >= text->CharacterCount()) break;
        co_await NextFrame();
    }
    if (text) text->visibleCharacters = -1;
}

} // namespace

void TextWriter::WriteText(Component& owner, std::string message, double timePause, Label& targetText) {
    SkipWriting();
    targetText.SetText(std::move(message));
    // Hidden before the routine starts, so that nothing shows during the pause.
    targetText.visibleCharacters = 0;
    m_owner = owner;
    m_writtenText = targetText;
    m_run = owner.StartRoutine(Write(targetText, timePause));
}

void TextWriter::SkipWriting() {
    if (!isWriting()) return;
    if (m_owner) m_owner->StopRoutine(m_run);
    if (m_writtenText) m_writtenText->visibleCharacters = -1;
    // An empty handle counts as done, which makes isWriting false.
    m_run = {};
}

} // namespace torvane
