#pragma once
#include "engine/scene/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/TextInput.h"

namespace torvane {

// A team's name and emblem, on one page.
class WelcomePanel : public Component {
public:
    void OnSubmit();
    void Close() { Destroy(Object()); }

    void OnCreated() override;

    Ref<TextInput> nameInputField;
    Ref<SceneObject> logoList;
    std::shared_ptr<const Template> logoTemplate;
    MEMBERS(nameInputField, logoList, logoTemplate)
    OPERATIONS(OnSubmit, Close)

private:
    void SwitchLogo(const Image& selected);

    std::vector<Ref<Image>> m_logos;
};

} // namespace torvane
