#pragma once
#include "engine/base/Color.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Json.h"
#include "engine/base/Rect.h"
#include "engine/base/Vector2.h"
#include "engine/scene/Action.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Theme.h"
#include "engine/scene/World.h"

#include <string_view>
#include <vector>

namespace torvane {

// Something in a layout that can't be made, with file and line.
class LayoutError : public std::runtime_error {
    using std::runtime_error::runtime_error;
};

// The text that a layout gives to one member of a component, and where names in it are looked up.
struct LayoutValue {
    std::string_view text;
    // The component's object: names mean the nearest object of that name, first below it, then below its parents, at
    // last in other scenes.
    SceneObject& object;

    SceneObject& FindObject(std::string_view name) const;
    Action FindAction(std::string_view call) const;
    // The resource that the text names isn't there.
    void TellMissing(const std::type_info& type) const;
    // The parts between the commas that stand outside brackets, without the blanks around them.
    std::vector<std::string_view> Split() const;
};

// The nearest object of that name below another one; "Row2.Text" is the nearest Text below the nearest Row2. None when
// there is none.
SceneObject* FindPart(const SceneObject& object, std::string_view path);

// So many numbers with blanks between them, written out or by their names in the theme; throws a LayoutError for
// anything else.
std::vector<float> ReadNumbers(std::string_view text, size_t count);

// A component's operation called by name; nothing when its class has none of that name.
std::function<void()> FindOperation(Component& component, std::string_view name, std::string_view argument);

namespace layout {

template <class T>
inline constexpr bool isRef = false;
template <class T>
inline constexpr bool isRef<Ref<T>> = true;
template <class T>
inline constexpr bool isList = false;
template <class T>
inline constexpr bool isList<std::vector<T>> = true;
template <class T>
inline constexpr bool isOptional = false;
template <class T>
inline constexpr bool isOptional<std::optional<T>> = true;
template <class T>
inline constexpr bool isResource = false;
template <class T>
inline constexpr bool isResource<std::shared_ptr<const T>> = true;

// Records that stand as bare numbers.
template <class T>
inline constexpr bool isVector = std::is_same_v<T, Vector2> || std::is_same_v<T, Vector3> || std::is_same_v<T, Rect>;

template <class T>
void ReadRef(const LayoutValue& value, Ref<T>& target) {
    if (value.text.empty()) return;
    SceneObject& object = value.FindObject(value.text);
    if constexpr (std::is_same_v<T, SceneObject>) {
        target = object;
    } else {
        target = object.template Get<T>();
        if (!target) throw LayoutError(object.Name() + " isn't of the kind that is wanted here");
    }
}

} // namespace layout

// Numbers, texts and names stand as they are, vectors as numbers with blanks, colours by their name in the theme or as
// "#RRGGBB", lists with commas, references as the object's name, resources as their path, and records as JSON. A type
// can bring its own ReadLayout(text), or ReadLayout(value) when it has to know the object.
template <class T>
void ReadLayoutValue(const LayoutValue& value, T& target) {
    if constexpr (std::is_same_v<T, std::string>) {
        target = value.text;
    } else if constexpr (requires { target.ReadLayout(value.text); }) {
        target.ReadLayout(value.text);
    } else if constexpr (requires { target.ReadLayout(value); }) {
        target.ReadLayout(value);
    } else if constexpr (layout::isOptional<T>) {
        ReadLayoutValue(value, target.emplace());
    } else if constexpr (std::is_same_v<T, Action>) {
        target = value.FindAction(value.text);
    } else if constexpr (std::is_same_v<T, Color>) {
        target = System<Theme>().GetColor(value.text);
    } else if constexpr (std::is_same_v<T, float>) {
        target = ReadNumbers(value.text, 1)[0];
    } else if constexpr (std::is_same_v<T, Vector2>) {
        const auto numbers = ReadNumbers(value.text, 2);
        target = {numbers[0], numbers[1]};
    } else if constexpr (std::is_same_v<T, Vector3>) {
        const auto numbers = ReadNumbers(value.text, 3);
        target = {numbers[0], numbers[1], numbers[2]};
    } else if constexpr (std::is_same_v<T, Rect>) {
        const auto numbers = ReadNumbers(value.text, 4);
        target = {numbers[0], numbers[1], numbers[2], numbers[3]};
    } else if constexpr (std::is_same_v<T, Quaternion>) {
        const auto numbers = ReadNumbers(value.text, 3);
        target = Quaternion::FromEuler({numbers[0], numbers[1], numbers[2]});
    } else if constexpr (std::is_enum_v<T>) {
        const std::optional<T> named = EnumFromName<T>(value.text);
        if (!named) throw LayoutError("\"" + std::string(value.text) + "\" is none of the names that fit here");
        target = *named;
    } else if constexpr (layout::isRef<T>) {
        layout::ReadRef(value, target);
    } else if constexpr (layout::isResource<T>) {
        using Resource = std::remove_const_t<typename T::element_type>;
        target = System<Resources>().Find<Resource>(value.text);
        if (!target) value.TellMissing(typeid(Resource));
    } else if constexpr (layout::isList<T>) {
        if constexpr (HasMembers<typename T::value_type> && !layout::isVector<typename T::value_type>) {
            target = ParseJson<T>(value.text);
        } else {
            target.clear();
            for (const std::string_view part : value.Split()) {
                typename T::value_type item{};
                ReadLayoutValue(LayoutValue{part, value.object}, item);
                target.push_back(std::move(item));
            }
        }
    } else {
        target = ParseJson<T>(value.text);
    }
}

} // namespace torvane
