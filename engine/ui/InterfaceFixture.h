#pragma once
#include "engine/scene/ContentSource.h"
#include "engine/scene/Template.h"
#include "engine/ui/ScriptedPlayer.h"
#include "engine/ui/UserInterface.h"

#include <gtest/gtest.h>

namespace torvane {

// What tests of widgets and screens look at and touch in the running game.
class InterfaceAccess : protected ScriptedPlayer {
protected:
    // A canvas with that content, arranged.
    SceneObject& Show(const std::string& content) {
        SceneObject& canvas = Copy(Template("Test.xml", "<Canvas name='Canvas'>" + content + "</Canvas>"));
        World::Current().Advance(kFrame);
        return canvas;
    }
    SceneObject& Named(std::string_view name) const {
        if (SceneObject* object = World::Current().FindObject(name)) return *object;
        throw std::runtime_error("There is no active \"" + std::string(name) + "\"");
    }
    template <class T>
    T& The(std::string_view name) const {
        return *Named(name).Get<T>();
    }
    Rect Place(std::string_view name) const { return The<Rectangle>(name).ScreenRect(); }

    using ScriptedPlayer::Tap;
    // Whatever covers it.
    void Tap(std::string_view name) { Tap(Place(name).Center()); }
};

// A game with a canvas, played by taps and drags.
class InterfaceFixture : public testing::Test, protected InterfaceAccess {
protected:
    InterfaceFixture() {
        UseContent(OpenContent());
        world.screen.Resize({1126, 2000});
    }

    World world;
};

} // namespace torvane
