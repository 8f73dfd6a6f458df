#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/Label.h"

namespace torvane {

// Types a text letter by letter, some fifty a second. One text is written at a time in the whole game; a new one takes
// the place of the one before.
class TextWriter {
public:
    // `owner` writes: when it goes or rests, the writing ends. Begins after so many seconds.
    void WriteText(Component& owner, std::string message, double timePause, Label& targetText);
    bool isWriting() const { return !m_run.IsDone(); }
    // Shows all of it at once.
    void SkipWriting();

private:
    Ref<Component> m_owner;
    Ref<Label> m_writtenText;
    RoutineHandle m_run;
};

} // namespace torvane
