#include "events/screens/gifts/WheelSpinBanner.h"

#include "backend/client/BackendContentService.h"
#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"
#include "ui/common/home/HomeEvents.h"

namespace torvane {

COMPONENT(WheelSpinBanner)

bool WheelSpinBanner::IsAvailable() const {
    return System<UserService>().User.IsMainTutorialDone() && !System<BackendContentService>().OfflineMode;
}

void WheelSpinBanner::InitDisplayAndListeners() {
    offerImage->picture = m_wheel.IsFree() ? freeSpinSprite : premiumSpinSprite;
    button->AddListener(*this, [] { EventService::Raise(OnWheelWanted{}); });
}

} // namespace torvane
