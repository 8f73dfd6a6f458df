/*
 * Builds the keys of the loaded table and drops entries by them. Path comes before type in a key,
 * so its start picks one path and its end one kind.
 */
#include "engine/scene/Resources.h"

#include "engine/base/LetterCase.h"
#include "engine/scene/Failure.h"

namespace torvane {

std::string Resources::Key(std::type_index type, std::string_view path) {
    return ToLowerCase(path) + '|' + type.name();
}

void Resources::ReleaseWhere(std::string_view ending) {
    std::erase_if(m_loaded,
                  [&](const auto& entry) { return entry.second.use_count() <= 1 && entry.first.ends_with(ending); });
}

// No path means that nothing is wanted, and a game without content misses everything.
void Resources::TellMissing(const std::type_info& type, std::string_view path) const {
    if (!path.empty() && m_source.read) LogErrorOnce("There is no " + ClassName(type) + ' ' + std::string(path));
}

void Resources::Forget(std::string_view path) {
    // Cut behind the '|', so "ui/a" drops "ui/a|..." of each kind but not "ui/ab|...". ToLowerCase
    // has to keep the length for this.
    const std::string start = Key(typeid(void), path).substr(0, path.size() + 1);
    std::erase_if(m_loaded, [&](const auto& entry) { return entry.first.starts_with(start); });
}

} // namespace torvane
