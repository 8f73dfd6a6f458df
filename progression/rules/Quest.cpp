/*
 * Writes a quest's name, id, objective and description as warnings, framed by a headline and an
 * empty line.
 */
#include "progression/rules/Quest.h"

#include "engine/base/EnumNames.h"
#include "engine/base/Log.h"

namespace torvane {

void Quest::Dump() const {
    Log::Warning("----- " + Name + " -----");
    Log::Warning("    id : " + ID);
    Log::Warning("    objective : " + std::string(EnumName(Objective)));
    Log::Warning("    description : " + Description);
    Log::Warning("    ");
}

} // namespace torvane
