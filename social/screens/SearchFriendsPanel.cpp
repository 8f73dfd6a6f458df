/*
 * Turns a typed name into a list of teams that the backend finds. Ending the input or pressing the
 * button starts a search, which hides the last answer, shows the loading circle, waits, and then
 * fills the entries or shows one of two signs. A counter, raised by each search and again when the
 * panel is disabled, tells an answer that is still wanted from one that comes too late.
 */
#include "social/screens/SearchFriendsPanel.h"

#include "backend/client/MSCallHelper.h"
#include "backend/client/PlayerDataMicroserviceClient.h"
#include "core/events/EventService.h"
#include "engine/base/TypedText.h"
#include "engine/scene/ComponentClass.h"

namespace torvane {

COMPONENT(SearchFriendsPanel)

namespace {

// The backend searches by a pattern; the name is meant as it is.
std::string EscapePattern(std::string_view name) {
    // A backslash goes before each of these, so "a.b" is sent as "a\.b" and the dot stands for
    // itself.
    constexpr std::string_view kSpecial = R"(\^$.|?*+()[]{}-#)";
    std::string pattern;
    for (const char letter : name) {
        if (kSpecial.find(letter) != std::string_view::npos) pattern += '\\';
        pattern += letter;
    }
    return pattern;
}

} // namespace

void SearchFriendsPanel::OnCreated() {
    // The comparison keeps a name that was just searched from being asked for again when the input
    // ends.
    nameInput->ended.Add(*this, [this](const std::string& name) {
        // The button ends the typing, too.
        if (TrimTyped(name) != m_searched) Forget(Search(name));
    });
    System<EventService>().AddListener(*this, &SearchFriendsPanel::HearFriends);
}

void SearchFriendsPanel::OnFrame() { searchButton->isInteractable = !TrimTyped(nameInput->text).empty(); }

void SearchFriendsPanel::OnDisabled() {
    // A search still under way finds another number after its wait and leaves the panel alone.
    ++m_question;
    m_searched.clear();
    nameInput->SetText("");
    Clear();
    // Clear has hidden this too, so it has to come after it.
    ways->SetActive(true);
}

void SearchFriendsPanel::Clear() {
    // Entries are hidden but kept in the list, where the next search fills them again from the
    // first on.
    for (const auto& one : m_entries) one->Object().SetActive(false);
    for (const auto& sign : {loadingCircle, ways, noPlayerFound, problem}) sign->SetActive(false);
}

Task<> SearchFriendsPanel::Search(std::string playerName) {
    const std::string name = TrimTyped(playerName);
    if (name.empty()) co_return;
    m_searched = name;
    const int question = ++m_question;
    Clear();
    loadingCircle->SetActive(true);
    const auto players =
        co_await MSCallHelper::SecureRequest(PlayerDataMicroserviceClient::FindPlayersByName(EscapePattern(name)));
    // Exists comes first, as the number is read from the panel itself. A newer search has its own
    // loading circle, which this one must not hide.
    if (!Exists() || question != m_question) co_return;
    loadingCircle->SetActive(false);
    problem->SetActive(!players);
    if (players) OnSearchResponse(*players);
}

void SearchFriendsPanel::AddEntry() {
    SceneObject& object = Copy(*entry, results.Get());
    object.SetName(Format("entry_{0}", m_entries.size()));
    m_entries.push_back(object.Get<SearchFriendsEntry>());
}

void SearchFriendsPanel::OnSearchResponse(const std::vector<std::string>& players) {
    Log::Information(Format("Players Count : {0}", players.size()));
    for (size_t i = 0; i < players.size(); ++i) {
        // The index rises by one, so one new entry is enough each time: with 2 entries and 5
        // players, rows 2, 3 and 4 each add theirs.
        if (i == m_entries.size()) AddEntry();
        m_entries[i]->SetData(ParseJson<FoundTeam>(players[i]));
        m_entries[i]->Object().SetActive(true);
    }
    noPlayerFound->SetActive(players.empty());
}

void SearchFriendsPanel::HearFriends(const OnFriendsChanged&) {
    for (const auto& one : m_entries) {
        // Hidden entries get new data before they are shown again.
        if (one->IsActive()) one->Refresh();
    }
}

} // namespace torvane
