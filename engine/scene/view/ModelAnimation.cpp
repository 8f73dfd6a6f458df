/*
 * Plays a model's clips and turns them into poses for its bones. Play notes a clip and the clock's
 * time, and PlaceBones works the poses out anew from that clock, so nothing is advanced between
 * calls. Both motions point to clips of m_model, which Play sets along with them.
 */
#include "engine/scene/view/ModelAnimation.h"

#include "engine/base/Log.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(ModelAnimation)

void ModelAnimation::OnEnabled() {
    m_now = {};
    m_before = {};
    const auto* view = Object().Get<ModelView>();
    if (view && view->GetModel() && !view->GetModel()->clips.empty()) Play(clip);
}

void ModelAnimation::Play(const std::string& name) {
    const auto* view = Object().Get<ModelView>();
    const auto model = view ? view->GetModel() : nullptr;
    const Model::Clip* found = model ? model->FindClip(name) : nullptr;
    if (!found) {
        Log::Warning(Object().Name() + " has no motion " + name);
        return;
    }
    // The old clip's node numbers fit only its own model, so a change of model starts without a
    // fade.
    m_before = model == m_model ? m_now : Motion();
    m_now = {found, World::Current().clock.Time()};
    m_model = model;
}

float ModelAnimation::TimeOf(const Motion& motion) const {
    const float time = static_cast<float>(World::Current().clock.Time() - motion.start) * speed;
    const float length = motion.clip->length;
    if (length <= 0) return 0;
    return loops ? std::fmod(time, length) : std::min(time, length);
}

bool ModelAnimation::IsPlaying() const { return IsActive() && m_now.clip && (loops || NormalizedTime() < 1); }

float ModelAnimation::NormalizedTime() const {
    // Without a clip or a length it counts as finished. In a loop it grows past 1: at speed 1, a
    // time of 5 in a clip of length 2 gives 2.5.
    if (!m_now.clip || m_now.clip->length <= 0) return 1;
    return static_cast<float>(World::Current().clock.Time() - m_now.start) * speed / m_now.clip->length;
}

void ModelAnimation::ShowMotion(const Motion& motion, std::vector<Pose>& nodes) const {
    nodes.clear();
    // Rest poses come first, as Show leaves nodes without tracks untouched.
    for (const Model::Node& node : m_model->nodes) nodes.push_back(node.pose);
    m_model->Show(*motion.clip, TimeOf(motion), nodes);
}

void ModelAnimation::PlaceBones(std::vector<Pose>& bones) const {
    bones.clear();
    if (!m_now.clip) return;
    ShowMotion(m_now, m_nodes);
    const float since = static_cast<float>(World::Current().clock.Time() - m_now.start);
    if (m_before.clip && since < fade) {
        ShowMotion(m_before, m_nodesBefore);
        for (size_t i = 0; i < m_nodes.size(); ++i) {
            // With a fade of 0.4, a time of 0.1 since the start gives a quarter of the new motion.
            // Scale isn't blended but taken from the new one at once.
            m_nodes[i] = {Lerp(m_nodesBefore[i].position, m_nodes[i].position, since / fade),
                          Slerp(m_nodesBefore[i].rotation, m_nodes[i].rotation, since / fade), m_nodes[i].scale};
        }
    }
    // Parents stand before their children.
    for (size_t i = 0; i < m_nodes.size(); ++i) {
        const int parent = m_model->nodes[i].parent;
        if (parent >= 0) m_nodes[i] = m_nodes[static_cast<size_t>(parent)] * m_nodes[i];
    }
    for (const Model::Bone& bone : m_model->bones) {
        // With the nodes at rest the two cancel out, which leaves the corners where the mesh has
        // them.
        bones.push_back(m_nodes[static_cast<size_t>(bone.node)] * bone.rest);
    }
}

} // namespace torvane
