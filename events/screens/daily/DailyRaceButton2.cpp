/*
 * Fills a race's card from its record and turns a tap into what the race's status calls for. The
 * card keeps the id alone and looks the record up in DailyRaces when it needs it, so once a race
 * has left the list, the card stays as it was and a tap does nothing. SetDailyRace fills in
 * everything, while UpdateLayout refreshes just what depends on the status.
 */
#include "events/screens/daily/DailyRaceButton2.h"

#include "core/content/RacingContent.h"
#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"
#include "events/looks/ObjectiveText.h"
#include "events/rules/DailyPrizes.h"
#include "events/screens/daily/DailyRaceText.h"
#include "garage/cars/CarResourcesLoader.h"
#include "race/entry/rules/RaceRequests.h"
#include "race/entry/rules/Tickets.h"
#include "shop/rules/OfferPopups.h"
#include "ui/common/CircuitPlate.h"
#include "ui/common/Pictures.h"
#include "ui/common/PriceText.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(DailyRaceButton2, "Rectangle")

namespace {

void Show(const std::vector<Ref<SceneObject>>& parts, bool isShown) {
    for (const auto& part : parts) part->SetActive(isShown);
}

} // namespace

void DailyRaceButton2::OnCreated() {
    m_button = Object().Get<Button>();
    m_button->SetListener(*this, [this] { Press(); });
}

void DailyRaceButton2::SetDailyRace(int32_t id) {
    m_id = id;
    const DailyRaceData* race = m_races.Find(id);
    if (!race) return;
    ShowSubject(*race);
    ShowCircuit(*race);
    // A reward that can't be read leaves the tile as it was.
    if (const auto prize = RewardOf(race->Reward)) reward->Show(*prize);
    timer->SetEndDate(race->endTime);
    SetPrice(*fee, FeeOf(ChallengeOf(*race)));
    UpdateLayout();
}

void DailyRaceButton2::ShowSubject(const DailyRaceData& race) {
    const auto kind = static_cast<size_t>(race.RaceType);
    for (size_t i = 0; i < looks.size(); ++i) looks[i]->SetActive(i == kind);
    // A kind without a colour throws here, while the loop above would merely hide all the looks.
    standardBackground->color = grounds.at(kind);
    standardBackground->Object().SetActive(!race.VIP);
    Show(vipLook, race.VIP);
    raceTitle->SetText(TitleOf(race));
    carPicture->picture = CarResourcesLoader::GetSpriteById(CarSpriteType::ThreeQuarter, race.Car);
    categoryPicture->picture = CategoryBadge(race.League);
}

void DailyRaceButton2::ShowCircuit(const DailyRaceData& race) {
    Object().Get<CircuitPlate>()->Show(System<RacingContent>().circuits.Get(race.Track));
    SetObjective(*objective, ChallengeOf(race));
}

void DailyRaceButton2::UpdateLayout() {
    using Status = DailyRaceData::Status;
    const DailyRaceData* race = m_races.Find(m_id);
    if (!race) return;
    Show(waiting, race->DRStatus == Status::Waiting);
    Show(rewarding, race->DRStatus == Status::Rewarding);
    Show(collected, race->DRStatus == Status::Collected);
    // A claim under way turns the button off whatever race it is for, so this must run again when
    // claims change; DailyRaceChoicePanel sees to that.
    m_button->isInteractable = race->DRStatus != Status::Collected && !System<RewardClaims>().IsClaiming();
}

void DailyRaceButton2::Press() {
    const DailyRaceData* race = m_races.Find(m_id);
    if (!race) return;
    // A waiting race is still to be driven. Any other status goes on to Collect, though a
    // collected race has its button turned off by UpdateLayout.
    if (race->DRStatus == DailyRaceData::Status::Waiting) return LaunchRace(*race);
    Forget(m_races.Collect(m_id));
}

void DailyRaceButton2::LaunchRace(const DailyRaceData& race) const {
    if (m_races.MayEnter(race)) {
        EventService::Raise(OnRaceWanted{TicketForDaily(race)});
    } else {
        System<PopupController>().Open(VipSubscription{});
    }
}

} // namespace torvane
