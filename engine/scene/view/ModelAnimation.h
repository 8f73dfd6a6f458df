#pragma once
#include "engine/scene/view/ModelView.h"

namespace torvane {

// Plays the motions that a model with a skeleton brings along. Time goes by everywhere; the bones are worked out only
// for whoever asks.
class ModelAnimation : public Component {
public:
    // What plays from the start; empty for the model's first.
    std::string clip;
    bool loops = true;
    float speed = 1;
    // Seconds of the way from one motion into the next.
    float fade = 0.25f;
    MEMBERS(clip, loops, speed, fade)

    void OnEnabled() override;
    // Begins it anew. An unknown name is logged and changes nothing.
    void Play(const std::string& name);
    OPERATIONS(Play)
    bool IsPlaying() const;
    // 1 at the clip's end; beyond it while it loops.
    float NormalizedTime() const;

    // Where each of the model's bones takes the corners that it holds, in the model's own place.
    void PlaceBones(std::vector<Pose>& bones) const;

private:
    struct Motion {
        const Model::Clip* clip = nullptr;
        double start = 0;
    };
    float TimeOf(const Motion& motion) const;
    void ShowMotion(const Motion& motion, std::vector<Pose>& nodes) const;

    // What the motions belong to.
    std::shared_ptr<const Model> m_model;
    Motion m_now;
    Motion m_before;
    // Room for the nodes' poses, kept for the next time.
    mutable std::vector<Pose> m_nodes;
    mutable std::vector<Pose> m_nodesBefore;
};

} // namespace torvane
