#pragma once
#include <exception>
#include <string>
#include <string_view>

namespace torvane {

class Component;

// Logs what went wrong inside work that nobody else watches.
void LogFailure(std::string_view where, const std::exception_ptr& error);

// The same for a component's hook. A reference that its layout has forgotten is told with its name and place.
void LogFailure(const Component& component, const std::exception_ptr& error);

// For a mistake in content that would be met again in every frame: the game's log has it once.
void LogErrorOnce(const std::string& text);

// Calls the function; its failure is logged and ends only this call.
template <class Where, class F>
void Guarded(const Where& where, F&& function) {
    try {
        function();
    } catch (...) {
        LogFailure(where, std::current_exception());
    }
}

} // namespace torvane
