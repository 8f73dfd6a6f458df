/*
 * Asks something about one team and passes the pressed answer on to the backend. Ask sets the team
 * and frees the buttons; Give locks them, waits, and then either closes the popup or shows the
 * error and frees them again.
 */
#include "social/screens/TeamQuestion.h"

#include "engine/scene/ComponentClass.h"
#include "engine/ui/text/AsWritten.h"
#include "ui/common/Pictures.h"
#include "ui/common/TeamPicture.h"
#include "ui/common/popups/PopupController.h"

namespace torvane {

COMPONENT(TeamQuestion)

void TeamQuestion::Ask(const Friend& team, const char* textKey) {
    m_team = team.PlayerID;
    // Sets apart an answer still under way for the team before.
    ++m_question;
    const bool isVip = team.HasPurchasedVipSubsciption;
    ShowTeamPicture(*pictureImage, isVip, team.PictureUploadID);
    goldBorder->SetActive(isVip);
    flagImage->picture = FlagPicture(team.SelectedFlag);
    nameLabel->SetText(team.Username);
    // The name goes into a text that may have markup of its own, so its marks must be kept from
    // working there.
    mainText->SetKey(textKey, AsWritten(team.Username));
    errorText->Object().SetActive(false);
    EnableAnswers(true);
}

void TeamQuestion::SetAnswer(Button& button, Answer answer) {
    button.SetListener(*this, [this, answer = std::move(answer)] { Forget(Give(answer)); });
}

Task<> TeamQuestion::Give(Answer answer) {
    const int question = m_question;
    errorText->Object().SetActive(false);
    // Locked during the wait, so that the same answer isn't sent twice.
    EnableAnswers(false);
    // Opened by its name alone, it asks nobody.
    const bool isTaken = m_team.empty() || co_await answer(m_team);
    // If the popup was closed or asks about another team by now, ClosePopup could hit the wrong
    // one.
    if (!Exists() || !IsActive() || question != m_question) co_return;
    if (isTaken) co_return System<PopupController>().ClosePopup();
    errorText->Object().SetActive(true);
    EnableAnswers(true);
}

void TeamQuestion::EnableAnswers(bool enable) {
    for (const auto& answer : answers) answer->isInteractable = enable;
}

} // namespace torvane
