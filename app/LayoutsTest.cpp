/*
 * Opens the layouts found in the content folder on the known screen sizes and lists what a player
 * would see go wrong: texts that are missing or don't fit, and controls outside of the safe area.
 * OpenedLayout does the work in two steps: its constructor brings a world into a state where
 * hidden parts show and motions are over, and Faults then reads that state without changing it. A
 * deliberately bad layout proves first that faults are found at all.
 */
#include "app/preview/LayoutPreview.h"
#include "engine/base/Log.h"
#include "engine/base/Texts.h"
#include "engine/scene/ContentSource.h"
#include "engine/scene/Template.h"
#include "engine/scene/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/DropDown.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScreenSizes.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/UserInterface.h"

#include <filesystem>
#include <gmock/gmock.h>

namespace torvane {
namespace {

std::vector<std::string> AllLayouts() {
    const std::filesystem::path content = TORVANE_SOURCE_DIR "/content";
    std::vector<std::string> paths;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(content)) {
        if (entry.path().extension() != ".xml") continue;
        paths.push_back(std::filesystem::relative(entry.path(), content).replace_extension().string());
    }
    std::ranges::sort(paths);
    return paths;
}

// One layout on one screen with everything in it switched on, and what is wrong with it.
class OpenedLayout {
public:
    // A given layout is put under its path before ShowLayout asks for that path, so it needs no
    // file. Without one, the path has to exist in the content.
    OpenedLayout(const std::string& path, const ScreenSize& size, std::shared_ptr<const Template> layout = nullptr) {
        UseContent(OpenContent());
        if (layout) m_world.System<Resources>().Put(path, std::move(layout));
        m_world.screen.Resize(size.pixels);
        m_world.screen.SetSafeMargins(size.margins);
        ShowLayout(path);
        // Long enough for a scene to load, too short for a step of the game.
        m_world.Advance(0.001);
        // Inactive objects are included, or the parts that a layout starts with switched off would
        // go unchecked.
        for (const Rectangle* rectangle : m_world.FindAll<Rectangle>(SceneObject::Including::Inactive)) {
            rectangle->Object().SetActive(true);
        }
        // Tweens are brought to their ends before the alphas are set, so that none can fade a
        // group again. Arranging comes last, when everything that takes up room is switched on.
        KillAllTweens(Tween::Ending::Complete);
        for (CanvasGroup* group : m_world.FindAll<CanvasGroup>()) group->alpha = 1;
        m_world.System<UserInterface>().ArrangeAll();
        m_world.System<UserInterface>().Draw();
    }

    // Labels come first, then the controls by type in the order of the list below. The test of the
    // bad layout relies on this order.
    std::vector<std::string> Faults() const {
        // Of the size that a text should have.
        constexpr float kSmallestShare = 0.65f;
        std::vector<std::string> faults;
        for (const Label* label : m_world.FindAll<Label>()) {
            const std::string text = label->Object().Name() + ": \"" + label->text + "\"";
            // An empty key is no fault: the label's text then isn't looked up.
            if (!label->key.empty() && !m_texts.Has(label->key)) faults.push_back(text + " has no text");
            // A text may shrink to make room, but only so far: from 40 to 28 is a share of 0.7 and
            // passes, to 24 is 0.6 and counts as not fitting.
            const bool fits = label->Layout().Fits() && label->Layout().Shrinkage() >= kSmallestShare;
            if (label->IsActive() && !fits) faults.push_back(text + " doesn't fit");
        }
        Collect<Button, Toggle, Slider, DropDown, TextInput>(faults);
        return faults;
    }

private:
    // The fold calls CollectOutside once for each type, from left to right.
    template <class... Controls>
    void Collect(std::vector<std::string>& faults) const {
        (CollectOutside(m_world.FindAll<Controls>(), faults), ...);
    }
    template <class Control>
    void CollectOutside(const std::vector<Control*>& controls, std::vector<std::string>& faults) const {
        // In pixels. With a safe area that starts at 40, a control at 39.6 still passes and one at
        // 39.4 doesn't.
        constexpr float kRounding = 0.5f;
        const Rect safe = m_world.screen.SafeArea();
        for (const Control* control : controls) {
            const SceneObject& object = control->Object();
            // What scrolls can be brought into view, and what covers the screen may cover its edges.
            if (object.GetAbove<ScrollView>()) continue;
            const Rect place = object.Get<Rectangle>()->ScreenRect();
            // Compared with the whole screen, not with the safe area, and by size alone.
            const bool coversAll = place.width >= m_world.screen.Size().x && place.height >= m_world.screen.Size().y;
            const bool isInside = place.x > safe.x - kRounding && place.y > safe.y - kRounding &&
                                  place.High().x < safe.High().x + kRounding &&
                                  place.High().y < safe.High().y + kRounding;
            if (!coversAll && !isInside) faults.push_back(object.Name() + " lies outside of the safe area");
        }
    }

    // The order matters: the log listens before the world is built, and m_texts refers to a system
    // that the world owns.
    LogCapture m_log;
    World m_world;
    const Texts& m_texts = m_world.System<Texts>();
};

TEST(AllLayouts, AreSearchedForFaults) {
    // Each child has one fault of its own. Unknown is also switched off, so it shows that hidden
    // labels are reached, and its expected text shows that a key without a text stands in for it.
    const auto bad = std::make_shared<const Template>("Bad.xml", R"(
        <Rectangle name="Bad" anchors="fill">
            <Label name="Narrow" size="40 40" text="Much too long" wrap="false"/>
            <Label name="Tiny" size="100 40" text="Shrunk to nothing" wrap="false" overflow="Shrink"/>
            <Label name="Unknown" size="900 60" key="Nobody.WroteThis" active="false"/>
            <Button name="Outside" anchors="topRight" size="100 100" position="20 0"/>
        </Rectangle>)");
    EXPECT_THAT(
        OpenedLayout("Bad", kScreenSizes[1], bad).Faults(),
        testing::ElementsAre("Narrow: \"Much too long\" doesn't fit", "Tiny: \"Shrunk to nothing\" doesn't fit",
                             "Unknown: \"Nobody.WroteThis\" has no text", "Outside lies outside of the safe area"));
}

TEST(AllLayouts, LookWellOnEveryScreen) {
    // A fresh world is built for each pair of layout and size and is gone after the check, so
    // nothing carries over from one to the next.
    for (const std::string& path : AllLayouts()) {
        for (const ScreenSize& size : kScreenSizes) {
            EXPECT_THAT(OpenedLayout(path, size).Faults(), testing::IsEmpty()) << path << " on a " << size.name;
        }
    }
}

} // namespace
} // namespace torvane
