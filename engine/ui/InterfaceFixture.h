#pragma once
#include "engine/scene/ContentSource.h"
#include "engine/scene/Template.h"
#include "engine/ui/UserInterface.h"

#include <gtest/gtest.h>

namespace torvane {

// A game with a canvas, played by taps and drags.
class InterfaceFixture : public testing::Test {
protected:
    static constexpr double kFrame = 0.02;

    InterfaceFixture() {
        UseContent(OpenContent());
        world.screen.Resize({1126, 2000});
    }

    // A canvas with that content, arranged.
    SceneObject& Show(const std::string& content) {
        SceneObject& canvas = Copy(Template("Test.xml", "<Canvas name='Canvas'>" + content + "</Canvas>"));
        world.Advance(kFrame);
        return canvas;
    }
    SceneObject& Named(std::string_view name) const { return *world.FindObject(name); }
    template <class T>
    T& The(std::string_view name) const {
        return *Named(name).Get<T>();
    }
    Rect Place(std::string_view name) const { return The<Rectangle>(name).ScreenRect(); }

    void Tap(Vector2 pixel) {
        world.input.Press(pixel);
        world.Advance(kFrame);
        world.input.Release(pixel);
        world.Advance(kFrame);
    }
    void Tap(std::string_view name) { Tap(Place(name).Center()); }
    // In five frames; the finger then rests unless it flicks.
    void Drag(Vector2 from, Vector2 way, bool isFlick = false) {
        world.input.Press(from);
        world.Advance(kFrame);
        for (int step = 1; step <= 5; ++step) {
            world.input.Move(from + way * (static_cast<float>(step) / 5));
            world.Advance(kFrame);
        }
        if (!isFlick) world.AdvanceFor(0.4, kFrame);
        world.input.Release(from + way);
        world.Advance(kFrame);
    }

    World world;
};

} // namespace torvane
