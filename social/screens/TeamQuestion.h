#pragma once
#include "backend/client/records/Friend.h"
#include "engine/scene/Task.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

#include <functional>

namespace torvane {

// What the popups about friends have in common: a team, what is asked about it, and answers that close the popup once
// the backend has taken them. When it can't be had, they say so and can be pressed again.
class TeamQuestion : public Component {
public:
    using Answer = std::function<Task<bool>(std::string playerId)>;

    // The text has a place for the team's name.
    void Ask(const Friend& team, const char* textKey);
    void SetAnswer(Button& button, Answer answer);

    Ref<Image> pictureImage;
    Ref<SceneObject> goldBorder;
    Ref<Image> flagImage;
    Ref<Label> nameLabel;
    Ref<Label> mainText;
    Ref<Label> errorText;
    std::vector<Ref<Button>> answers;
    MEMBERS(pictureImage, goldBorder, flagImage, nameLabel, mainText, errorText, answers)

private:
    Task<> Give(Answer answer);
    void EnableAnswers(bool enable);

    std::string m_team;
    // Popups are used again: an answer to an earlier question closes nothing.
    int m_question = 0;
};

} // namespace torvane
