/*
 * Lists the values that each shader's materials hold, with what they start from. ValuesOf picks
 * the table and returns a view into it without copying; the tables live as long as the program, so
 * the view stays good.
 */
#include "engine/scene/view/Shader.h"

#include <vector>

namespace torvane {
namespace {

using Values = std::vector<ShaderValue>;

// Has the pointer's type so that a value starts out as an empty picture, not as a number or a
// colour.
const std::shared_ptr<const Picture> kNoPicture;
constexpr Color kWhite;
constexpr Color kBlack{0, 0, 0, 1};

const Values kStandard{{"_Color", kWhite},      {"_MainTex", kNoPicture}, {"_Metalic", 0.0f},
                       {"_Smoothness", 0.5f},   {"_Emission", kBlack},    {"_EmissionMap", kNoPicture},
                       {"_Normal", kNoPicture}, {"_Wetness", 0.0f}};
// The names differ from the standard table's: the picture is _Diffuse here and _MainTex there,
// which is why ModelMaterial writes to both.
const Values kPaint{{"_Color", kWhite},       {"_Diffuse", kNoPicture},  {"_Metalic", 0.0f},
                    {"_smoothness", 0.6f},    {"_Smoothness_Max", 1.0f}, {"_fresnel_power", 1.0f},
                    {"_Sponsors_OnOff", 1.0f}};
// Spelling differs between the tables, as in _Fresnel_Power here and _fresnel_power in kPaint, so
// take a name from the table of the shader in question.
const Values kLiverySwitcher{{"_Color", kWhite},       {"_CarPaint_A", kNoPicture}, {"_Carpaint_B", kNoPicture},
                             {"_Metalic", 0.0f},       {"_Smoothness", 0.6f},       {"_Smoothness_Max", 1.0f},
                             {"_Fresnel_Power", 1.0f}, {"_LiverySwitcher", -5.0f},  {"_Sponsors_OnOff", 1.0f},
                             {"_Color0", kWhite},      {"_Color1", kWhite}};
const Values kBuildingSwitcher{{"_Diffuse", kNoPicture},
                               {"_Cutoff", 0.9f},
                               {"_ShowBuilding", 1.0f},
                               {"_LiverySwitcher", -1000.0f},
                               // Of the whole building, in the model's measure.
                               {"_Height", 10.0f}};
const Values kGlass{{"_Color", Color{0.02f, 0.025f, 0.03f, 0.55f}}, {"_Smoothness", 0.97f}};
const Values kRoad{{"_Color", kWhite}, {"_MainTex", kNoPicture}, {"_Wetness", 0.0f}};
const Values kGrass{{"_Color", kWhite}, {"_MainTex", kNoPicture}, {"_Wetness", 0.0f}};
const Values kUnlit{{"_Color", kWhite}, {"_MainTex", kNoPicture}};

} // namespace

// Cutout shares its table with Standard, and Glow with Unlit, so a value added for one appears in
// the other. A number outside the enum gives an empty span.
std::span<const ShaderValue> ValuesOf(Shader shader) {
    switch (shader) {
        case Shader::Standard:
        case Shader::Cutout: return kStandard;
        case Shader::Paint: return kPaint;
        case Shader::LiverySwitcher: return kLiverySwitcher;
        case Shader::BuildingSwitcher: return kBuildingSwitcher;
        case Shader::Glass: return kGlass;
        case Shader::Road: return kRoad;
        case Shader::Grass: return kGrass;
        case Shader::Unlit:
        case Shader::Glow: return kUnlit;
    }
    return {};
}

} // namespace torvane
