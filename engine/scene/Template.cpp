/*
 * Parses a layout's text once and builds scene objects from it whenever Copy is called; a parse
 * error is reported with its path and line.
 */
#include "engine/scene/Template.h"

#include "engine/scene/ObjectBuilder.h"
#include "engine/scene/World.h"

namespace torvane {

Template::Template(std::string path, const std::string& text) : m_path(std::move(path)), m_text(text) {
    const pugi::xml_parse_result result = m_document.load_buffer(m_text.data(), m_text.size());
    if (!result) throw LayoutError(Place(result.offset) + ": " + result.description());
}

std::string Template::Place(ptrdiff_t offset) const {
    const auto end = m_text.begin() + std::clamp<ptrdiff_t>(offset, 0, static_cast<ptrdiff_t>(m_text.size()));
    return m_path + ":" + std::to_string(std::count(m_text.begin(), end, '\n') + 1);
}

SceneObject& Copy(const Template& original, SceneObject* parent) {
    Scene& scene = parent ? parent->GetScene() : World::Current().scenes.Active();
    SceneObject& copy = *ObjectBuilder::Build(original, scene, parent).front();
    copy.SetName(copy.Name() + "(Clone)");
    return copy;
}

} // namespace torvane
