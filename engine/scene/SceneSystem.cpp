/*
 * Keeps, for each world, the newest scene system under its exact class, so asking for a base class
 * doesn't find a derived one.
 */
#include "engine/scene/SceneSystem.h"

namespace torvane {
namespace {

const PerWorld<std::unordered_map<std::type_index, Ref<SceneSystem>>> g_byClass;

} // namespace

SceneSystem* SceneSystem::Find(const std::type_info& type) {
    const auto found = g_byClass->find(type);
    return found == g_byClass->end() ? nullptr : found->second.Get();
}

bool SceneSystem::Enter() {
    (*g_byClass)[typeid(*this)] = this;
    return true;
}

} // namespace torvane
