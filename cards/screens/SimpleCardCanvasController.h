#pragma once
#include "cards/items/Item.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace torvane {

// Only the picture of a card, as large as the screen, in the colours of the building where it works. A tap ends it.
class SimpleCardCanvasController : public Component {
public:
    void GenerateInformation(const Item& item);
    void Close();

    void OnCreated() override;
    void OnDisabled() override { Close(); }

    Ref<Button> anywhere;
    Ref<Image> itemImage;
    Ref<Label> itemName;
    Ref<Label> itemDescription;
    Ref<Image> border;
    Ref<Image> background;
    // How bright it is beside its building's colour.
    float ratio = 1.4f;
    MEMBERS(anywhere, itemImage, itemName, itemDescription, border, background, ratio)
};

} // namespace torvane
