/*
 * Runs a world step by step, stores numbered pictures of it and finally joins them in one sheet.
 * Frames works inside the world as a system: it holds the screen at the ordered size and adds the
 * pictures of a film. The sheet has to come last, since it stops Frames and stays in the world.
 */
#include "app/preview/Album.h"

#include "engine/base/Format.h"
#include "engine/platform/ContentFiles.h"
#include "engine/platform/Window.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScriptedPlayer.h"

#include <iostream>

namespace torvane {

// Shows the game as a window of that size would, and films it. A film's pictures are named by the seconds that the game
// has run.
class Album::Frames : public WorldSystem {
public:
    Frames(Album& album, const Order& order) : m_album(&album), m_size(order.size), m_isFilm(order.isFilm) {}
    // The world shares this system and may go on calling it when the album is gone. Without an
    // album both callbacks do nothing.
    void Stop() { m_album = nullptr; }

    void BeginFrame() override {
        Screen& screen = World::Current().screen;
        // Repeated each frame, as the game may turn the screen in between.
        if (m_album) screen.Resize(screen.IsHeldUpright() ? Window::UprightPart(m_size) : m_size);
    }
    void EndFrame() override {
        constexpr double kBetween = 0.2;
        const double time = World::Current().clock.UnscaledTime();
        if (!m_album || !m_isFilm || time < m_next) return;
        // Half a frame less than the full distance, so that rounding can't delay a picture by a
        // frame. With frames of 0.05 seconds the next is due after 0.175, and a clock at 0.1999
        // still counts.
        m_next = time + kBetween - ScriptedPlayer::kFrame / 2;
        m_album->m_renderer.Capture(m_album->m_world, m_album->m_folder / "film" / Format("{0:0000.0}.png", time));
    }

private:
    Album* m_album;
    Vector2 m_size;
    bool m_isFilm;
    double m_next = 0;
};

int Album::Order::Wish(size_t place, int missing) const {
    // Places count from 0. A wish that isn't a number makes stoi throw.
    return wishes.size() > place ? std::stoi(wishes[place]) : missing;
}

Album::Album(World& world, const Order& order)
    : m_world(world),
      m_renderer(nullptr, order.size),
      m_folder(order.folder),
      m_frames(std::make_shared<Frames>(*this, order)) {
    std::filesystem::create_directories(m_folder);
    world.Provide(m_frames);
    // Then the first tap meets everything in its place.
    world.Advance(0);
}

Album::~Album() { m_frames->Stop(); }

void Album::Take(const std::string& name, double seconds) {
    m_world.AdvanceFor(seconds, ScriptedPlayer::kFrame);
    // The number is formed before the picture joins the list, so the first is 01.
    m_taken.push_back(Write(Format("{0:00} {1}", m_taken.size() + 1, name)));
}

void Album::TakeAfter(std::string_view control, const std::string& name, double seconds) {
    ScriptedPlayer().Press(control);
    Take(name, seconds);
}

void Album::WriteSheet(const std::string& name, const std::string& words) {
    // Otherwise BeginFrame would undo the sheet's own screen size during the last Advance.
    m_frames->Stop();
    // In units of a screen that lies down.
    constexpr float kWidth = 2000;
    constexpr float kAroundPictures = 290;
    constexpr float kWords = 54;
    constexpr float kUnit = 1.2f;
    const auto load = [](const char* path) { return System<Resources>().Load<Template>(path); };
    SceneObject& sheet = Copy(*load("Prefabs/Devtools/Sheet"));
    sheet.Child("Words")->Get<Label>()->SetText(words);
    SceneObject& pictures = *sheet.Child("Pictures");
    Grid& grid = *pictures.Get<Grid>();
    const Vector2 shot = m_world.screen.Size();
    // Keeps the proportions of the shots and adds room for the words: a cell 400 wide with shots
    // of 1600 by 900 gets 225 + 54 = 279.
    grid.cell.y = grid.cell.x * shot.y / shot.x + kWords;
    for (const std::filesystem::path& path : m_taken) {
        SceneObject& tile = Copy(*load("Prefabs/Devtools/SheetPicture"), &pictures);
        tile.Child("Picture")->Get<Image>()->picture = Picture::Read(path, ReadFile(path).value());
        tile.Child("Words")->Get<Label>()->SetText(path.stem());
    }
    // A grid 710 high makes 2000 by 1000 units, which is 2400 by 1200 on the screen.
    m_world.screen.Resize(Vector2{kWidth, kAroundPictures + grid.PreferredSize(kWidth).y} * kUnit);
    // A step without time lets the world take up the new size before the picture.
    m_world.Advance(0);
    Write(name);
}

std::filesystem::path Album::Write(const std::string& name) {
    const auto path = m_folder / (name + ".png");
    m_renderer.Capture(m_world, path);
    std::cout << path.string() << std::endl;
    return path;
}

} // namespace torvane
