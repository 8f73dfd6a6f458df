#pragma once
#include "engine/scene/World.h"

#include <typeindex>

namespace torvane {

// What the locator can hold; each service is an interface derived from this.
class IGameService {
public:
    virtual ~IGameService() = default;
};

// The start-up services by interface. The boot sequence fills a new registry at every start of the game.
class ServiceLocator {
public:
    // The registry in use; none before the first Initialize.
    static ServiceLocator* Current() { return s_Current->get(); }
    static void Initialize() { *s_Current = std::make_unique<ServiceLocator>(); }

    // The first service registered for an interface stays.
    template <std::derived_from<IGameService> T>
    void Register(std::shared_ptr<T> service) {
        Register(typeid(T), std::move(service));
    }
    // Fails when nothing is registered for the interface.
    template <std::derived_from<IGameService> T>
    T& Get() const {
        return dynamic_cast<T&>(Get(typeid(T)));
    }
    // The same, for whoever holds it over a wait.
    template <std::derived_from<IGameService> T>
    std::shared_ptr<T> Share() const {
        Get(typeid(T));
        return std::dynamic_pointer_cast<T>(_services.at(typeid(T)));
    }
    template <std::derived_from<IGameService> T>
    void Unregister() {
        Unregister(typeid(T));
    }
    void UnregisterAll() { _services.clear(); }

private:
    static const PerWorld<std::unique_ptr<ServiceLocator>> s_Current;

    void Register(const std::type_info& type, std::shared_ptr<IGameService> service);
    IGameService& Get(const std::type_info& type) const;
    void Unregister(const std::type_info& type);

    std::unordered_map<std::type_index, std::shared_ptr<IGameService>> _services;
};

} // namespace torvane
