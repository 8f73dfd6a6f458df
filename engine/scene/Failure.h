#pragma once
#include <exception>
#include <string_view>

namespace torvane {

// Logs what went wrong inside work that nobody else watches.
void LogFailure(std::string_view where, const std::exception_ptr& error);

// Calls the function; its failure is logged and ends only this call.
template <class F>
void Guarded(std::string_view where, F&& function) {
    try {
        function();
    } catch (...) {
        LogFailure(where, std::current_exception());
    }
}

} // namespace torvane
