#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "progression/screens/tracks/MilestoneLook.h"

namespace torvane {

// What a milestone brings, as its row on the track shows it.
class MilestoneGift : public Component {
public:
    enum class State { Collected, Waiting, Next, Coming };

    void Show(const GiftLook& gift);
    void SetState(State state);

    Ref<Image> picture;
    Ref<Label> kind;
    Ref<Label> title;
    Ref<Rectangle> words;
    Ref<CanvasGroup> look;
    // By state.
    std::vector<Ref<SceneObject>> faces;
    Ref<SceneObject> done;
    Ref<Button> collect;
    Ref<Label> collectText;
    MEMBERS(picture, kind, title, words, look, faces, done, collect, collectText)
};

} // namespace torvane
