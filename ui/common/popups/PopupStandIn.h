#pragma once
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Template.h"
#include "ui/common/popups/PopupRequest.h"

namespace torvane {

// For tests below the folder that a popup belongs to: it opens and keeps what it was told.
template <class Record>
class PopupStandIn : public PopupFor<Record> {
public:
    static void Provide() {
        static const bool isAnnounced = ComponentClass::Announce(layout::Describe<PopupStandIn>(Record::kLayout, {}));
        static_cast<void>(isAnnounced);
        const std::string name = Record::kLayout;
        System<Resources>().Put("Prefabs/UI/Popups/Panels/" + name,
                                std::make_shared<const Template>(name, "<Rectangle><" + name + "/></Rectangle>"));
    }
    void Show(const Record& record) override { shown = record; }

    Record shown;
};

} // namespace torvane
