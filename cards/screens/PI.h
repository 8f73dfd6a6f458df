#pragma once
#include "engine/ui/Label.h"

namespace torvane {

// A car's performance index beside the most that it may have.
class PI : public Component {
public:
    void Init(int32_t pi, int32_t maxPi) {
        Object().SetActive(true);
        MaxPi = maxPi;
        SetPi(pi);
    }
    void SetPi(int32_t pi) {
        m_pi = pi;
        label->SetText(Format(format, std::to_string(pi), std::to_string(MaxPi)));
    }
    int32_t GetPi() const { return m_pi; }

    int32_t MaxPi = 0;
    Ref<Label> label;
    std::string format = "{0}/{1}";
    MEMBERS(label, format)

private:
    int32_t m_pi = 0;
};

} // namespace torvane
