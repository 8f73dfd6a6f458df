#pragma once
#include "core/content/CarVO.h"
#include "engine/scene/view/ModelView.h"

#include <optional>

namespace torvane {

// Shows one of the game's cars on its object's model view, in any of its liveries. They count from 0.
class CarLiverySwapper : public Component {
public:
    // To try a livery, and to celebrate one that has just become the player's.
    static constexpr float kPreviewSeconds = 0.8f;
    static constexpr float kPurchaseSeconds = 5.5f;

    // In its first livery.
    void SetCar(const CarVO& car);
    // At once. The first one takes the place of a livery that the car lacks.
    void SwapLivery(int liveryIndex);
    // By its id; the first one for that of another car.
    void SwapLiveryById(int liveryId);
    // The livery of that id comes over the one before within that time.
    void FadeToLivery(int liveryId, float seconds);
    bool IsFading() const { return m_fadeSeconds > 0; }

    int GetNumberLivery() const { return static_cast<int>(m_car.Liveries.size()); }
    // While one gives way to another it is the new one already.
    int CarLiveryIndex() const { return m_carLiveryIndex; }

    // By its id; 0 for a car without any.
    int32_t CurrentLivery() const {
        return m_car.Liveries.empty() ? 0 : m_car.Liveries[static_cast<size_t>(m_carLiveryIndex)];
    }

    // Its lamps shine.
    void ActivateFlares(bool show);
    // The middle of its lamps at that end and side of the car, as the car sees them; none where it has no lamps.
    std::optional<Vector3> LampsTowards(Vector3 corner) const;

    // A car that can't be seen wears what it was to wear.
    void OnDisabled() override { EndFade(); }
    void OnFrame() override;

private:
    ModelView& View() const { return *Object().Get<ModelView>(); }
    int IndexOf(int liveryId) const;
    int Limited(int liveryIndex) const;
    void EndFade();

    CarVO m_car;
    int m_carLiveryIndex = 0;
    float m_fadeSeconds = 0;
    float m_fadeTime = 0;
    // What the paint's own material gives way to while a fade runs.
    std::shared_ptr<const Material> m_paint;
};

} // namespace torvane
