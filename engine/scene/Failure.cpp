#include "engine/scene/Failure.h"

#include "engine/base/Log.h"

namespace torvane {

void LogFailure(std::string_view where, const std::exception_ptr& error) {
    std::string text(where);
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& failure) {
        text += " failed: ";
        text += failure.what();
    } catch (...) {
        text += " failed";
    }
    Log::Error(text);
}

} // namespace torvane
