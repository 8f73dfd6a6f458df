#include "engine/scene/ContentSource.h"

#include "engine/base/Texts.h"
#include "engine/scene/World.h"

namespace torvane {

void UseContent(std::shared_ptr<ContentFiles> files) {
    System<Resources>().SetSource(
        {[files](const std::string& path, std::span<const char* const> endings) { return files->Read(path, endings); },
         [files](const std::string& folder, std::span<const char* const> endings) {
             return files->List(folder, endings);
         }});
    System<Texts>().SetReader([files](const std::string& language) {
        constexpr const char* kTables[] = {".json"};
        std::map<std::string, std::string> tables;
        for (const std::string& path : files->List("Texts/" + language, kTables)) {
            tables[path] = files->Read(path, kTables).value_or("");
        }
        return tables;
    });
}

std::shared_ptr<ContentFiles> OpenContent() { return std::make_shared<ContentFiles>(TORVANE_SOURCE_DIR "/content"); }

} // namespace torvane
