/*
 * Leads from the paid entry to the visible race. The search answers through events, and a found
 * rival passes through a task into a routine, both ways ending in Leave and LoadRace. With a rival
 * that way has two halves: PresentRival ends at an animator trigger, and the camera's flash starts
 * EndSequence. m_isLeaving ties it together: Cancel and Leave set it, and tasks look at it after
 * waiting. The screen outlives the change of scene and hides the race's canvases until the race
 * reports that it can be seen.
 */
#include "race/entry/screens/VersusScreen.h"

#include "analytics/AnalyticsService.h"
#include "backend/client/MSCallHelper.h"
#include "core/audio/MusicManager.h"
#include "core/audio/SoundManager.h"
#include "core/boot/IdleManager.h"
#include "core/scenes/ChangeScene.h"
#include "core/scenes/FaderManager.h"
#include "core/services/PlayerStatus.h"
#include "engine/base/Texts.h"
#include "engine/device/Alerts.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"
#include "engine/ui/UserInterface.h"
#include "player/record/UserService.h"
#include "race/entry/rules/RaceEntry.h"
#include "race/entry/rules/RankedResults.h"
#include "race/entry/rules/RankedStart.h"
#include "race/entry/screens/EntryPictures.h"
#include "race/model/RaceModel.h"

namespace torvane {

COMPONENT(VersusScreen)

namespace {

// OpponentId has to be among the participants, since the result of the search is dereferenced as
// it is.
const RacePlayer& FindRival() {
    const std::vector<RacePlayer>& teams = System<RaceModel>().Participants;
    return *std::ranges::find(teams, System<PlayerModel>().OpponentId, &RacePlayer::Id);
}

// Only touches that began in this frame count, so a resting finger doesn't keep restarting the
// delay in EndSequence.
bool IsTouched() {
    return std::ranges::any_of(World::Current().input.Touches(),
                               [](const Touch& touch) { return touch.phase == Touch::Phase::Began; });
}

// It stands over the way home, and waits there for an answer.
Task<> TellFailedSearch() {
    // Nothing here uses the screen, which HearFailed destroys right after starting this task.
    const Texts& texts = System<Texts>();
    co_await System<Alerts>().Show(
        {texts.Get("RaceStart.NoRival_Title"), texts.Get("RaceStart.NoRival"), {texts.Get("Generic.OK")}});
}

} // namespace

void VersusScreen::OnCreated() {
    IdleManager& idle = System<IdleManager>();
    idle.ToDestroyOnReset.emplace_back(Object());
    idle.saving.Add(*this, [] { GiveEntryFeeBack(); });
    World::Current().scenes.loaded.Add(*this, [this](const Scene& scene, LoadMode) { Cover(scene); });
}

void VersusScreen::OnStarted() {
    EventService& events = System<EventService>();
    // HearRace is needed after LoadRace has called RemoveAll, hence the lasting kind of listener.
    events.AddLastingListener(*this, &VersusScreen::HearFound);
    events.AddLastingListener(*this, &VersusScreen::HearFailed);
    events.AddLastingListener(*this, &VersusScreen::HearRace);
    System<FaderManager>().FadeIn(1);
    // Nobody leaves the tutorial's races.
    cancelButton->SetActive(System<PlayerStatus>().IsMainTutorialDone());
    flashTrigger->flashed.Add(*this, [this] { StartRoutine(EndSequence()); });
    cars->chosen.Add(*this, [this] { ShowPlayersCar(); });
    // In all others the car belongs to the race, and there is nobody to meet.
    const bool isRanked = System<RaceTicket>().IsRanked();
    // Has to come before Count is read below, which decides where the lower panel stands.
    if (isRanked) cars->Init();
    studio->shadowCar->SetActive(isRanked);
    if (!isRanked) waitingText->SetKey("RaceStart.FillingGrid");
    if (cars->Count() < 2) bottomPanel->position.y = bottomPanelYAnchoredPos;
    ShowPlayersCar();
    const RaceModel& race = System<RaceModel>();
    for (const auto& card : {circuit, circuitDetails, specialCircuit}) card->Show(race.Circuit(), race.race.weather);
    // Started last, with the listeners in place, because the search answers by events.
    Forget(SearchAfterLastRace());
}

void VersusScreen::OnDestroyed() {
    // While the world itself shuts down, nothing outside this object is touched any more.
    if (!World::IsRunning()) return;
    System<OpponentSearch>().Cancel();
    // The frame ends here and is drawn next, so that they have to lie in their places already.
    for (const Ref<Canvas>& screen : m_covered) {
        // A canvas may have gone since it was covered.
        if (!screen) continue;
        screen->SetEnabled(true);
        RebuildLayout(screen->Object());
    }
}

// The last ranked race's cups count for the next one.
Task<> VersusScreen::SearchAfterLastRace() {
    if (!System<RaceTicket>().IsRanked()) co_return Search();
    const bool isSettled = co_await System<RankedResults>().Finish();
    // The player may have turned back during the wait. Without this check he would pay for a race
    // that he has already left.
    if (!Exists() || m_isLeaving) co_return;
    if (isSettled) {
        // Paid only once the last race is settled, and before the search, whose failure leads to
        // Cancel and so to the fee's return.
        PayEntryFee();
        Search();
    } else {
        // Treated like a search that found nobody: the same message, then home.
        HearFailed({});
    }
}

void VersusScreen::Search() {
    // MeetRival reports the time since this moment, so the wait for the last race's results isn't
    // part of it.
    m_matchmakingStart = World::Current().clock.Time();
    const RaceTicket& race = System<RaceTicket>();
    const int tutorialRace = System<PlayerModel>().TutoStep;
    if (tutorialRace == -1 || !race.IsRanked()) {
        System<OpponentSearch>().FindOpponents(race);
    } else {
        // Steps outside the range take the nearest end: 5 asks for 2, and -3 for 0.
        System<OpponentSearch>().FindTutorialOpponents(std::clamp(tutorialRace, 0, 2));
    }
}

void VersusScreen::HearFailed(const OnOpponentSearchFailed&) {
    Forget(TellFailedSearch());
    Cancel();
}

void VersusScreen::Cancel() {
    // Tests and sets in one go, so that a second tap, or a failure after a tap, doesn't return the
    // fee twice. Leave sets the flag too, which makes a late Cancel do nothing.
    if (std::exchange(m_isLeaving, true)) return;
    Log::Information("[Versus Screen] TurnOffVersusScreen");
    System<OpponentSearch>().Cancel();
    GiveEntryFeeBack();
    System<RaceModel>().Reset(true);
    System<MusicManager>().StopMusic();
    System<MusicManager>().PlaySoundLoop("HQ_ambiant", 0.015f);
    System<EventService>().RemoveAll();
    System<ChangeScene>().ReturnHome();
    Destroy(Object());
}

// Guests have no profile, and without a duel nobody is met. It is only shown: one that can't be had stops no race.
Task<> VersusScreen::MeetRival(std::string rivalId) {
    // rivalId is a copy, because the event that brought it needn't live until the request is
    // answered.
    loadingBar->SetActive(true);
    System<AnalyticsService>().RecordEvent(
        TRVGameEvent("matchmaking_screen")
            .AddParam("matchmaking_time", World::Current().clock.Time() - m_matchmakingStart)
            .AddParams({Attribute::PlayerAttributes, Attribute::UserId, Attribute::DeviceName}));
    const bool isRanked = System<RaceTicket>().IsRanked();
    bool isVip = false;
    if (isRanked && !OpponentTeams::IsGuest(rivalId)) {
        const auto profile =
            co_await MSCallHelper::SecureRequest(MatchMakingMicroserviceClient::GetOpponentPublicData(rivalId));
        if (!Exists() || m_isLeaving) co_return;
        isVip = profile && profile->HasPurchasedVipSubsciption;
    }
    StartRoutine(isRanked ? PresentRival(isVip) : GoWithoutRival());
}

Routine VersusScreen::GoWithoutRival() {
    // The player can still cancel during these two seconds.
    co_await Seconds(2);
    cancelButton->SetActive(false);
    waiting->SetActive(false);
    co_await Leave();
}

Routine VersusScreen::PresentRival(bool isVip) {
    // The reference points into the participants of RaceModel and isn't used after the first wait.
    const RacePlayer& rival = FindRival();
    const int car = rival.Cars.front().CarId;
    // Built ahead of time; EndSequence reveals it under the flash.
    studio->InstantiateCar(false, car, rival.LiveryItemID);
    System<PlayerModel>().OpponentPoints = rival.LeaguePoints;
    opponentInfo->Show(rival.Name, rival.Flag, rival.LeaguePoints, isVip, RivalFace(isVip));
    const User& user = System<UserService>().User;
    playerInfo->Show(user.username, user.selectedFlag, user.LeaguePoints(), user.IsVipSubscriptionActive(),
                     PlayerFace());

    co_await Seconds(2);
    // From here on the race counts.
    cancelButton->SetActive(false);
    waiting->SetActive(false);
    // Charged only after the cancel button has gone, so nobody pays for a start and then turns
    // back.
    ChargeRankedStart();
    for (SceneObject* shown : {&playerInfo->Object(), &bottomPanel->Object(), vsImage.Get()}) shown->SetActive(true);
    // Set before the motion starts, which shrinks the image from 1.6 to 1 within 0.3 seconds.
    vsImage->SetLocalScale({1.6f, 1.6f, 1});
    ScaleTo(*vsImage, {1, 1, 1}, 0.3f).SetEase(Ease::InCubic);
    // The flash at the end of its way brings the rival.
    versusCamAnimator->SetTrigger("OpponentFound");
}

Routine VersusScreen::EndSequence() {
    // At full alpha the flash covers the moment in which the rival's car and block appear. It
    // begins to fade 0.12 seconds later.
    flash->Object().SetActive(true);
    flash->color.a = 1;
    studio->RevealOpponent();
    studio->areWheelsTurning = false;
    opponentInfo->Object().SetActive(true);
    System<SoundManager>().PlaySound("Transition_01", 0.8f);
    co_await Seconds(0.12);
    FadeTo(*flash, 0, 1.5f);
    co_await Seconds(0.8);
    // Time to look at the cars, and to take another one. Whoever has one only may still be reading about the circuit.
    float delay = cars->Count() == 1 ? acceptedDelay : 0;
    // With acceptedDelay at 3 and two cars, a touch after 2 seconds starts the 3 seconds anew.
    // With one car the delay begins at 3 and the loop is passed at once, unless the details are
    // open: if they still are a frame later, it falls to 0 and a full 3 seconds follow their
    // closing.
    while (delay < acceptedDelay || detailsPanel->IsActive()) {
        co_await NextFrame();
        delay += World::Current().clock.FrameTime();
        if (IsTouched() || detailsPanel->IsActive()) delay = 0;
    }
    co_await Leave();
}

Task<> VersusScreen::Leave() {
    cars->Close();
    // Set before the wait below, during which Cancel must no longer work.
    m_isLeaving = true;
    co_await Until([] { return !System<ChangeScene>().IsLoading(); });
    if (Exists()) LoadRace();
}

void VersusScreen::LoadRace() {
    // This screen is the curtain while the race loads, and raceProgress shows the progress.
    Transition::GetOrCreateInstance().canvas->SetEnabled(false);
    System<ChangeScene>().NextScene(System<RaceModel>().Circuit().SceneName, *raceProgress);
    System<EventService>().RemoveAll();
}

void VersusScreen::HearRace(const OnQualifStartDisplay&) {
    // Kept only now that the race can be seen. Destroying the screen then uncovers the canvases in
    // OnDestroyed.
    KeepEntryFee();
    Destroy(Object());
}

void VersusScreen::Cover(const Scene& race) {
    for (Canvas* screen : World::Current().FindAll<Canvas>()) {
        if (&screen->Object().GetScene() != &race) continue;
        screen->SetEnabled(false);
        // Remembered so that OnDestroyed enables just the canvases that were hidden here.
        m_covered.emplace_back(screen);
    }
}

void VersusScreen::ShowPlayersCar() const {
    const PlayerModel& player = System<PlayerModel>();
    // Shows the first selected car, so a new choice has to be in PlayerModel before chosen is
    // raised.
    studio->InstantiateCar(true, player.SelectedCars.front(), player.LiveryItemID);
}

} // namespace torvane
