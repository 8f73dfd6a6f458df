#pragma once
#include <memory>
#include <pugixml.hpp>
#include <string>

namespace torvane {

class Scene;
class SceneObject;

// A layout file, read once and copied as often as wanted.
class Template {
public:
    static constexpr const char* kEndings[] = {".xml"};

    // Throws a LayoutError for text that isn't a layout.
    Template(std::string path, const std::string& text);
    static std::shared_ptr<const Template> Read(const std::string& path, const std::string& bytes) {
        return std::make_shared<const Template>(path, bytes);
    }

    const std::string& Path() const { return m_path; }
    pugi::xml_node Root() const { return m_document.document_element(); }
    // "Scenes/Boot.xml:12" for an element's offset.
    std::string Place(ptrdiff_t offset) const;

private:
    std::string m_path;
    std::string m_text;
    pugi::xml_document m_document;
};

// A copy of the template, named like it with "(Clone)" behind, in the active scene or under `parent`.
SceneObject& Copy(const Template& original, SceneObject* parent = nullptr);

} // namespace torvane
