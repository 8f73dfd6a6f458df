#pragma once
#include "engine/base/Members.h"
#include "engine/scene/LayoutValue.h"

#include <string_view>
#include <typeindex>
#include <vector>

namespace torvane {

// What layouts know of a component's class. Each class announces itself beside its code:
//
//     COMPONENT(LoadingBar)
//     COMPONENT(Image, "Rectangle")      // its object also gets a Rectangle, unless it has one
//
// Its MEMBERS can be set in layouts, its OPERATIONS called by buttons, animations and timelines.
struct ComponentClass {
    std::string_view name;
    std::type_index type;
    std::vector<std::string_view> needs;
    Component& (*add)(SceneObject& object);
    // Whether the component is of this class or one derived from it.
    bool (*isA)(const Component& component);
    // False when the class has no such member.
    bool (*assign)(Component& component, std::string_view member, const LayoutValue& value);
    std::function<void()> (*findOperation)(Component& component, std::string_view name, std::string_view argument);
    // The numbers behind a member that animations can move; none for members of other kinds.
    std::span<float> (*findNumbers)(Component& component, std::string_view member);
    // The members that refer to that kind and have no target.
    std::vector<std::string_view> (*findUnset)(const Component& component, std::type_index kind);

    static const ComponentClass* Find(std::string_view name);
    // The component's own class, not a base; none when it wasn't announced.
    static const ComponentClass* Of(const Component& component);
    static bool Announce(const ComponentClass& announced);
};

namespace layout {

template <class T>
bool Assign(Component& component, std::string_view member, const LayoutValue& value) {
    bool found = false;
    if constexpr (HasMembers<T>) {
        T::VisitMembers(static_cast<T&>(component), [&](const char* name, auto& target) {
            if (found || member != name) return;
            found = true;
            ReadLayoutValue(value, target);
        });
    }
    return found;
}

template <class T, class Base, class... Arguments>
std::function<void()> Bind(T& component, void (Base::*operation)(Arguments...), std::string_view text) {
    static_assert(sizeof...(Arguments) <= 1, "a layout can give one argument at the most");
    if constexpr (sizeof...(Arguments) == 0) {
        return [&component, operation] { (component.*operation)(); };
    } else {
        std::tuple<std::decay_t<Arguments>...> argument;
        ReadLayoutValue(LayoutValue{text, component.Object()}, std::get<0>(argument));
        return [&component, operation, argument] { (component.*operation)(std::get<0>(argument)); };
    }
}

template <class T>
std::function<void()> FindOperation(Component& component, std::string_view wanted, std::string_view argument) {
    std::function<void()> found;
    if constexpr (requires(T& self) { T::VisitOperations(self, AnyVisitor{}); }) {
        T& self = static_cast<T&>(component);
        T::VisitOperations(self, [&](const char* name, auto operation) {
            if (wanted == name) found = Bind(self, operation, argument);
        });
    }
    return found;
}

inline std::span<float> NumbersOf(float& value) { return {&value, 1}; }
inline std::span<float> NumbersOf(Vector2& value) { return {&value.x, 2}; }
inline std::span<float> NumbersOf(Vector3& value) { return {&value.x, 3}; }
inline std::span<float> NumbersOf(Color& value) { return {&value.r, 4}; }
template <class T>
std::span<float> NumbersOf(T&) {
    return {};
}

template <class T>
std::span<float> FindNumbers(Component& component, std::string_view member) {
    std::span<float> found;
    if constexpr (HasMembers<T>) {
        T::VisitMembers(static_cast<T&>(component), [&](const char* name, auto& target) {
            if (member == name) found = NumbersOf(target);
        });
    }
    return found;
}

template <class Target>
bool IsUnset(const Ref<Target>& reference, std::type_index kind) {
    return !reference && kind == typeid(Target);
}
template <class T>
bool IsUnset(const T&, std::type_index) {
    return false;
}

template <class T>
std::vector<std::string_view> FindUnset(const Component& component, std::type_index kind) {
    std::vector<std::string_view> unset;
    if constexpr (HasMembers<T>) {
        T::VisitMembers(static_cast<const T&>(component), [&](const char* name, const auto& member) {
            if (IsUnset(member, kind)) unset.emplace_back(name);
        });
    }
    return unset;
}

template <class T>
ComponentClass Describe(std::string_view name, std::vector<std::string_view> needs) {
    return {name,
            typeid(T),
            std::move(needs),
            [](SceneObject& object) -> Component& { return object.Add<T>(); },
            [](const Component& component) { return dynamic_cast<const T*>(&component) != nullptr; },
            Assign<T>,
            FindOperation<T>,
            FindNumbers<T>,
            FindUnset<T>};
}

} // namespace layout

#define COMPONENT(Class, ...)                             \
    [[maybe_unused]] static const bool announced##Class = \
        ComponentClass::Announce(layout::Describe<Class>(#Class, {__VA_ARGS__}));

} // namespace torvane
