#include "app/Program.h"

#include "app/boot/FirstScene.h"
#include "backend/local/LocalBackend.h"
#include "core/config/DebugOptions.h"
#include "core/content/BuiltInData.h"
#include "core/content/CircuitVO.h"
#include "core/locale/GameLanguage.h"
#include "core/locale/LocalizationHelpers.h"
#include "core/services/ContentDeliveryService.h"
#include "core/util/ScreenshotFolder.h"
#include "engine/base/Contains.h"
#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/device/DeviceInfo.h"
#include "engine/device/RemoteConfiguration.h"
#include "engine/device/Store.h"
#include "engine/platform/Settings.h"
#include "engine/platform/SoundOutput.h"
#include "engine/scene/ContentSource.h"
#include "engine/scene/LiveLayouts.h"
#include "engine/scene/Template.h"
#include "engine/ui/UserInterface.h"
#include "onboarding/screens/Tutorial.h"
#include "onboarding/screens/TutorialGuide.h"
#include "player/saving/PlayerSaver.h"
#include "ui/common/home/MainMenuController.h"

namespace torvane {
namespace {

// In the language of the device: another program has his settings.
std::string AlreadyRunning() {
    System<Texts>().SetLanguage(GameLanguage());
    return LocalizationHelpers::Localize("Loading.AlreadyRunning");
}

// From home: a race that runs would lose its cars.
void EnterPracticeFromHome() {
    if (FindSystem<MainMenuController>()) EnterPractice();
}

// The race's scene would wait for it in vain.
void CheckCircuit(int id) {
    const auto circuits = ReadBuiltInData<std::vector<CircuitVO>>("Circuits");
    if (!Contains(circuits, id, &CircuitVO::Id)) throw std::invalid_argument(Format("There is no circuit {0}", id));
}

// Whoever mistypes it would look at a black window.
void CheckScene(const std::string& name) {
    if (!System<Resources>().Find<Template>("Scenes/" + name))
        throw std::invalid_argument(Format("There is no scene {0}", name));
}

// The race that the command line names, for the game or for a test bench.
void ChooseRace(const Program::Options& options) {
    DebugOptions::Current().raceId = options.circuit;
    if (options.circuit != -1) CheckCircuit(options.circuit);
    if (!options.bench) return;
    if (options.bench->hasCircuit) CheckCircuit(options.bench->race.circuitId);
    System<BenchChoice>() = *options.bench;
}

RemoteConfiguration::Values ConfigurationFor(const std::string& staff) {
    return {{"ForceUpdateActive", false},
            {"OfflineOnboarding", true},
            {"StaffPlayers", staff},
            {"WelcomePackEnabled", true},
            {"Feature_Shop", true},
            // The game's makers may begin with a team that has got half-way.
            {"CanSkipTuto", !staff.empty()},
            {"SkipTutoID", "700039"}};
}

} // namespace

Program::Program(const Options& options) : m_content(OpenContent()) {
    UseContent(m_content);
    System<DeviceInfo>().language = options.language;
    System<DeviceInfo>().launchAddress = options.launchAddress;
    if (!options.data.empty()) KeepIn(options.data);
    const auto backend = std::make_shared<LocalBackend>(options.data.empty() ? options.data : options.data / "backend");
    world.Provide<LocalBackend>(backend);
    world.Provide<BackendClient>(backend);
    if (options.hasSound) world.Provide<SoundOutput>(OpenSoundOutput());
    System<RemoteConfiguration>().available[""] = ConfigurationFor(options.staff);
    DebugOptions::Current().onPractice.Add(m_staffPage, EnterPracticeFromHome);
    world.screen.Resize(options.size);
    world.screen.SetSafeMargins(options.safeMargins);
    // What a lesson opens at a frame's end gets its place in the same frame: the interface comes after it.
    world.Provide<OnboardingGuide>(std::make_shared<TutorialGuide>());
    // A bench knows no player, so he would be given his first lessons there.
    if (!options.bench) System<Tutorial>();
    System<UserInterface>();
    ChooseRace(options);
    const std::string scene = options.bench ? options.bench->Scene() : options.firstScene;
    if (scene.empty()) return;
    CheckScene(scene);
    world.scenes.Load(scene, LoadMode::Single);
}

void Program::KeepIn(const std::filesystem::path& folder) {
    std::filesystem::create_directories(folder);
    m_folderLock = std::make_unique<FolderLock>(folder);
    if (!m_folderLock->IsMine()) throw std::runtime_error(AlreadyRunning());
    world.Provide<Settings>(std::make_shared<Settings>(folder / "settings"));
    world.Provide<Store>(std::make_shared<Store>(folder / "store"));
    System<ScreenshotFolder>().path = folder / "screenshots";
    System<ContentDeliveryService>().cache.emplace(folder / "Cache");
}

Program::~Program() { System<Settings>().Save(); }

void Program::Close() {
    constexpr double kForSaving = 0.5;
    world.SetFocus(false);
    // It may have been out of sight for long, and wait for another try.
    System<PlayerSaver>().SaveAtOnce();
    world.AdvanceFor(kForSaving);
    world.Quit();
}

void Program::WatchContent() {
    constexpr double kEvery = 1;
    if (world.clock.UnscaledTime() < m_lastLook + kEvery) return;
    m_lastLook = world.clock.UnscaledTime();
    System<LiveLayouts>().Refresh(m_content->TakeChanges());
}

} // namespace torvane
