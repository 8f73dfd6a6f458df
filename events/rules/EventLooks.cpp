/*
 * Reads the looks of special events once, when it is made, and finds them by the event's name in
 * its own list.
 */
#include "events/rules/EventLooks.h"

#include "core/content/BuiltInData.h"
#include "engine/base/FindIn.h"

namespace torvane {

RacingEventSpecialSO::RacingEventSpecialSO()
    : m_infos(ReadBuiltInData<std::vector<SpecialEventAdditionnalInfos>>("EventLooks")) {}

const SpecialEventAdditionnalInfos* RacingEventSpecialSO::Find(std::string_view eventName) const {
    return FindIn(m_infos, eventName, &SpecialEventAdditionnalInfos::RacingEventName);
}

} // namespace torvane
