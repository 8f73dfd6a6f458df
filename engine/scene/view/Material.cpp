/*
 * Fills a material with its shader's initial values and changes them by name. They keep the order
 * of ValuesOf, so an index from Find fits m_values too.
 */
#include "engine/scene/view/Material.h"

namespace torvane {

Material::Material(Shader shader, std::string name) : m_name(std::move(name)), m_shader(shader) {
    for (const ShaderValue& value : ValuesOf(shader)) m_values.push_back(value.initial);
}

int Material::Find(std::string_view name) const {
    const auto values = ValuesOf(m_shader);
    const auto found = std::ranges::find(values, name, &ShaderValue::name);
    return found == values.end() ? -1 : static_cast<int>(found - values.begin());
}

void Material::Set(std::string_view name, MaterialValue value) {
    const int index = Find(name);
    if (index < 0) return;
    MaterialValue& kept = m_values[static_cast<size_t>(index)];
    // A value of another type is dropped, and an equal one leaves the version alone.
    if (kept.index() != value.index() || kept == value) return;
    kept = std::move(value);
    ++m_version;
}

} // namespace torvane
