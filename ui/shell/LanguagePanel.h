#pragma once
#include "engine/scene/Task.h"
#include "engine/scene/Template.h"
#include "engine/ui/Label.h"

namespace torvane {

// Lists the languages that the game speaks. Once another one was chosen and is saved, the game starts afresh in it.
class LanguagePanel : public Component {
public:
    struct Language {
        const char* code;
        const char* country;
        const char* name;
    };
    // Those that the game speaks.
    static std::vector<Language> Languages();

    void Open();
    void SwitchLanguage(const std::string& language);

    void OnCreated() override;
    void OnDisabled() override;

    Ref<SceneObject> list;
    std::shared_ptr<const Template> row;
    // In the settings: the language that is spoken.
    Ref<Label> chosen;
    MEMBERS(list, row, chosen)
    OPERATIONS(Open)

private:
    void ShowLanguages();
    Task<> BeginAnewIn(std::string language);

    std::string m_oldLanguage;
};

} // namespace torvane
