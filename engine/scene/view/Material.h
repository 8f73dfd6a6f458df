#pragma once
#include "engine/scene/view/Shader.h"

#include <string>
#include <vector>

namespace torvane {

// A surface: a shader and its named values. A name that the shader lacks is ignored, and reads as 0, white or none.
class Material {
public:
    explicit Material(Shader shader = Shader::Standard, std::string name = {});

    const std::string& Name() const { return m_name; }
    Shader GetShader() const { return m_shader; }
    // Seen from behind too.
    bool IsDoubleSided() const { return m_isDoubleSided; }
    void SetDoubleSided(bool value) { m_isDoubleSided = value; }

    bool Has(std::string_view name) const { return Find(name) >= 0; }
    void SetNumber(std::string_view name, float value) { Set(name, value); }
    void SetColor(std::string_view name, Color value) { Set(name, value); }
    void SetPicture(std::string_view name, std::shared_ptr<const Picture> value) { Set(name, std::move(value)); }
    float Number(std::string_view name) const { return Get<float>(name, 0); }
    Color GetColor(std::string_view name) const { return Get<Color>(name, {}); }
    std::shared_ptr<const Picture> GetPicture(std::string_view name) const {
        return Get<std::shared_ptr<const Picture>>(name, nullptr);
    }

    // In the order of ValuesOf(shader).
    const std::vector<MaterialValue>& Values() const { return m_values; }
    // Grows with every change.
    int Version() const { return m_version; }

private:
    int Find(std::string_view name) const;
    void Set(std::string_view name, MaterialValue value);
    template <class T>
    T Get(std::string_view name, T missing) const {
        const int index = Find(name);
        const T* value = index < 0 ? nullptr : std::get_if<T>(&m_values[static_cast<size_t>(index)]);
        return value ? *value : missing;
    }

    std::string m_name;
    Shader m_shader;
    std::vector<MaterialValue> m_values;
    int m_version = 0;
    bool m_isDoubleSided = false;
};

} // namespace torvane
