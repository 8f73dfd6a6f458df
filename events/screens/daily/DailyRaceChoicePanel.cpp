/*
 * Runs the screen of the day's races and keeps its cards in step with DailyRaces while it is open.
 * Open activates the object, OnEnabled fills in background, tokens and races, and events then
 * refresh single parts. ShowRaces lays the list out by index at each opening, whereas ReplaceRaces
 * leaves cards in place while their race is listed and animates the changes. m_cards runs parallel
 * to places, with an empty Ref where no card stands.
 */
#include "events/screens/daily/DailyRaceChoicePanel.h"

#include "core/audio/SoundManager.h"
#include "core/events/EventService.h"
#include "core/scenes/FaderManager.h"
#include "engine/scene/ComponentClass.h"
#include "events/rules/ChallengeRace.h"
#include "events/rules/DailyPopups.h"
#include "player/money/EconomyService.h"
#include "ui/common/CoversHome.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(DailyRaceChoicePanel)

namespace {

constexpr float kFadeSeconds = 0.5f;

} // namespace

void DailyRaceChoicePanel::OnCreated() {
    m_cards.resize(places.size());
    m_races.changed.Add(*this, [this] {
        // While the panel is closed nothing needs to move, as OnEnabled lays the races out at the
        // next opening.
        if (IsActive()) ReplaceRaces();
    });
    EventService& news = System<EventService>();
    news.AddListener(*this, &DailyRaceChoicePanel::HearWish);
    news.AddListener(*this, &DailyRaceChoicePanel::HearCurrency);
    System<RewardClaims>().changed.Add(*this, [this] { HearClaim(); });
}

void DailyRaceChoicePanel::Open() {
    CoversHome::CloseAll();
    Object().SetActive(true);
    System<FaderManager>().FadeFromBlack(kFadeSeconds);
}

void DailyRaceChoicePanel::Close() {
    System<SoundManager>().PlaySoundCancel();
    Object().SetActive(false);
    System<FaderManager>().FadeFromBlack(kFadeSeconds);
}

void DailyRaceChoicePanel::OpenDocumentation() { System<PopupController>().Open(DailyRaceExplanation{}); }

void DailyRaceChoicePanel::OnEnabled() {
    const bool isVip = HasVipLook();
    normalBg->SetActive(!isVip);
    vipBg->SetActive(isVip);
    ShowTokens();
    // Should an earlier try have failed.
    Forget(m_races.SetupRaces());
    // The set-up isn't waited for: this shows what is known now, and later changes come through
    // `changed`.
    ShowRaces();
}

void DailyRaceChoicePanel::HearClaim() {
    for (const auto& card : m_cards) {
        if (card) card->UpdateLayout();
    }
}

void DailyRaceChoicePanel::ShowTokens() {
    const int32_t amount = System<EconomyService>().GetCurrency(Currency::Type::Tradetoken);
    tokens->SetText(Format("{0} / {1}", amount, EconomyService::MAX_TOKEN));
}

void DailyRaceChoicePanel::ShowRaces() {
    const std::vector<DailyRaceData>& races = m_races.GetRaces();
    for (size_t i = 0; i < m_cards.size(); ++i) {
        const bool isKnown = i < races.size();
        places[i]->SetActive(isKnown);
        if (!isKnown) continue;
        // A card left from an earlier opening is filled anew, so that no second one is copied into
        // its place.
        if (m_cards[i]) {
            m_cards[i]->SetDailyRace(races[i].ID);
        } else {
            AddCard(i, races[i].ID);
        }
    }
}

void DailyRaceChoicePanel::ReplaceRaces() {
    std::vector<size_t> free;
    for (size_t i = 0; i < m_cards.size(); ++i) {
        if (m_cards[i] && m_races.Find(m_cards[i]->RaceId())) {
            m_cards[i]->UpdateLayout();
            continue;
        }
        free.push_back(i);
        // Leave just starts a clip. The reference is dropped at once, so the place can take a new
        // card while the old one still falls away.
        if (m_cards[i]) m_cards[i]->Leave();
        m_cards[i] = {};
    }
    // With cards for races 1, 2 and 3 and a list of 1, 3 and 4, the middle place comes free: 1 and
    // 3 are found on their cards and skipped, and 4 goes there. Once no place is free, further
    // races are passed over.
    for (const DailyRaceData& race : m_races.GetRaces()) {
        const auto isShown = [&](const Ref<DailyRaceButton2>& card) { return card && card->RaceId() == race.ID; };
        if (free.empty() || std::ranges::any_of(m_cards, isShown)) continue;
        places[free.front()]->SetActive(true);
        AddCard(free.front(), race.ID).Follow();
        free.erase(free.begin());
    }
}

DailyRaceButton2& DailyRaceChoicePanel::AddCard(size_t place, int32_t race) {
    m_cards[place] = Copy(*raceButtonPrefab, places[place].Get()).Get<DailyRaceButton2>();
    m_cards[place]->SetDailyRace(race);
    return *m_cards[place];
}

} // namespace torvane
