#pragma once
#include "engine/scene/Template.h"
#include "garage/screens/CarStatsUpdater.h"
#include "garage/screens/departments/CarCardUI.h"
#include "garage/screens/departments/CategoryGrid.h"
#include "garage/screens/departments/CategoryTabs.h"

namespace torvane {

// All cars by category, below the one that races in the chosen category. In a choice there are only those that it is
// about, below the question.
class CarsDepartementController : public Component {
public:
    // Of the stored settings that tell of new blueprints, before the category's number.
    static constexpr const char* kNewsKey = "HighlightGR";

    enum class Question { None, FirstCar, Joker };

    // `category`: where to begin.
    void Show(Question question, const std::vector<CarCardData>& cards, int32_t category);
    Signal<const CarCardData&> chosen;

    void OnCreated() override;

    Ref<CarStatsUpdater> header;
    Ref<Image> carImage;
    Ref<CategoryTabs> categories;
    // Below the home's tabs, which a question hides.
    Ref<SceneObject> tabsGround;
    Ref<SceneObject> tutorialBanner;
    Ref<SceneObject> jokerBanner;
    Ref<Image> jokerMark;
    Ref<Label> assignJokerText;
    Ref<Label> jokerExplanation;
    Ref<CategoryGrid> grid;
    std::shared_ptr<const Template> carCard;
    // What a card needs below it for the joker that it takes.
    float jokerHeight = 80;
    MEMBERS(header, carImage, categories, tabsGround, tutorialBanner, jokerBanner, jokerMark, assignJokerText,
            jokerExplanation, grid, carCard, jokerHeight)

private:
    void BuildGrid(const std::vector<CarCardData>& cards);
    void ShowQuestion();
    void OpenCategories();
    void SelectCategory(int32_t category);
    // The card in the livery that the car wears; the category's first one where there is no such card.
    void ShowCarOf(int32_t category);
    void DisplayCar(const CarCardData& card);
    void ShowNearPictures();
    void MarkTradableCars();

    std::vector<Ref<CarCardUI>> m_cards;
    Question m_question = Question::None;
    float m_cardHeight = 0;
};

} // namespace torvane
