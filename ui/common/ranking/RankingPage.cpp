#include "ui/common/ranking/RankingPage.h"

#include "ui/common/widgets/ScrollUtils.h"

namespace torvane {

void RankingPage::OnCreated() {
    tryAgain->AddListener(*this, [this] { Ask(); });
}

void RankingPage::OnDisabled() {
    ++m_question;
    loading->SetActive(false);
}

int RankingPage::Begin() {
    StopRoutines("Reveal");
    mask->Show(false);
    problem->SetActive(false);
    loading->SetActive(true);
    return ++m_question;
}

void RankingPage::End(bool hasAnswer) {
    loading->SetActive(false);
    problem->SetActive(!hasAnswer);
    mask->Show(hasAnswer);
}

void RankingPage::Show(const CellGrid& rows, std::optional<size_t> middle) {
    if (middle) rows.PlaceAt(*playerPlace, *middle);
    StartRoutine(Reveal(middle.has_value()), "Reveal");
}

Routine RankingPage::Reveal(bool hasMiddle) {
    // The content has its new size after this frame, and the rows that come into view by scrolling after the next.
    co_await NextFrame();
    scroll->velocity = {};
    scroll->SetVerticalPosition(hasMiddle ? ScrollUtils::GetScrollToTarget(playerPlace.Get(), *scroll).y : 1);
    co_await NextFrame();
    co_await NextFrame();
    End(true);
}

} // namespace torvane
