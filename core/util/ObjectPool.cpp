/*
 * Keeps one pool for each template and world, and lends out its copies, which are switched off
 * while they wait. A new copy is told its pool when it is made, and ReturnToPoot finds the way
 * back by that.
 */
#include "core/util/ObjectPool.h"

#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(PooledObject)

const PerWorld<std::unordered_map<const Template*, Ref<ObjectPool>>> ObjectPool::s_pools;

void PooledObject::ReturnToPoot() {
    if (Pool) {
        Pool->AddObject(*this);
    } else {
        Destroy(Object());
    }
}

ObjectPool& ObjectPool::GetPool(const std::shared_ptr<const Template>& original) {
    Ref<ObjectPool>& pool = (*s_pools)[original.get()];
    // The entry is empty at the first call and again once the pool's object has been destroyed;
    // either way a new pool takes its place.
    if (!pool) {
        pool = World::Current().scenes.Active().Create(original->Path() + " Pool").Add<ObjectPool>();
        // This also keeps the template's address, the key of the map, from passing to another
        // template while the pool lives.
        pool->m_template = original;
    }
    return *pool;
}

PooledObject& ObjectPool::GetObject() {
    // A waiting copy may have been destroyed in the meantime, which leaves its reference empty.
    std::erase_if(m_availableObjects, [](const Ref<PooledObject>& available) { return !available; });
    if (m_availableObjects.empty()) {
        SceneObject& copy = Copy(*m_template, &Object());
        auto* made = copy.Get<PooledObject>();
        if (!made) throw std::invalid_argument(m_template->Path() + " has no PooledObject");
        // Needed just once, since a copy keeps its pool through every return.
        made->Pool = *this;
        return *made;
    }
    PooledObject& taken = *m_availableObjects.back();
    m_availableObjects.pop_back();
    taken.Object().SetActive(true);
    return taken;
}

void ObjectPool::AddObject(PooledObject& returned) {
    returned.Object().SetActive(false);
    m_availableObjects.emplace_back(returned);
}

} // namespace torvane
