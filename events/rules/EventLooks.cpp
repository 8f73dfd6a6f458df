#include "events/rules/EventLooks.h"

#include "core/content/BuiltInData.h"

#include <algorithm>

namespace torvane {

RacingEventSpecialSO::RacingEventSpecialSO()
    : m_infos(ReadBuiltInData<std::vector<SpecialEventAdditionnalInfos>>("EventLooks")) {}

const SpecialEventAdditionnalInfos* RacingEventSpecialSO::Find(std::string_view eventName) const {
    const auto found = std::ranges::find(m_infos, eventName, &SpecialEventAdditionnalInfos::RacingEventName);
    return found == m_infos.end() ? nullptr : &*found;
}

} // namespace torvane
