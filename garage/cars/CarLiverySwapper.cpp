/*
 * Puts a car's model on the view and changes the picture on its paint, at once or by a fade. A
 * fade replaces the paint with a material that holds both liveries, and OnFrame moves its switch
 * value until EndFade puts the paint back. Setting a car, swapping and fading all end a running
 * fade first, so at most one is under way. The lamps are handled apart from the paint, through
 * their own material.
 */
#include "garage/cars/CarLiverySwapper.h"

#include "engine/base/Log.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/World.h"
#include "garage/cars/CarResourcesLoader.h"

namespace torvane {
namespace {

// Materials are looked up by these names. A model without one gives a negative index, which the
// callers check before they use it.
constexpr const char* kPaint = "Paint";
constexpr const char* kLamps = "Standard Lamps";
// The switcher's ends: the old livery alone, and the new one.
constexpr float kStartSwitchValue = -5;
constexpr float kEndSwitchValue = 5;

// The gloss of a paint under the names of the shader that shows two liveries.
std::shared_ptr<Material> MakeSwitcher(const Material& paint) {
    // Keeps the paint's name, because OnFrame and EndFade look for this material as "Paint" too.
    const auto switcher = std::make_shared<Material>(Shader::LiverySwitcher, paint.Name());
    switcher->SetColor("_Color", paint.GetColor("_Color"));
    switcher->SetNumber("_Metalic", paint.Number("_Metalic"));
    // Copied one by one, since the two shaders spell some names differently, such as _smoothness
    // and _Smoothness.
    switcher->SetNumber("_Smoothness", paint.Number("_smoothness"));
    switcher->SetNumber("_Smoothness_Max", paint.Number("_Smoothness_Max"));
    switcher->SetNumber("_Fresnel_Power", paint.Number("_fresnel_power"));
    return switcher;
}

} // namespace

COMPONENT(CarLiverySwapper)

void CarLiverySwapper::SetCar(const CarVO& car) {
    // Has to come before the new model: the fade's paint belongs to the old one and must go back
    // there.
    EndFade();
    m_car = car;
    m_carLiveryIndex = 0;
    // A model wears its first livery from the start.
    View().SetModel(CarResourcesLoader::Get3DModelPrefab(car));
}

void CarLiverySwapper::SwapLivery(int liveryIndex) {
    EndFade();
    // The index changes even if the model has no paint or the livery no picture; only the look
    // stays as it was then.
    m_carLiveryIndex = Limited(liveryIndex);
    const int paint = View().FindMaterial(kPaint);
    const auto livery = CarResourcesLoader::GetLivery(m_car, m_carLiveryIndex);
    if (paint >= 0 && livery) View().OwnMaterial(paint).SetPicture("_Diffuse", livery);
}

void CarLiverySwapper::SwapLiveryById(int liveryId) { SwapLivery(IndexOf(liveryId)); }

int CarLiverySwapper::IndexOf(int liveryId) const {
    const auto found = std::ranges::find(m_car.Liveries, liveryId);
    return found == m_car.Liveries.end() ? 0 : static_cast<int>(found - m_car.Liveries.begin());
}

void CarLiverySwapper::FadeToLivery(int liveryId, float seconds) {
    // A fade cut short jumps to its target first, so the new one starts from that livery and not
    // from a mixture.
    EndFade();
    const int before = std::exchange(m_carLiveryIndex, IndexOf(liveryId));
    const int paint = View().FindMaterial(kPaint);
    const auto livery = CarResourcesLoader::GetLivery(m_car, m_carLiveryIndex);
    // Without a real change, a paint, a picture or an active object there is nothing to fade, and
    // the livery is set at once.
    if (m_carLiveryIndex == before || paint < 0 || !livery || !IsActive()) return SwapLivery(m_carLiveryIndex);
    // Kept so that EndFade can give the view back the very material it had.
    m_paint = View().Materials()[static_cast<size_t>(paint)];
    const auto switcher = MakeSwitcher(*m_paint);
    switcher->SetPicture("_CarPaint_A", m_paint->GetPicture("_Diffuse"));
    switcher->SetPicture("_Carpaint_B", livery);
    View().SetMaterial(paint, switcher);
    m_fadeSeconds = seconds;
    m_fadeTime = 0;
}

void CarLiverySwapper::ActivateFlares(bool show) {
    const int lamps = View().FindMaterial(kLamps);
    if (lamps < 0) return;
    // Its opacity is the strength of the glow.
    const Color shining = View().model->materials[static_cast<size_t>(lamps)]->GetColor("_Emission");
    // The factor applies to the model's own colour, not to the view's current one. An opacity of 1
    // becomes 0.08 however often the lamps are switched off, and switching on brings back the full
    // 1.
    constexpr float kWithoutPower = 0.08f;
    View().OwnMaterial(lamps).SetColor(
        "_Emission", show ? shining : Color{shining.r, shining.g, shining.b, shining.a * kWithoutPower});
}

std::optional<Vector3> CarLiverySwapper::LampsTowards(Vector3 corner) const {
    const int material = View().FindMaterial(kLamps);
    if (material < 0) return {};
    std::vector<Vector3> lamps;
    for (const Mesh& mesh : View().model->meshes) {
        if (mesh.material != material) continue;
        // Only the signs of x and z count. A corner of (1, 0, -1) takes points with positive x and
        // negative z; points on either axis belong to no corner.
        std::ranges::copy_if(mesh.positions, std::back_inserter(lamps),
                             [corner](Vector3 place) { return place.x * corner.x > 0 && place.z * corner.z > 0; });
    }
    if (lamps.empty()) return {};
    // The middle of the surrounding box, so a part of the lamp with many points doesn't pull it to
    // its side.
    return Box::Around(lamps).center;
}

void CarLiverySwapper::OnFrame() {
    if (!IsFading()) return;
    m_fadeTime += World::Current().clock.FrameTime();
    if (m_fadeTime >= m_fadeSeconds) return EndFade();
    // Halfway, such as 0.4 of 0.8 seconds, the value is 0, midway between -5 and 5.
    const float value = std::lerp(kStartSwitchValue, kEndSwitchValue, m_fadeTime / m_fadeSeconds);
    View().OwnMaterial(View().FindMaterial(kPaint)).SetNumber("_LiverySwitcher", value);
}

// Keeps the index within the liveries, which CurrentLivery relies on. A car without any also gets
// 0.
int CarLiverySwapper::Limited(int liveryIndex) const {
    if (liveryIndex >= 0 && liveryIndex < GetNumberLivery()) return liveryIndex;
    Log::Warning(
        Format("Trying to set a livery that is out of bounds : liveryindex = {0} but car {1} only has {2} "
               "liveries",
               liveryIndex, m_car.Name, GetNumberLivery()));
    return 0;
}

void CarLiverySwapper::EndFade() {
    // The time is cleared before anything else. SwapLivery below calls EndFade again, and that
    // call must find no fade and return.
    if (std::exchange(m_fadeSeconds, 0.0f) <= 0) return;
    View().SetMaterial(View().FindMaterial(kPaint), std::exchange(m_paint, nullptr));
    SwapLivery(m_carLiveryIndex);
}

} // namespace torvane
