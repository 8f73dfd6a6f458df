#pragma once
#include "engine/scene/Task.h"
#include "engine/scene/Template.h"
#include "engine/ui/TextInput.h"
#include "player/social/FriendsService.h"
#include "social/screens/SearchFriendsEntry.h"

namespace torvane {

// Finds other teams by a part of their name.
class SearchFriendsPanel : public Component {
public:
    void SearchTyped() { Forget(Search(nameInput->text)); }
    void Close() { Object().SetActive(false); }
    OPERATIONS(SearchTyped, Close)

    void OnCreated() override;
    void OnFrame() override;
    void OnDisabled() override;

    Ref<TextInput> nameInput;
    Ref<Button> searchButton;
    Ref<SceneObject> results;
    std::shared_ptr<const Template> entry;
    Ref<SceneObject> loadingCircle;
    // Says how to come by a team, until he searches.
    Ref<SceneObject> ways;
    Ref<SceneObject> noPlayerFound;
    // Says that nobody can be asked now.
    Ref<SceneObject> problem;
    MEMBERS(nameInput, searchButton, results, entry, loadingCircle, ways, noPlayerFound, problem)

private:
    Task<> Search(std::string playerName);
    void AddEntry();
    void OnSearchResponse(const std::vector<std::string>& players);
    void HearFriends(const OnFriendsChanged&);
    void Clear();

    // Used again from search to search.
    std::vector<Ref<SearchFriendsEntry>> m_entries;
    std::string m_searched;
    int m_question = 0;
};

} // namespace torvane
