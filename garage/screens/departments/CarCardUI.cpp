/*
 * Shows one car as a card with its names, lock text, blueprint progress and pictures. Setup has to
 * come first, since the other methods read the car from m_data. UpdateStatus picks the look and
 * refreshes lock and progress with it, while the pictures are loaded and dropped separately
 * through ShowPictures.
 */
#include "garage/screens/departments/CarCardUI.h"

#include "core/content/RacingContent.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Resources.h"
#include "engine/ui/Button.h"
#include "garage/cars/CarResourcesLoader.h"
#include "garage/screens/ShownCar.h"
#include "garage/screens/UnlockLeague.h"

namespace torvane {

COMPONENT(CarCardUI, "Rectangle")

namespace {

// The result is the name of an animator state, and UpdateStatus also compares it as text. Any
// status not named here counts as being collected.
const char* LookOf(CarUnlockStatus status) {
    switch (status) {
        case CarUnlockStatus::LOCKED:
        case CarUnlockStatus::WAITING_CATEGORY_UNLOCK: return "Locked";
        case CarUnlockStatus::OWNED: return "Owned";
        case CarUnlockStatus::EQUIPPED: return "Equipped";
        case CarUnlockStatus::WAITING_UNLOCK:
        case CarUnlockStatus::FIRST_CAR_UNLOCK: return "Unlock";
        default: return "InProgress";
    }
}

} // namespace

void CarCardUI::OnCreated() {
    // m_data is read at the tap, so a card that was set up again reports its latest car.
    Object().Get<Button>()->AddListener(*this, [this] { OnCardButtonInvoke(m_data); });
}

void CarCardUI::Setup(const CarCardData& data) {
    m_data = data;
    Object().SetName(Format("Card{0}", data.IconID));
    const std::string name = NameOf(*data.Car, data.IconID).model;
    carName->SetText(name);
    closedName->SetText(name);
    groupName->SetText(LocalizationHelpers::GetGRCategoryText(data.Car->GTcategory()));
    carLogo->picture = CarResourcesLoader::GetLogo(data.Car->Id());
}

void CarCardUI::UpdateStatus(bool takesJokers) {
    const CarUnlockStatus status = GetDisplayStatus(m_data);
    // Taking jokers outranks the status, whatever that is.
    const std::string look = takesJokers ? "JokerBP" : LookOf(status);
    ShowLock();
    ShowProgress(look == "JokerBP" || look == "InProgress");
    animatorCardState->Play(look);
}

void CarCardUI::ShowLock() {
    const int32_t category = m_data.Car->GTcategory();
    switch (m_data.Status) {
        case CarLiveryUnlockStatus::AVAILABLE_SHOP: groupLocked->SetKey("HQUI.SHOP"); break;
        case CarLiveryUnlockStatus::AVAILABLE_RACEPASS: groupLocked->SetKey("RacePass.RacePass"); break;
        // A league also brings blueprints for the next category's cars, so a car of category 3
        // names the league that unlocks category 2.
        default: groupLocked->SetKey("WorkshopUI.UnlockInCategory", UnlockLeagueOf(category - 1));
    }
}

// A car comes out of its drawing, blueprint by blueprint.
void CarCardUI::ShowProgress(bool isBuilding) {
    const Item& car = *m_data.Car;
    // The threshold is raised to at least 1 to avoid dividing by zero. 3 of 12 gives 0.25, while
    // 15 of 12 gives 1.25 and is cut to 1 below.
    const float share = static_cast<float>(car.Count()) / static_cast<float>(std::max(1, car.CardThreshold));
    progression->fillAmount = std::min(1.0f, share);
    // The picture is filled only as far as the progress while the car is being collected, and
    // otherwise it is whole.
    carImage->fillAmount = isBuilding ? progression->fillAmount : 1;
    carBPTexts->SetText(Format("{0}/{1}", car.Count(), car.CardThreshold));
    tradableImage->SetActive(m_isTradable && isBuilding);
}

void CarCardUI::ShowPictures(bool show) {
    // Hiding lets go of both pictures. Showing loads them only when none is set, so repeated calls
    // cost nothing, and pictures for another car need a hide in between.
    if (!show) {
        carImage->picture = drawing->picture = nullptr;
    } else if (!carImage->picture) {
        const std::string name = System<RacingContent>().cars.Get(m_data.Car->Id()).Name;
        carImage->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::Card, m_data.IconID);
        drawing->picture = System<Resources>().Load<Picture>("Pictures/Cards/Drawings/ThreeQuarter/" + name);
    }
}

void CarCardUI::SetTradable(bool isTradable) {
    // Kept because ShowProgress decides on the mark again at each update of the status.
    m_isTradable = isTradable;
    tradableImage->SetActive(isTradable && animatorCardState->IsIn("InProgress"));
}

} // namespace torvane
