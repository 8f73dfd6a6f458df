#pragma once
#include "engine/scene/Template.h"
#include "engine/scene/World.h"

namespace torvane {

class ObjectPool;

// An object of a pool. Templates of such objects carry it.
class PooledObject : public Component {
public:
    // One of the template's pool, as one of its components.
    template <class T>
    static T& GetPooledInstance(const std::shared_ptr<const Template>& original);
    // Back to where it came from; without a pool it ends.
    void ReturnToPoot();

    Ref<ObjectPool> Pool;
};

// Copies of one template that are used again and again.
class ObjectPool : public Component {
public:
    // The template's pool, made at the first call.
    static ObjectPool& GetPool(const std::shared_ptr<const Template>& original);

    // The one returned last, or a new one.
    PooledObject& GetObject();
    void AddObject(PooledObject& returned);

private:
    static const PerWorld<std::unordered_map<const Template*, Ref<ObjectPool>>> s_pools;

    std::shared_ptr<const Template> m_template;
    std::vector<Ref<PooledObject>> m_availableObjects;
};

template <class T>
T& PooledObject::GetPooledInstance(const std::shared_ptr<const Template>& original) {
    return dynamic_cast<T&>(ObjectPool::GetPool(original).GetObject());
}

} // namespace torvane
