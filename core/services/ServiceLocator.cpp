/*
 * Keeps the start-up services in a map under the type of their interface; the templates in the
 * header turn that type into a key and the result back into the interface. Registering twice or
 * removing what isn't there is logged and changes nothing, while Get also throws.
 */
#include "core/services/ServiceLocator.h"

#include "engine/base/ClassName.h"
#include "engine/base/Log.h"

#include <stdexcept>

namespace torvane {

const PerWorld<std::unique_ptr<ServiceLocator>> ServiceLocator::s_Current;

void ServiceLocator::Register(const std::type_info& type, std::shared_ptr<IGameService> service) {
    // emplace leaves an existing entry alone and then reports false, so the first service stays.
    if (_services.emplace(type, std::move(service)).second) return;
    Log::Error("Attempted to register service of type " + ClassName(type) +
               " which is already registered with the ServiceLocator.");
}

IGameService& ServiceLocator::Get(const std::type_info& type) const {
    const auto found = _services.find(type);
    if (found != _services.end()) return *found->second;
    const std::string problem = ClassName(type) + " not registered with ServiceLocator";
    Log::Error(problem);
    // A reference can't stand for "none", so the caller gets an exception.
    throw std::logic_error(problem);
}

void ServiceLocator::Unregister(const std::type_info& type) {
    if (_services.erase(type) > 0) return;
    Log::Error("Attempted to unregister service of type " + ClassName(type) +
               " which is not registered with the ServiceLocator.");
}

} // namespace torvane
