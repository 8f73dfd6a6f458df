/*
 * Plays a transition by replacing the model's materials with ones of the switcher shader and
 * moving their edge a little each frame. End gives up these materials by setting the model anew,
 * or takes the model away if it was to vanish. It runs when the time is over, when the component
 * is disabled and before another transition starts.
 */
#include "hq/screens/place/BuildingSwitcher.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/World.h"

namespace torvane {

COMPONENT(BuildingSwitcher, "ModelView")

void BuildingSwitcher::PlayTransition(const Transition& transition) {
    // Finishes a rise that is still running, so that the model's own materials are back before
    // their pictures are read below.
    End();
    if (!IsActive() || !View().GetModel()) return;
    m_transition = transition;
    m_elapsed = 0;
    m_isPlaying = true;
    for (int i = 0; i < static_cast<int>(View().Materials().size()); ++i) {
        const auto& original = View().Materials()[static_cast<size_t>(i)];
        const auto switcher = std::make_shared<Material>(Shader::BuildingSwitcher, original->Name());
        switcher->SetPicture("_Diffuse", original->GetPicture("_MainTex"));
        switcher->SetNumber("_Cutoff", 0.9f);
        switcher->SetNumber("_ShowBuilding", transition.makeVisible ? 1 : 0);
        switcher->SetNumber("_Height", transition.height);
        View().SetMaterial(i, switcher);
    }
    SetEdge(transition.startValue);
}

void BuildingSwitcher::OnFrame() {
    if (!m_isPlaying) return;
    m_elapsed += World::Current().clock.FrameTime();
    // Ending here keeps the edge from running past its end value.
    if (m_elapsed >= m_transition.duration) return End();
    // With the default edge and a duration of 2 seconds, it stands at -500 after half a second.
    SetEdge(std::lerp(m_transition.startValue, m_transition.endValue, m_elapsed / m_transition.duration));
}

void BuildingSwitcher::SetEdge(float value) {
    for (int i = 0; i < static_cast<int>(View().Materials().size()); ++i) {
        View().OwnMaterial(i).SetNumber("_LiverySwitcher", value);
    }
}

void BuildingSwitcher::End() {
    // Without a running transition nothing happens, so disabling an idle switcher leaves its model
    // alone.
    if (!std::exchange(m_isPlaying, false)) return;
    // A model that is set anew has its own materials again.
    View().SetModel(m_transition.makeVisible ? View().GetModel() : nullptr);
}

} // namespace torvane
