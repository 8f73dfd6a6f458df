/*
 * Parses a text of livery prices, adds an offer for each livery that the discount calendar lists
 * for the current date, and returns the result as new text. Nothing is stored, so the discounts
 * have to be worked out again for each answer.
 */
#include "backend/local/LiveriesOfDay.h"

#include "backend/client/content/DiscountCalendarContent.h"
#include "backend/client/records/LiveryPricesStruct.h"
#include "core/kinds/LiveryId.h"

namespace torvane {

std::string WithTodaysDiscounts(const ServerContext& context, const std::string& liveryPrices) {
    auto prices = ParseJson<LiveryPricesStruct>(liveryPrices);
    for (const auto& day : context.content.ReadAll<DiscountCalendarContent>()) {
        if (day.Day() != DateOf(context.now)) continue;
        for (const LiveriesStruct& offer : day.Liveries) {
            const AllItemsContent* car = context.content.FindItem(CarOfLivery(offer.LiveryId));
            // An offer for a livery whose car isn't in the content is skipped; the others still
            // count.
            if (!car) continue;
            const int32_t usual = prices._liveryPricesByCategory.at(static_cast<size_t>(car->Gtcategory));
            // A usual price of 1000 with a discount value of 25 gives Discount 0.25 and Price 1000
            // * 75 / 100 = 750. An entry already there for this livery is replaced.
            prices._liveryDiscounts[offer.LiveryId] = {.OriginalPrice = usual,
                                                       .Discount = static_cast<float>(offer.DiscountValue) / 100,
                                                       .Price = usual * (100 - offer.DiscountValue) / 100};
        }
    }
    return ToJson(prices).Write();
}

} // namespace torvane
