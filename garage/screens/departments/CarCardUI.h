#pragma once
#include "engine/scene/Signal.h"
#include "engine/scene/motion/Animator.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "garage/rules/CarCards.h"

namespace torvane {

// One of the garage's cars in one of its liveries, among all others.
class CarCardUI : public Component {
public:
    void Setup(const CarCardData& data);
    // `takesJokers`: it is shown to be given one.
    void UpdateStatus(bool takesJokers);
    // Its pictures are only there while it is near the view.
    void ShowPictures(bool show);
    // A friend has blueprints for it.
    void SetTradable(bool isTradable);
    const CarCardData& GetCarCardData() const { return m_data; }

    Signal<const CarCardData&> OnCardButtonInvoke;

    void OnCreated() override;

    Ref<Image> carLogo;
    Ref<Image> carImage;
    Ref<Image> drawing;
    Ref<Label> carName;
    Ref<Label> closedName;
    Ref<Label> groupName;
    Ref<Label> groupLocked;
    Ref<Image> progression;
    Ref<Label> carBPTexts;
    Ref<SceneObject> tradableImage;
    Ref<Animator> animatorCardState;
    MEMBERS(carLogo, carImage, drawing, carName, closedName, groupName, groupLocked, progression, carBPTexts,
            tradableImage, animatorCardState)

private:
    void ShowLock();
    void ShowProgress(bool isBuilding);

    CarCardData m_data;
    bool m_isTradable = false;
};

} // namespace torvane
