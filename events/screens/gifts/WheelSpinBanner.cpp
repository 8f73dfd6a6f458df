#include "events/screens/gifts/WheelSpinBanner.h"

#include "backend/client/BackendContentService.h"
#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"
#include "events/rules/EventRequests.h"

namespace torvane {

COMPONENT(WheelSpinBanner)

bool WheelSpinBanner::IsAvailable() const {
    return System<UserService>().User.IsMainTutorialDone() && !System<BackendContentService>().OfflineMode;
}

void WheelSpinBanner::OnCreated() {
    Banner::OnCreated();
    System<EventService>().AddListener(*this, &WheelSpinBanner::HearHome);
}

void WheelSpinBanner::InitDisplayAndListeners() {
    ShowSpin();
    button->AddListener(*this, [] { EventService::Raise(OnWheelWanted{}); });
}

} // namespace torvane
