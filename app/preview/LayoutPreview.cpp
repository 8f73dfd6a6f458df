#include "app/preview/LayoutPreview.h"

#include "cards/rules/DraftMemory.h"
#include "core/content/Season.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "player/record/UserService.h"
#include "player/time/SeasonMemory.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {
namespace {

// The part of a screen that is shown now.
struct ShownPart {
    Ref<SceneObject> object;
};

// What some popups tell of.
void MakeNews() {
    UserService& player = System<UserService>();
    player.Part<DraftMemory>() = {.OpenCardDraft = 1, .CardDraftCards = {2100, 4003, 4004}, .CardDraftDraws = 1};
    SeasonMemory& season = player.Part<SeasonMemory>();
    season.NewSeason = true;
    season.PrevSeasonInfo = {.SeasonId = System<Season>().id - 1,
                             .LeaguePoints = 900,
                             .RacePoints = 7900,
                             .Rank = 27,
                             .Booster = "GOLD",
                             .PointsToStep = 200};
}

// One that still has nothing to say closes itself: then it is seen as its layout has it.
void ShowPopup(const std::string& layout) {
    MakeNews();
    PopupController& popups = System<PopupController>();
    PopupRequest request(layout);
    popups.Open(request);
    if (!popups.OpenedPanel().empty()) return;
    request.fill = [](PopupInfo&) {};
    popups.Open(request);
}

// On a canvas of its own, in place of the part before it.
void ShowPart(const Template& layout, bool isOverScene) {
    Ref<SceneObject>& shown = System<ShownPart>().object;
    if (shown) DestroyNow(*shown);
    const Template screen("Preview",
                          "<Canvas name='Canvas'><Image name='Back' anchors='fill' color='night'/>"
                          "<SafeArea name='Safe'/></Canvas>");
    SceneObject& around = Copy(screen);
    if (isOverScene) {
        around.Get<Canvas>()->order = 5;
        around.Child("Back")->SetActive(false);
    }
    SceneObject& object = Copy(layout, around.Child("Safe"));
    shown = around;
    // What is no part of a screen stands in the world.
    if (object.Get<Rectangle>() && !object.Get<Canvas>()) return;
    object.SetParent(nullptr, SceneObject::Keeping::LocalPose);
    shown = object;
    Destroy(around);
}

} // namespace

void ShowLayout(const std::string& wanted) {
    constexpr std::string_view kScenes = "Scenes/";
    constexpr std::string_view kPopups = "Prefabs/UI/Popups/Panels/";
    World& world = World::Current();
    const size_t at = std::min(wanted.find('@'), wanted.size());
    const std::string path = wanted.substr(0, at);
    const bool isOverScene = at < wanted.size();
    if (isOverScene) {
        ShowLayout(wanted.substr(at + 1));
        // A scene takes two frames to come.
        for (int frame = 0; frame < 2; ++frame) world.Advance(0);
    }
    const auto layout = System<Resources>().Find<Template>(path);
    if (!layout) throw std::runtime_error("there is no layout " + path);
    if (path.starts_with(kScenes)) {
        world.scenes.Load(path.substr(kScenes.size()), LoadMode::Single);
    } else if (path.starts_with(kPopups)) {
        ShowPopup(path.substr(kPopups.size()));
    } else {
        ShowPart(*layout, isOverScene);
    }
}

} // namespace torvane
