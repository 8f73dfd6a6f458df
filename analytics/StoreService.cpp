/*
 * Works out the store from the build kind and the application id, and derives the rest from it:
 * the name, the page's address and the way to a rating. Nothing is kept between calls. On Google
 * Play a rating goes through the system's review request and ends on the web page if that is
 * refused; the other stores go to the page directly.
 */
#include "analytics/StoreService.h"

#include "core/config/DebugOptions.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Log.h"
#include "engine/base/Texts.h"
#include "engine/device/DeviceInfo.h"
#include "engine/device/SystemActions.h"
#include "engine/scene/World.h"

namespace torvane::StoreService {
namespace {

Task<> AskForRating() {
    Log::Information("Opening Google Play Store");
    if (co_await System<SystemActions>().RequestReview()) {
        Log::Information("Display Review Prompt");
    } else {
        Log::Error("playReviewInfoAsyncOperation error: the store doesn't ask here");
        OpenStoreWebPage();
    }
}

} // namespace

StoreKind GetStore() {
    // Comes first so that an editor build is reported as such whatever its application id.
    if (DebugOptions::Current().IsEditorBuild) return StoreKind::Editor;
    const std::string& id = System<DeviceInfo>().applicationId;
    if (id == "com.VXM.TRV.vivaze") return StoreKind::Vivaze;
    if (id == "com.VXM.TRV.gs") return StoreKind::Samsung;
    if (id == "com.VXM.TRV.one") return StoreKind::OneStore;
    if (id == "com.VXM.TRV.qooapp") return StoreKind::QooApp;
    // Every id not listed above lands here, so a build for a further store needs its own line, or
    // it will ask for ratings the Google Play way.
    return StoreKind::GooglePlay;
}

// This name goes into the lookup of the store's page and into analytics, so renaming an enumerator
// affects both.
std::string GetStoreName() { return std::string(EnumName(GetStore())); }

std::string GetStoreUrl() { return System<Texts>().Get("Store.Page", GetStoreName()); }

void OpenStoreWebPage() { System<SystemActions>().OpenAddress(GetStoreUrl()); }

void OpenStoreRating() {
    Log::Information("OpenStoreRating");
    if (GetStore() == StoreKind::GooglePlay) {
        Forget(AskForRating());
    } else {
        OpenStoreWebPage();
    }
}

} // namespace torvane::StoreService
