#pragma once
#include "devtools/bench/BenchChoice.h"
#include "engine/platform/ContentFiles.h"
#include "engine/platform/FolderLock.h"
#include "engine/scene/World.h"

#include <filesystem>

namespace torvane {

// One game with everything that the program gives it: content, stored settings, sound and services.
class Program {
public:
    struct Options {
        // Where the game may write; none keeps everything in memory.
        std::filesystem::path data;
        bool hasSound = false;
        Vector2 size{1126, 2436};
        Vector2 safeMargins;
        // The device's own, as a code: "en", "pt".
        std::string language = "en";
        // None where somebody looks at single screens, or loads the player without those of a start.
        std::string firstScene = "PreBoot";
        // The first race's; -1 for the game's own choice.
        int circuit = -1;
        // The player who sees the tools of the game's makers.
        std::string staff;
        // The address that opened the game.
        std::string launchAddress;
        // Instead of the game.
        std::optional<BenchChoice> bench;
    };
    // Throws what the player should read when the game can't begin: another program has the folder.
    explicit Program(const Options& options);
    ~Program();

private:
    // Outlives all that writes into the folder.
    std::unique_ptr<FolderLock> m_folderLock;

public:
    World world;

    // Looks for changed content once a second, so that edits show in the running game.
    void WatchContent();
    // Ends the game like one that gets out of sight: what is still to be saved is saved first.
    void Close();

private:
    // Throws when another program has the folder.
    void KeepIn(const std::filesystem::path& folder);

    std::shared_ptr<ContentFiles> m_content;
    double m_lastLook = 0;
    // Hears what staff choose on their page.
    Tracked m_staffPage;
};

} // namespace torvane
