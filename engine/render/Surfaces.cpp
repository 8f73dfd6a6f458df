/*
 * Turns scene materials into Filament material instances, one for each pair of material and
 * SurfaceUse, and keeps their parameters in step. Get and IsReady go through Find, which makes the
 * instance on first demand and has Write fill it; Update writes again those whose version differs.
 * Pictures come from Textures and may arrive late, so an entry can stay incomplete over several
 * frames.
 */
#include "engine/render/Surfaces.h"

#include "engine/base/EnumNames.h"
#include "engine/render/Mirror.h"

#include <filament/TextureSampler.h>

namespace torvane {
namespace {

using filament::TextureSampler;

// "_Fresnel_Power" and "_fresnel_power" are both "fresnelPower" in the compiled materials.
std::string ParameterName(std::string_view name) {
    std::string parameter;
    bool startsWord = false;
    for (const char c : name.substr(name.starts_with('_') ? 1 : 0)) {
        if (c == '_') {
            startsWord = true;
        } else {
            // Only the first letter is lowered and the others keep their case, so "_MainTex" gives
            // "mainTex".
            const char plain = parameter.empty() ? static_cast<char>(std::tolower(c)) : c;
            parameter += std::exchange(startsWord, false) ? static_cast<char>(std::toupper(plain)) : plain;
        }
    }
    return parameter;
}

// Whatever a car has on; none for what always stays whole.
std::string_view WithHoles(std::string_view material) {
    if (material == "standard") return "standardWithHoles";
    if (material == "paint") return "paintWithHoles";
    return material == "glass" ? "glassWithHoles" : "";
}

} // namespace

const Surfaces::Names& Surfaces::NamesOf(Shader shader) {
    Names& names = m_names[shader];
    if (names.material.empty()) {
        names.material = ParameterName(EnumName(shader));
        const filament::Material& compiled = m_compiled.Get(names.material);
        for (const ShaderValue& value : ValuesOf(shader)) {
            const std::string parameter = ParameterName(value.name);
            // An ignored value keeps its place as an empty string, because Write pairs names and
            // values by index. The whole material is asked, so a variant with holes needs the same
            // parameters.
            names.parameters.push_back(compiled.hasParameter(parameter.c_str()) ? parameter : std::string());
        }
    }
    return names;
}

filament::MaterialInstance* Surfaces::Get(const std::shared_ptr<const Material>& material, SurfaceUse use) {
    return Find(material, use).instance.get();
}

bool Surfaces::IsReady(const std::shared_ptr<const Material>& material, SurfaceUse use) {
    Entry& entry = Find(material, use);
    if (!entry.isReady) Write(*material, entry);
    return entry.isReady;
}

Surfaces::Entry& Surfaces::Find(const std::shared_ptr<const Material>& material, SurfaceUse use) {
    Entry& entry = m_entries[{material.get(), use}];
    // True for a fresh entry, and also where a new material has got the address of a gone one,
    // whose instance must not serve it.
    if (entry.material.expired()) {
        const std::string_view name = NamesOf(material->GetShader()).material;
        const std::string_view holedName = use.holes > 0 ? WithHoles(name) : "";
        entry = {material, Own(m_engine, m_compiled.Get(holedName.empty() ? name : holedName).createInstance())};
        if (!holedName.empty()) {
            // With 4 holes the opacity is 1 - 4 / 16 = 0.75; with 15 it is 0.0625, so it doesn't
            // reach 0.
            entry.instance->setParameter("opacity", 1 - static_cast<float>(use.holes) / (SurfaceUse::kMostHoles + 1));
        }
        if (use.isImage && entry.instance->getMaterial()->hasParameter("isImage")) {
            entry.instance->setParameter("isImage", true);
        }
        if (material->IsDoubleSided()) entry.instance->setCullingMode(filament::backend::CullingMode::NONE);
        Write(*material, entry);
    }
    return entry;
}

void Surfaces::Update() {
    // Gone materials must leave first, since the loop reads through the raw pointer in the key.
    std::erase_if(m_entries, [](const auto& entry) { return entry.second.material.expired(); });
    for (auto& [key, entry] : m_entries) {
        if (key.first->Version() != entry.version) Write(*key.first, entry);
    }
}

void Surfaces::Write(const Material& material, Entry& entry) {
    const Names& names = NamesOf(material.GetShader());
    bool isWhole = true;
    for (size_t i = 0; i < names.parameters.size(); ++i) {
        if (names.parameters[i].empty()) continue;
        // WriteValue stands before && so that it runs even after a picture was missing; the other
        // way round, later pictures wouldn't be asked for yet.
        isWhole = WriteValue(*entry.instance, names.parameters[i], material.Values()[i]) && isWhole;
    }
    // What is missing is asked for again with the next frame.
    entry.version = isWhole ? material.Version() : -1;
    // Stays true once reached: while a changed picture is decoded the old one remains bound, and
    // the surface can still be drawn.
    entry.isReady = entry.isReady || isWhole;
}

bool Surfaces::WriteValue(filament::MaterialInstance& instance, const std::string& parameter,
                          const MaterialValue& value) {
    const char* name = parameter.c_str();
    if (const auto* number = std::get_if<float>(&value)) {
        instance.setParameter(name, *number);
    } else if (const auto* color = std::get_if<Color>(&value)) {
        instance.setParameter(name, filament::math::float4(ToLight(*color), color->a));
    } else {
        const auto& picture = std::get<std::shared_ptr<const Picture>>(value);
        // A normal map holds directions, so it is read as stored. GetNormal looks in the same
        // table as Screen; Surface would decode the picture a second time.
        const bool isNormal = parameter == "normal";
        const Textures::Use use = isNormal ? Textures::Use::Screen : Textures::Use::Surface;
        if (!m_textures.IsReady(picture, use)) return false;
        filament::Texture* texture = isNormal ? m_textures.GetNormal(picture) : m_textures.Get(picture, use);
        TextureSampler sampler(TextureSampler::MinFilter::LINEAR_MIPMAP_LINEAR, TextureSampler::MagFilter::LINEAR,
                               TextureSampler::WrapMode::REPEAT);
        sampler.setAnisotropy(8);
        instance.setParameter(name, texture, sampler);
    }
    return true;
}

} // namespace torvane
