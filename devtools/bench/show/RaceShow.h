#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Task.h"
#include "engine/scene/Template.h"

namespace torvane {

// Lets a bench's cars race in the game's own race scene, without the phases that lead into a race and out of it.
class RaceShow : public Component {
public:
    void OnStarted() override { Forget(Open()); }
    void OnFixedStep() override;
    void OnLateFrame() override;

    // What is drawn over the circuit; the tab key hides it.
    std::shared_ptr<const Template> drawings;
    // Steps of the race in one of the game's, while it is shown fast.
    int frameSkip = 10;
    MEMBERS(drawings, frameSkip)

protected:
    virtual int CircuitId() const = 0;
    // Puts the cars where they begin.
    virtual void Begin() = 0;
    // One step of the race, and how many seconds it was.
    virtual float Step() = 0;

    bool IsShown() const { return m_isShown; }
    // The cars anew, where the race has them, and a look at one of them.
    void ShowCars(int target);
    void Follow(int car);

    bool m_next = false;
    int m_currentTarget = 0;

private:
    Task<> Open();

    bool m_isShown = false;
    Ref<SceneObject> m_drawings;
};

} // namespace torvane
