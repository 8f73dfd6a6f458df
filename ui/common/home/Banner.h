#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "ui/common/TimerRefresher.h"

namespace torvane {

// Something at home that the player may like to know of: it shows what it is about, and a tap leads there. It stands in
// one of the strips of a BannersController, which asks at each turn whether there is something to tell.
class Banner : public Component {
public:
    void OnCreated() override;
    // Draws itself as things stand now and binds its tap; without anything to tell it hides.
    void Init();
    virtual bool IsAvailable() const = 0;

    // Its own object's when the layout names none.
    Ref<Button> button;
    Ref<TimerRefresher> timer;
    Ref<Image> offerImage;
    MEMBERS(button, timer, offerImage)

protected:
    // Only for one that is available.
    virtual void InitDisplayAndListeners() = 0;
};

} // namespace torvane
