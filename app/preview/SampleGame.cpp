#include "app/preview/SampleGame.h"

#include "app/boot/FirstScene.h"
#include "app/preview/Languages.h"
#include "app/preview/QuickStart.h"
#include "core/util/ScreenshotFolder.h"
#include "engine/base/Log.h"

namespace torvane {
namespace {

// Returns what went wrong. All else that a start reports isn't what one looks at here.
std::vector<std::string> Begin() {
    const LogCapture log;
    LoadGame();
    PassLessons();
    CollectSamples();
    PrepareRace(GameMode::RACE);
    return log.Texts(Log::Level::Error);
}

} // namespace

SampleGame::SampleGame(const std::string& language) : m_program({.language = language, .firstScene = ""}) {
    if (language == "long") SpeakInLongWords();
    System<ScreenshotFolder>().path = std::filesystem::temp_directory_path() / "torvane-preview";
    for (const std::string& error : Begin()) Log::Error(error);
}

} // namespace torvane
