/*
 * Ties the renderer's objects and entities to the lifetime of their C++ owners. Each owner
 * remembers its engine and calls it on destruction, so the engine must outlive them all.
 */
#pragma once
#include <filament/Engine.h>
#include <memory>
#include <utils/Entity.h>
#include <utils/EntityManager.h>

namespace torvane {

// Objects of the renderer's library that go with their owner.
struct EngineDeleter {
    // Null in an empty Owned, which does no harm: unique_ptr doesn't call its deleter without an
    // object.
    filament::Engine* engine = nullptr;
    template <class T>
    void operator()(T* object) const {
        engine->destroy(object);
    }
};
template <class T>
using Owned = std::unique_ptr<T, EngineDeleter>;

template <class T>
Owned<T> Own(filament::Engine& engine, T* object) {
    return Owned<T>(object, EngineDeleter{&engine});
}

// Something that stands in the renderer's scenes.
class OwnedEntity {
public:
    explicit OwnedEntity(filament::Engine& engine)
        : m_engine(&engine), m_entity(utils::EntityManager::get().create()) {}
    // The source is left with a null entity, so its destructor does nothing.
    OwnedEntity(OwnedEntity&& other) noexcept
        : m_engine(other.m_engine), m_entity(std::exchange(other.m_entity, utils::Entity())) {}
    // After the swap, the old entity is destroyed together with `other`.
    OwnedEntity& operator=(OwnedEntity&& other) noexcept {
        std::swap(m_engine, other.m_engine);
        std::swap(m_entity, other.m_entity);
        return *this;
    }
    ~OwnedEntity() {
        if (!m_entity) return;
        // The components go first, while the entity's number is still valid.
        m_engine->destroy(m_entity);
        utils::EntityManager::get().destroy(m_entity);
    }
    operator utils::Entity() const { return m_entity; }

private:
    filament::Engine* m_engine;
    utils::Entity m_entity;
};

} // namespace torvane
