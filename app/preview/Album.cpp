#include "app/preview/Album.h"

#include "engine/base/Format.h"
#include "engine/platform/ContentFiles.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScriptedPlayer.h"

#include <iostream>

namespace torvane {

// Its pictures are named by the seconds that the game has run.
class Album::Film : public WorldSystem {
public:
    explicit Film(Album& album) : m_album(&album) {}
    void Stop() { m_album = nullptr; }

    void EndFrame() override {
        constexpr double kBetween = 0.2;
        const double time = World::Current().clock.UnscaledTime();
        if (!m_album || time < m_next) return;
        m_next = time + kBetween - ScriptedPlayer::kFrame / 2;
        m_album->m_renderer.Capture(m_album->m_world, m_album->m_folder / "film" / Format("{0:0000.0}.png", time));
    }

private:
    Album* m_album;
    double m_next = 0;
};

int Album::Order::Wish(size_t place, int missing) const {
    return wishes.size() > place ? std::stoi(wishes[place]) : missing;
}

Album::Album(World& world, const Order& order)
    : m_world(world), m_renderer(nullptr, order.size), m_folder(order.folder) {
    std::filesystem::create_directories(m_folder);
    world.screen.Resize(order.size);
    if (!order.isFilm) return;
    m_film = std::make_shared<Film>(*this);
    world.Provide(m_film);
}

Album::~Album() {
    if (m_film) m_film->Stop();
}

void Album::Take(const std::string& name, double seconds) {
    m_world.AdvanceFor(seconds, ScriptedPlayer::kFrame);
    m_taken.push_back(Write(Format("{0:00} {1}", m_taken.size() + 1, name)));
}

void Album::TakeAfter(std::string_view control, const std::string& name, double seconds) {
    ScriptedPlayer().Press(control);
    Take(name, seconds);
}

void Album::WriteSheet(const std::string& name, const std::string& words) {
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
    grid.cell.y = grid.cell.x * shot.y / shot.x + kWords;
    for (const std::filesystem::path& path : m_taken) {
        SceneObject& tile = Copy(*load("Prefabs/Devtools/SheetPicture"), &pictures);
        tile.Child("Picture")->Get<Image>()->picture = Picture::Read(path, ReadFile(path).value());
        tile.Child("Words")->Get<Label>()->SetText(path.stem());
    }
    m_world.screen.Resize(Vector2{kWidth, kAroundPictures + grid.PreferredSize(kWidth).y} * kUnit);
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
