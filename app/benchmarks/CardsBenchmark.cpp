/*
 * Measures the frames of a wall of card tiles: one in which sixty tiles are made and drawn, and
 * one in which they just stay. Wall holds the game, its renderer and the canvas with the tiles;
 * AddTiles must come before Clear, which destroys that canvas. The game's first frame is drawn in
 * the constructor, before the clock runs.
 */
#include "app/preview/SampleGame.h"
#include "cards/screens/ItemController.h"
#include "engine/platform/Display.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "player/record/UserService.h"

#include <benchmark/benchmark.h>

namespace torvane {
namespace {

constexpr double kFrame = 1.0 / 60;

// An inventory as the player opens it.
class Wall {
public:
    Wall() {
        EnsureDisplay();
        m_game.world.screen.Resize({540, 1170});
        m_renderer = std::make_unique<Renderer>(nullptr, m_game.world.screen.Size());
        m_renderer->SetPatience(false);
        m_game.world.Advance(kFrame);
        m_renderer->Draw(m_game.world);
    }

    void AddTiles() {
        constexpr size_t kTiles = 60;
        m_canvas = Copy(Template("Wall",
                                 "<Canvas name='Wall'><Grid name='Tiles' anchors='fill' cell='110 160' "
                                 "columns='10'/></Canvas>"));
        SceneObject& grid = *m_canvas->Child("Tiles");
        const auto tile = System<Resources>().Load<Template>("Prefabs/Cards/Tile");
        const ItemList& cards = System<UserService>().Inventory.Items;
        for (size_t i = 0; i < kTiles; ++i) {
            SceneObject& object = Copy(*tile, &grid);
            object.SetLocalScale({0.33f, 0.33f, 1});
            // Takes every second card, up to index 118 for the last tile, so the sample inventory
            // must hold at least 119.
            object.Get<ItemController>()->SetItem(cards[i * 2]);
        }
    }
    void DrawFrame() {
        m_game.world.Advance(kFrame);
        m_renderer->Draw(m_game.world);
    }
    void Clear() {
        Destroy(*m_canvas);
        m_game.world.Advance(kFrame);
    }

private:
    // Declared first, so that the world is made before the renderer and the canvas, and destroyed
    // after them.
    SampleGame m_game;
    std::unique_ptr<Renderer> m_renderer;
    Ref<SceneObject> m_canvas;
};

void SixtyTilesAppear(benchmark::State& state) {
    Wall wall;
    for (auto _ : state) {
        wall.AddTiles();
        wall.DrawFrame();
        state.PauseTiming();
        wall.Clear();
        state.ResumeTiming();
    }
}
// Goes by the wall clock, so that waiting in Draw counts as well.
BENCHMARK(SixtyTilesAppear)->Unit(benchmark::kMillisecond)->UseRealTime();

void SixtyTilesStay(benchmark::State& state) {
    Wall wall;
    wall.AddTiles();
    for (auto _ : state) wall.DrawFrame();
}
BENCHMARK(SixtyTilesStay)->Unit(benchmark::kMillisecond)->UseRealTime();

} // namespace
} // namespace torvane
