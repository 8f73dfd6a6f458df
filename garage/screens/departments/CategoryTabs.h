#pragma once
#include "engine/scene/Signal.h"
#include "garage/screens/departments/GRController.h"

#include <set>

namespace torvane {

// The categories above a grid of cards. One in which something new waits has a mark until it is looked at.
class CategoryTabs : public Component {
public:
    // Whether one of them has such a mark.
    static bool HasNews(const std::string& newsKey);
    // What was new there has been looked at.
    static void PutOut(const std::string& newsKey, int32_t category);

    // All others are locked.
    void Open(const std::set<int32_t>& openCategories);
    // In place of a locked one, the last before the first that is locked. Answers with the one that is selected now.
    int32_t SelectCategory(int32_t category);
    // The player has chosen it.
    Signal<int32_t> chosen;

    void OnCreated() override;

    std::vector<Ref<GRController>> tabs;
    // Of the stored settings that hold the marks, before the category's number.
    std::string newsKey;
    MEMBERS(tabs, newsKey)

private:
    void RefreshNewLabels();
};

} // namespace torvane
