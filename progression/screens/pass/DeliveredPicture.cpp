/*
 * Fetches a delivered picture in a task that nobody waits for, then puts it on the image.
 */
#include "progression/screens/pass/DeliveredPicture.h"

#include "core/services/ContentDeliveryService.h"
#include "engine/scene/System.h"
#include "engine/scene/Task.h"

namespace torvane {
namespace {

Task<> Fetch(Ref<Image> image, std::string name) {
    const auto picture = co_await System<ContentDeliveryService>().GetSprite(std::move(name));
    // The wait can outlast the image, so the Ref is tested after it.
    if (image && picture) image->picture = picture;
}

} // namespace

void ShowDelivered(Image& image, std::string name) { Forget(Fetch(&image, std::move(name))); }

} // namespace torvane
