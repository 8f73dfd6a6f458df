#pragma once
#include "ui/common/popups/PopupInfo.h"

#include <functional>
#include <string>

namespace torvane {

// A popup that is told something: a record that names its layout and lies below all screens, so that each can open
// it.
//
//     struct BuyCard {
//         static constexpr const char* kLayout = "BuyCardPopup";
//         std::shared_ptr<Item> card;
//     };
//     class BuyCardPopup : public PopupFor<BuyCard> { void Show(const BuyCard& order) override; … };
//     …
//     System<PopupController>().Open(BuyCard{card});
template <class Record>
class PopupFor : public PopupInfo {
public:
    virtual void Show(const Record& record) = 0;
    // Opened by its name alone, it shows the record's defaults.
    void Init() override { Show(Record{}); }
};

// Which popup is to open, and what it is told. Stored queues, layouts, scripts and staff know only its layout's name.
class PopupRequest {
public:
    template <class Name>
        requires std::convertible_to<Name, std::string>
    PopupRequest(Name&& layout) : layout(std::forward<Name>(layout)), fill(&PopupInfo::Init) {}

    template <class Record>
        requires requires { Record::kLayout; }
    PopupRequest(Record record)
        : layout(Record::kLayout), fill([record = std::move(record)](PopupInfo& popup) {
              dynamic_cast<PopupFor<Record>&>(popup).Show(record);
          }) {}

    std::string layout;
    std::function<void(PopupInfo&)> fill;
};

} // namespace torvane
