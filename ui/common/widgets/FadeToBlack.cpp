/*
 * Starts out invisible, then fades in, waits and fades out each time the event is raised.
 */
#include "ui/common/widgets/FadeToBlack.h"

#include "core/events/EventService.h"
#include "engine/scene/ComponentClass.h"
#include "engine/ui/Motion.h"

namespace torvane {

COMPONENT(FadeToBlack, "CanvasGroup")

void FadeToBlack::OnCreated() {
    Object().Get<CanvasGroup>()->Show(false);
    System<EventService>().AddListener(*this, &FadeToBlack::Hear);
}

void FadeToBlack::Hear(const OnFadeToBlack& news) {
    // A time of 0 or less in the event means the component's own.
    const auto timeOf = [](float asked, float own) { return asked > 0 ? asked : own; };
    auto& group = *Object().Get<CanvasGroup>();
    // The last sibling is drawn over the others; among five children that is index 4.
    if (Object().Parent()) Object().SetSiblingIndex(static_cast<int>(Object().Parent()->Children().size()) - 1);
    // A second event during a fade replaces it, or two sequences would change the same alpha.
    KillTweens(group);
    Sequence(group)
        .Append(FadeTo(group, 1, timeOf(news.fadeInTime, fadeInTime)))
        .Wait(timeOf(news.waitTime, waitTime))
        .Append(FadeTo(group, 0, timeOf(news.fadeOutTime, fadeOutTime)));
}

} // namespace torvane
