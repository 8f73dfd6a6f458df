#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "hq/rules/SlotTable.h"

namespace torvane {

// A place of a department whose job runs or waits to be collected. Locked ones can be bought meanwhile.
class JobTile : public Component {
public:
    enum class View { Running, Over, Empty };

    // A locked place shows its price instead.
    void Show(const DepartmentSlot& slot, View view);

    Ref<SceneObject> running;
    Ref<SceneObject> over;
    Ref<SceneObject> empty;
    Ref<SceneObject> locked;
    Ref<Label> price;
    Ref<Button> buy;
    Ref<Button> collect;
    // What it works on, and what has come of it.
    Ref<Image> runningPicture;
    Ref<Label> runningText;
    Ref<Image> overPicture;
    Ref<Label> overText;
    // Take the colour of its rarity.
    std::vector<Ref<Graphic>> toColorByRarity;
    MEMBERS(running, over, empty, locked, price, buy, collect, runningPicture, runningText, overPicture, overText,
            toColorByRarity)
};

} // namespace torvane
