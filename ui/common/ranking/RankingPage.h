#pragma once
#include "engine/scene/Task.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ScrollView.h"
#include "ui/common/lists/CellGrid.h"

namespace torvane {

// A ranking that the backend is asked for. It stays clear until the answer is there and the player's row lies in its
// middle; without an answer it says so, and can be asked again.
class RankingPage : public Component {
public:
    bool IsLoading() const { return loading->IsSelfActive(); }
    bool IsShown() const { return mask->alpha > 0; }

    void OnCreated() override;
    // Also ends what is on its way: whoever comes back asks again.
    void OnDisabled() override;

    Ref<ScrollView> scroll;
    Ref<CanvasGroup> mask;
    Ref<SceneObject> loading;
    Ref<SceneObject> problem;
    Ref<Button> tryAgain;
    // Moves to the row that the scroll view is to show, which needn't have a widget yet.
    Ref<Rectangle> playerPlace;
    MEMBERS(scroll, mask, loading, problem, tryAgain, playerPlace)

protected:
    // For what it shows when it is opened.
    virtual void Ask() = 0;
    // The answer, if it still counts: none when it can't be had, or when something else was asked for meanwhile.
    template <class Answer>
    Task<std::optional<Answer>> Load(Task<std::optional<Answer>> request) {
        const int question = Begin();
        std::optional<Answer> answer = co_await request;
        if (!Exists() || question != m_question) co_return std::nullopt;
        if (!answer) End(false);
        co_return answer;
    }
    // The rows of the answer are there; without a row to be in the middle it shows the first ones.
    void Show(const CellGrid& rows, std::optional<size_t> middle);

private:
    int Begin();
    void End(bool hasAnswer);
    Routine Reveal(bool hasMiddle);

    int m_question = 0;
};

} // namespace torvane
