/*
 * Shortens a project's name to a mark of a few characters.
 */
#include "app/load/Realm.h"

namespace torvane {

std::string Realm::Mark(const std::string& project) {
    if (project.empty() || project == kProduction) return "";
    if (project == kStaging) return "s";
    if (project == kDevelopment) return "d";
    // The minimum keeps short names whole: "ab" gives "_ab".
    return "_" + project.substr(project.size() - std::min<size_t>(3, project.size()));
}

} // namespace torvane
