/*
 * Tests BaseList through a list of names, whose rows are labels in a column within a scroll view.
 * Shown reads the labels in the order of the scene's children, which is what a player sees, while
 * Widget, begin and end follow the list's own order; the tests hold one against the other. They
 * cover changes to the items, taps, reverse order, pooling and a template that doesn't fit.
 */
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Image.h"
#include "engine/ui/InterfaceFixture.h"
#include "engine/ui/Label.h"
#include "ui/common/lists/BaseList.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

using testing::ElementsAre;

class NameRow : public BaseListElement<std::string> {
public:
    // Rows don't take taps by default, and the test of taps needs them to.
    void OnCreated() override { Interactable = true; }
    void UpdateElement() override { Object().Get<Label>()->SetText(Data()); }
};
COMPONENT(NameRow, "Rectangle")

class NameList : public BaseList<std::string> {};
COMPONENT(NameList, "Rectangle")

class Lists : public InterfaceFixture {
protected:
    Lists() {
        System<Resources>().Put<Template>(
            "Row", std::make_shared<Template>(
                       "Row.xml", "<Image name='Row' size='200 50'><Label wrap='false'/><NameRow/></Image>"));
    }
    NameList& ShowList(const std::string& attributes) {
        Show("<NameList name='List' listElementTemplate='Row' " + attributes +
             " size='200 400'><ScrollView name='Scroll' anchors='fill' content='Rows'><Column name='Rows' "
             "anchors='fillTop'><Fitter/></Column></ScrollView></NameList>");
        return The<NameList>("List");
    }
    std::vector<std::string> Shown() const {
        std::vector<std::string> texts;
        for (const SceneObject* row : Named("Rows").Children()) texts.push_back(row->Get<Label>()->text);
        return texts;
    }
};

TEST_F(Lists, WidgetsFollowTheItems) {
    NameList& names = ShowList("");
    names.Add("Ada");
    names.Add("Cleo");
    // Cleo moves from 1 to 2, where Set then replaces her with Carla.
    names.Insert(1, "Bea");
    names.Set(2, "Carla");
    EXPECT_THAT(Shown(), ElementsAre("Ada", "Bea", "Carla"));
    EXPECT_FALSE(names.Remove("Nobody"));
    EXPECT_TRUE(names.Remove("Ada"));
    EXPECT_THAT(Shown(), ElementsAre("Bea", "Carla"));
    EXPECT_THAT(std::vector<std::string>(names.begin(), names.end()), ElementsAre("Bea", "Carla"));

    std::vector<std::string> tapped;
    names.OnElementClicked.Add(names, [&](auto& row) { tapped.push_back(row.Data()); });
    // Gives the layout a frame to place the rows before their centers are tapped.
    world.Advance(kFrame);
    Tap(names.Widget(1)->Object().Get<Rectangle>()->ScreenRect().Center());
    // Bea is row 0 since Ada was removed. Her tap must not reach the list's signal, which leaves
    // Carla's alone.
    names.Widget(0)->Interactable = false;
    Tap(names.Widget(0)->Object().Get<Rectangle>()->ScreenRect().Center());
    EXPECT_THAT(tapped, ElementsAre("Carla"));
}

TEST_F(Lists, ReversedOnesShowTheFirstLast) {
    NameList& names = ShowList("reverseOrder='true'");
    for (const char* name : {"p", "q", "r"}) names.Add(name);
    // Index 0 is shown last, so it lands behind p.
    names.Insert(0, "s");
    EXPECT_THAT(Shown(), ElementsAre("r", "q", "p", "s"));
}

TEST_F(Lists, PooledWidgetsComeBackInOrder) {
    NameList& names = ShowList("enablePooling='true'");
    names.Add("p");
    names.Add("q");
    // Held by Ref, so that the test can tell later whether the list has kept or destroyed them.
    const Ref<BaseListElement<std::string>> first = names.Widget(0);
    const Ref<BaseListElement<std::string>> second = names.Widget(1);
    names.Clear();
    world.Advance(kFrame);
    names.Add("r");
    // Clear removes from the front, so p's widget entered the pool before q's and is the first to
    // be reused.
    EXPECT_EQ(names.Widget(0), first.Get());
    EXPECT_EQ(first->Data(), "r");
    ASSERT_TRUE(second);
    EXPECT_FALSE(second->Object().IsActive());

    // Takes the widget away behind the list's back: refreshing must pass over the empty place, and
    // clearing must still remove the item.
    DestroyNow(first->Object());
    names.RefreshElement(0);
    names.Clear();
    EXPECT_EQ(names.Count(), 0);
}

TEST_F(Lists, AListWithoutAProperTemplateStaysEmpty) {
    NameList& names = ShowList("");
    // The root is an image without a NameRow, so the copy is thrown away and the item refused.
    names.listElementTemplate = std::make_shared<Template>("Bad.xml", "<Image name='Bad'/>");
    LogCapture log;
    EXPECT_FALSE(names.Add("p"));
    EXPECT_EQ(names.Count(), 0);
    EXPECT_THAT(log.Texts(Log::Level::Warning), ElementsAre("Bad.xml has no list element at its root"));
}

} // namespace
} // namespace torvane
