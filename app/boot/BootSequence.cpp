/*
 * Takes the game from its first frame to its first scene. OnCreated sets language and services,
 * OnStarted sets the device up and starts Run without waiting for it. Run fetches the remote
 * configuration, then either holds the player at the update alert or loads the contents and enters
 * the first scene. A restart can replace this object while a task waits, so code after a co_await
 * asks Exists before it touches members that may be gone. Later, events from the scenes and the
 * tutorial show the terms or take the boot scene away.
 */
#include "app/boot/BootSequence.h"

#include "analytics/AnalyticsService.h"
#include "analytics/CareerRecorder.h"
#include "analytics/StoreService.h"
#include "app/boot/FirstRun.h"
#include "app/boot/FirstScene.h"
#include "app/load/LoadingService.h"
#include "backend/client/BackendContentService.h"
#include "cards/items/CardServices.h"
#include "core/boot/IdleManager.h"
#include "core/boot/RestartDialog.h"
#include "core/events/EventService.h"
#include "core/locale/GameLanguage.h"
#include "core/locale/LocalizationHelpers.h"
#include "core/scenes/ChangeScene.h"
#include "core/services/ContentDeliveryService.h"
#include "core/services/ILoadingService.h"
#include "core/util/FrameCap.h"
#include "engine/base/Log.h"
#include "engine/base/Texts.h"
#include "engine/device/Alerts.h"
#include "engine/device/DeviceInfo.h"
#include "engine/device/SystemActions.h"
#include "engine/platform/Settings.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Failure.h"
#include "engine/scene/view/ViewSettings.h"
#include "player/record/UserService.h"
#include "race/model/RaceTicket.h"
#include "race/model/RacingContentLoader.h"

namespace torvane {

COMPONENT(BootSequence)

namespace {

using LocalizationHelpers::Localize;

TRVGameEvent SessionStart() {
    return TRVGameEvent("session_start")
        .AddParams({Attribute::PlayerAttributes, Attribute::PointsAttributes, Attribute::PlatformVersion,
                    Attribute::CardsAttributes, Attribute::BlueprintsAttributes, Attribute::TotalCars,
                    Attribute::TotalRaces, Attribute::SoundEnabled, Attribute::MusicEnabled, Attribute::UserId,
                    Attribute::LoggedFB, Attribute::NotificationsEnabled, Attribute::DeviceName});
}

// Everything begins anew with every start of the game.
void ProvideServices() {
    World& world = World::Current();
    // The first run gets the local loading service, later ones the usual one. Both are provided
    // under the same interface, so the rest of the sequence needn't know which it has.
    if (IsFirstRun()) {
        world.Provide<ILoadingService>(std::make_shared<LocalLoadingService>());
    } else {
        world.Provide<ILoadingService>(std::make_shared<LoadingService>());
    }
    ProvideCardServices();
    // Emptied, so that a ticket from before a restart doesn't reach the new game.
    System<RaceTicket>() = {};
}

} // namespace

// Language and services must stand before OnStarted sets Run going, as Run writes its alerts
// through Localize and asks ILoadingService about the network.
void BootSequence::OnCreated() {
    System<Texts>().SetLanguage(GameLanguage());
    ProvideServices();
    System<EventService>().AddListener(*this, &BootSequence::HearContent);
    loadingBar->IncrementLoadingProgress();
}

void BootSequence::OnStarted() {
    loadingBar->Init();
    loadingBar->IncrementLoadingProgress();
    ApplyFrameCap();
    System<SystemActions>().KeepScreenAwake(true);
    constexpr int kLittleMemory = 1499;
    // The limit itself is included: 1499 MB gets quality 0, while 1500 MB leaves the setting as it
    // is.
    if (System<DeviceInfo>().memoryMegabytes <= kLittleMemory) System<ViewSettings>().quality = 0;
    Forget(Run());
}

Task<> BootSequence::Run() {
    if (!co_await FetchConfiguration()) {
        // The alert returns without end, so the game behind it is never started.
        co_await AskForUpdate();
        co_return;
    }
    Forget(System<ContentDeliveryService>().Initialize());
    bool hasFailed = false;
    try {
        co_await StartGame();
    } catch (...) {
        // Another start has taken its place, and with it what this one was loading into.
        if (!Exists()) co_return;
        LogFailure("The start", std::current_exception());
        hasFailed = true;
    }
    // Offered out here because co_await isn't allowed inside a catch block; hasFailed carries the
    // failure out of it.
    if (hasFailed) co_await OfferRestart("Loading.FailedTitle", "Loading.FailedText");
}

// Answers whether the game may start. Without a configuration it may: after a fifth failed try the
// defaults are applied and the answer is true. Only a configuration that has arrived with
// ForceUpdateActive set gives false.
Task<bool> BootSequence::FetchConfiguration() {
    constexpr int kMostTries = 5;
    for (int count = 1;; ++count) {
        const RemoteConfiguration::Status status = co_await TryToFetch();
        const RemoteConfiguration& remote = System<RemoteConfiguration>();
        // A successful fetch isn't enough: without this key the configuration counts as not
        // arrived and the fetch is tried again.
        const bool hasArrived = status == RemoteConfiguration::Status::Success && remote.HasKey("ForceUpdateActive");
        Log::Information(Format("ConfigFetchCompleted {0}", EnumName(status)));
        if (hasArrived || count == kMostTries) {
            ApplyConfiguration(hasArrived);
            co_return !hasArrived || !remote.GetBool("ForceUpdateActive");
        }
        Log::Error(Format("ConfigFetchCompleted _configFetchCount ({0}) < 5", count));
        // Turns the callback into something to wait for. The lambda holds a copy of the answer,
        // and setting that copy wakes the task below, so the next try begins only once the network
        // test has called back.
        const Answer<> isAvailable;
        System<ILoadingService>().TestNetworkAvailable([isAvailable] { isAvailable.Set(); });
        co_await isAvailable.GetTask();
    }
}

// Makes sure the vendor's services are up and signed in before it fetches. A standard exception on
// the way becomes Failed, so that it uses up one of the tries instead of ending the start.
Task<RemoteConfiguration::Status> BootSequence::TryToFetch() {
    try {
        VendorServices& vendor = System<VendorServices>();
        co_await vendor.Initialize();
        // The bar is a member, and this object may have been replaced during the wait.
        if (Exists()) loadingBar->IncrementLoadingProgress();
        if (!vendor.IsSignedIn()) co_await vendor.SignInAnonymously();
        co_return co_await System<RemoteConfiguration>().Fetch();
    } catch (const std::exception& error) {
        Log::Error(error.what());
        co_return RemoteConfiguration::Status::Failed;
    }
}

void BootSequence::ApplyConfiguration(bool hasArrived) {
    const RemoteConfiguration& remote = System<RemoteConfiguration>();
    AnalyticsService& analytics = System<AnalyticsService>();
    // It hears the player's career from its beginning.
    System<CareerRecorder>();
    loadingBar->IncrementLoadingProgress();
    // Without a configuration the environment is LIVE and onboarding isn't tracked.
    analytics.Environment = hasArrived ? remote.GetString("GSEnvironment") : "LIVE";
    // Only a first run can be offline: it is when nothing has arrived or when the configuration
    // asks for it. StartGame reads this to decide whether to set up the backend, so it must be set
    // before.
    System<BackendContentService>().OfflineMode = IsFirstRun() && (!hasArrived || remote.GetBool("OfflineOnboarding"));
    analytics.IsOnboardingTrackingEnabled = hasArrived && remote.GetBool("OnboardingTrackingEnabled");
    // Left alone when nothing has arrived, so the value of an earlier start stays.
    if (hasArrived) System<Settings>().SetString("NewsletterUpdate", remote.GetString("NewsletterUpdate"));
}

// The only way on leads to the store.
Task<> BootSequence::AskForUpdate() {
    Log::Information("ForceUpdate Detected");
    // Coming back from the store brings the same alert again.
    while (true) {
        co_await System<Alerts>().Show(
            {Localize("ForceUpdate.Title"), Localize("ForceUpdate.Text"), {Localize("Generic.Update")}});
        StoreService::OpenStoreWebPage();
    }
}

Task<> BootSequence::StartGame() {
    if (!System<BackendContentService>().OfflineMode) co_await System<BackendClient>().Initialize();
    // The contents come first; the loading service below starts only when they are there.
    co_await LoadRacingContents();
    // A restart may replace it during the load.
    const auto loading = ShareSystem<ILoadingService>();
    // The share keeps the service alive while it loads, even if another takes its place. A load
    // that says no ends the start quietly, without the restart dialog, and so does a sequence that
    // has been replaced.
    if (!co_await loading->Load() || !Exists()) co_return;
    bootCanvasDisplayer->Init();
    EventService::Raise(OnGameInitializedEvent{});
    // Added after the load and before EnterFirstScene: it answers just once, to the next scene
    // loaded, whichever that is. A scene loaded earlier would use it up.
    System<EventService>().AddListenerOnce(*this, &BootSequence::HearHeadquarters);
    UserService& player = System<UserService>();
    // Also in place before EnterFirstScene, so that a step entered from there on is heard.
    player.tutorialStepEntered.Add(*this, [this] { HearTutorialStep(); });
    EnterFirstScene();
    // A new player accepts the terms first.
    const bool isNew = player.User.TutoState == TutorialState::LOAD_FIRSTRACE;
    AnalyticsService& analytics = System<AnalyticsService>();
    if (!isNew) Forget(analytics.InitializeAnalytics());
    // Recorded for new players too, although their analytics start only in
    // BootCanvasDisplayer::Accept.
    analytics.RecordEvent(SessionStart());
}

void BootSequence::HearTutorialStep() {
    // Called for each step entered; only this one brings the terms in place of the loading bar.
    if (System<UserService>().User.TutoState != TutorialState::FIRSTRACE_WELCOME) return;
    loadBar->SetActive(false);
    bootCanvasDisplayer->ShowTerms();
}

// The full bar is seen for a moment.
void BootSequence::HearHeadquarters(const OnSceneLoadedEvent&) {
    loadingBar->SetLoadingComplete();
    // A quarter of a second later the boot scene goes. The call captures nothing of this object.
    CallLater("Leave", 0.25, [] { System<ChangeScene>().UnloadScene("Boot"); });
}

} // namespace torvane
