/*
 * Measures the two costs of showing text: laying out a screen of labels, and drawing single
 * letters as distance fields.
 */
#include "engine/base/Format.h"
#include "engine/scene/ContentSource.h"
#include "engine/scene/World.h"
#include "engine/ui/text/TextLayout.h"

#include <benchmark/benchmark.h>

namespace torvane {
namespace {

// A screen of 300 labels whose texts are all new.
void ScreenOfNewTexts(benchmark::State& state) {
    World world;
    UseContent(OpenContent());
    Fonts& fonts = System<Fonts>();
    // The labels outlive the rounds, so their vectors keep their memory as they would in a running
    // game.
    std::vector<TextLayout> labels(300);
    int number = 0;
    for (auto _ : state) {
        for (TextLayout& label : labels) {
            // The rising number makes each text differ from the label's last one; otherwise Update
            // would return at once.
            label.Update(fonts, Format("Position {0}", ++number), {.hasTabularDigits = true}, {300, 60});
        }
    }
}
BENCHMARK(ScreenOfNewTexts)->Unit(benchmark::kMicrosecond);

void LetterIntoTheAtlas(benchmark::State& state) {
    World world;
    UseContent(OpenContent());
    const FontFace& face = System<Fonts>().Main("Text");
    uint32_t glyph = 0;
    for (auto _ : state) {
        // Goes through the glyph indices 10 to 69. GlyphAtlas::Get is passed by, because it would
        // draw each letter just once and then only look it up.
        const auto outline = face.Outline(10 + ++glyph % 60, GlyphAtlas::kGlyphSize);
        benchmark::DoNotOptimize(DistanceField(outline, GlyphAtlas::kSpread));
    }
}
BENCHMARK(LetterIntoTheAtlas)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace torvane
