/*
 * Builds text keys from the error's code: GONE gives Trade.Error.GONE for the title and
 * Trade.Error.GONE.Subtitle for the body. An unknown code gets the default title, and a missing
 * subtitle hides the body.
 */
#include "ui/popups/trade/TradeErrorPopup.h"

#include "engine/scene/ComponentClass.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(TradeErrorPopup)

void TradeErrorPopup::Show(const TradeError& error) {
    const Texts& texts = System<Texts>();
    const std::string key = "Trade.Error." + error.code;
    title->SetKey(texts.Has(key) ? key : "Trade.Error.Default");
    const bool hasMore = texts.Has(key + ".Subtitle");
    mainText->Object().SetActive(hasMore);
    if (hasMore) mainText->SetKey(key + ".Subtitle");
    confirmButton->SetListener(*this, [] { System<PopupController>().ExitPopup(); });
}

} // namespace torvane
