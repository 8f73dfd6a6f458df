#include "engine/scene/Failure.h"

#include "engine/base/Log.h"
#include "engine/scene/ComponentClass.h"

#include <unordered_set>

namespace torvane {
namespace {

const PerWorld<std::unordered_set<std::string>> g_told;

std::string Explain(const std::exception_ptr& error) {
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& failure) {
        return std::string(" failed: ") + failure.what();
    } catch (...) {
        return " failed";
    }
}

// The component's references of the missing kind that nobody has set.
std::string NameForgotten(const Component& component, const std::exception_ptr& error) {
    const ComponentClass* known = ComponentClass::Of(component);
    std::string names;
    try {
        std::rethrow_exception(error);
    } catch (const MissingReference& missing) {
        if (!known) return {};
        for (const std::string_view member : known->findUnset(component, missing.type)) {
            names += (names.empty() ? "" : ", ") + std::string(member);
        }
    } catch (...) {
    }
    if (names.empty()) return {};
    return "; " + component.Object().Path() + " has no " + names + " for its " + std::string(known->name);
}

} // namespace

void LogFailure(std::string_view where, const std::exception_ptr& error) {
    Log::Error(std::string(where) + Explain(error));
}

void LogFailure(const Component& component, const std::exception_ptr& error) {
    Log::Error(component.Object().Name() + Explain(error) + NameForgotten(component, error));
}

void LogErrorOnce(const std::string& text) {
    if (g_told->insert(text).second) Log::Error(text);
}

} // namespace torvane
