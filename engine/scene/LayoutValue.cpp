#include "engine/scene/LayoutValue.h"

#include "engine/scene/ComponentClass.h"
#include "engine/scene/Failure.h"
#include "engine/scene/Scenes.h"

#include <charconv>
#include <deque>

namespace torvane {
namespace {

std::string_view Trim(std::string_view text) {
    const size_t from = text.find_first_not_of(" \t\n");
    if (from == std::string_view::npos) return {};
    return text.substr(from, text.find_last_not_of(" \t\n") + 1 - from);
}

// Level by level, so that the nearest one is found.
SceneObject* FindBelow(const std::vector<SceneObject*>& objects, std::string_view name) {
    std::deque<SceneObject*> waiting(objects.begin(), objects.end());
    while (!waiting.empty()) {
        SceneObject* object = waiting.front();
        waiting.pop_front();
        if (object->Name() == name) return object;
        waiting.insert(waiting.end(), object->Children().begin(), object->Children().end());
    }
    return nullptr;
}

SceneObject* FindNearest(SceneObject& from, std::string_view name) {
    for (SceneObject* object = &from; object; object = object->Parent()) {
        if (object->Name() == name) return object;
        if (SceneObject* found = FindBelow(object->Children(), name)) return found;
    }
    if (SceneObject* found = FindBelow(from.GetScene().Roots(), name)) return found;
    // Popups and screens call what stands in other scenes, or outlives them all.
    SceneObject* elsewhere = nullptr;
    World::Current().scenes.VisitObjects(SceneObject::Including::Inactive, [&](const SceneObject& object) {
        if (object.Name() == name) elsewhere = const_cast<SceneObject*>(&object);
        return elsewhere != nullptr;
    });
    return elsewhere;
}

} // namespace

SceneObject& LayoutValue::FindObject(std::string_view name) const {
    SceneObject* found = &object;
    size_t from = 0;
    while (found && from <= name.size()) {
        const size_t slash = std::min(name.find('/', from), name.size());
        const std::string_view step = name.substr(from, slash - from);
        found = from == 0 ? FindNearest(*found, step) : found->Child(step);
        from = slash + 1;
    }
    if (!found) throw LayoutError("there is no object \"" + std::string(name) + "\"");
    return *found;
}

SceneObject* FindPart(const SceneObject& object, std::string_view path) {
    SceneObject* found = nullptr;
    for (size_t from = 0; from <= path.size();) {
        const size_t dot = std::min(path.find('.', from), path.size());
        found = FindBelow((found ? *found : object).Children(), path.substr(from, dot - from));
        if (!found) return nullptr;
        from = dot + 1;
    }
    return found;
}

Action LayoutValue::FindAction(std::string_view call) const {
    std::string_view argument;
    if (const size_t bracket = call.find('('); bracket != std::string_view::npos && call.ends_with(')')) {
        argument = call.substr(bracket + 1, call.size() - bracket - 2);
        call = call.substr(0, bracket);
    }
    const size_t dot = call.rfind('.');
    const SceneObject& target = dot == std::string_view::npos ? object : FindObject(call.substr(0, dot));
    const std::string_view operation = call.substr(dot == std::string_view::npos ? 0 : dot + 1);
    for (Component* component : target.Components()) {
        if (auto function = FindOperation(*component, operation, argument)) return {*component, std::move(function)};
    }
    throw LayoutError(target.Name() + " has no operation \"" + std::string(operation) + "\"");
}

void LayoutValue::TellMissing(const std::type_info& type) const {
    if (!text.empty()) LogErrorOnce(object.Path() + ": there is no " + ClassName(type) + ' ' + std::string(text));
}

std::vector<std::string_view> LayoutValue::Split() const {
    std::vector<std::string_view> parts;
    size_t from = 0;
    int depth = 0;
    for (size_t i = 0; i <= text.size(); ++i) {
        const char c = i < text.size() ? text[i] : ',';
        depth += (c == '(') - (c == ')');
        if (c != ',' || (depth > 0 && i < text.size())) continue;
        if (const std::string_view part = Trim(text.substr(from, i - from)); !part.empty()) parts.push_back(part);
        from = i + 1;
    }
    return parts;
}

std::vector<float> ReadNumbers(std::string_view text, size_t count) {
    std::vector<float> numbers;
    for (size_t begin = text.find_first_not_of(' '); begin < text.size(); begin = text.find_first_not_of(' ', begin)) {
        const size_t end = std::min(text.find(' ', begin), text.size());
        const std::string_view word = text.substr(begin, end - begin);
        float number = 0;
        const auto [last, error] = std::from_chars(word.data(), word.data() + word.size(), number);
        const bool isWritten = error == std::errc{} && last == word.data() + word.size();
        numbers.push_back(isWritten ? number : System<Theme>().GetNumber(word));
        begin = end;
    }
    if (numbers.size() != count) {
        throw LayoutError("\"" + std::string(text) + "\" should be " + std::to_string(count) + " numbers");
    }
    return numbers;
}

std::function<void()> FindOperation(Component& component, std::string_view name, std::string_view argument) {
    const ComponentClass* componentClass = ComponentClass::Of(component);
    return componentClass ? componentClass->findOperation(component, name, argument) : nullptr;
}

} // namespace torvane
