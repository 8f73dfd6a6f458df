#pragma once

namespace torvane {

// How a motion spends its time.
enum class Ease {
    Linear,
    InSine,
    OutSine,
    InOutSine,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuart,
    OutQuart,
    InOutQuart,
    InExpo,
    OutExpo,
    InOutExpo,
    InBack,
    OutBack,
    InOutBack,
    OutElastic,
    OutBounce,
};

// The share of the way made after that share of the time. Back eases go beyond the target by the overshoot.
float ApplyEase(Ease ease, float time, float overshoot = 1.70158f);

} // namespace torvane
