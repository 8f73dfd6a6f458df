/*
 * Settles ranked races with the backend. Settle stores the race in the player's record under a new
 * request ID and asks at once; EndFrame and Finish ask again for as long as it stays there. Each
 * way leads through Ask, which saves first, calls Draw, and then either applies the answer, gives
 * back the stake or sets the time of the next try. m_isAsking keeps EndFrame and Finish from
 * starting a second request while one runs.
 */
#include "race/entry/rules/RankedResults.h"

#include "backend/client/BackendContentService.h"
#include "backend/client/MSCallHelper.h"
#include "backend/client/MatchMakingMicroserviceClient.h"
#include "cards/rules/DraftMemory.h"
#include "core/kinds/CarCategories.h"
#include "engine/base/Guid.h"
#include "player/progress/LeagueUpService.h"
#include "player/progress/LevelUpService.h"
#include "player/races/RaceMemory.h"
#include "player/saving/PlayerSaver.h"

namespace torvane {
namespace {

// Compared with the report's raceType; such a race brings double XP.
constexpr int kEndurance = 1;

// What Apply needs, whether it came from the backend or was made up on the device.
struct DrawAnswer {
    // As the backend has them now; none in the first run.
    std::optional<RaceMemory> races;
    int previousLeaguePoints = 0;
    int LeaguePoints = 0;
    int xp = 0;
    int rankedWinStreak = 0;
    int openCardDraft = 0;
    int cardDraftRarityIndex = 0;
};

// In the first run nobody is asked.
constexpr int kFirstPoints = 100;
// Gives 140 - 100 = 40 cups, if the race gives cups, and 150 XP. Without races, Apply leaves the
// player's race and draft records as they are.
DrawAnswer AnswerWithoutBackend() {
    return {.races = std::nullopt,
            .previousLeaguePoints = kFirstPoints,
            .LeaguePoints = 140,
            .xp = 150,
            .rankedWinStreak = 1};
}

// Fails unless all of it is there.
DrawAnswer ReadAnswer(const JsonValue& answer) {
    // Throws instead of falling back to a default, so a half-filled answer is never applied with
    // zeros in it.
    const auto find = [&answer](const char* name) -> const JsonValue& {
        if (const JsonValue* value = answer.Find(name)) return *value;
        throw JsonError(std::string("The race's result lacks ") + name);
    };
    const auto number = [&find](const char* name) { return find(name).AsInteger<int>(); };
    return {.races = ParseJson<RaceMemory>(find("player").AsText()),
            .previousLeaguePoints = number("previousLeaguePoints"),
            .LeaguePoints = number("LeaguePoints"),
            .xp = number("xp"),
            .rankedWinStreak = number("rankedWinStreak"),
            .openCardDraft = number("openCardDraft"),
            .cardDraftRarityIndex = number("cardDraftRarityIndex")};
}

// What the race has changed; all else may be newer on the device. A draft that the player hasn't had yet stays open.
void TakeRecord(const DrawAnswer& answer) {
    UserService& player = System<UserService>();
    RaceMemory& races = player.Part<RaceMemory>();
    races.WinStreak = answer.races->WinStreak;
    races.PrevLeaguePoints = answer.races->PrevLeaguePoints;
    // An empty list would wipe the cups of each category, so the device then keeps its own.
    if (!answer.races->LpPerCategory.empty()) races.LpPerCategory = answer.races->LpPerCategory;
    DraftMemory& draft = player.Part<DraftMemory>();
    // An open draft on either side keeps it open: 1 here and 0 in the answer gives 1.
    draft.OpenCardDraft = draft.OpenCardDraft == 1 || answer.openCardDraft == 1 ? 1 : 0;
    draft.CardDraftRarityIndex = answer.cardDraftRarityIndex;
}

// True just once, when WinstreakCount reaches 2. The order of the && matters: a streak below
// kWinsForCard ends the test before the counter is raised.
bool CountStreak(int streak) {
    RaceMemory& memory = System<UserService>().Part<RaceMemory>();
    // Of the drafts that the player has won.
    constexpr int kAsksForRatingAt = 2;
    memory.RankedWinStreak = streak;
    return streak >= RaceMemory::kWinsForCard && ++memory.WinstreakCount == kAsksForRatingAt;
}

// Carries an answer over into the player's record. Cups and XP go through their services, and the
// result tells the screens what was added.
RankedResult Apply(const DrawAnswer& answer, const OpenRaceStruct& race) {
    User& user = System<UserService>().User;
    if (answer.races) TakeRecord(answer);
    RankedResult result;
    result.asksForRating = CountStreak(answer.rankedWinStreak);
    // Replaces the points that were lowered at the start, so the stake needs no separate return
    // here. Cups are then added from the old level: 100 before and 140 after add 40.
    user.SetLeaguePoints(answer.previousLeaguePoints);
    if (race.GivesCups) result.cups = answer.LeaguePoints - answer.previousLeaguePoints;
    System<LeagueUpService>().AddLeaguePoints(result.cups);
    result.xp = race.Report.raceType == kEndurance ? 2 * answer.xp : answer.xp;
    if (user.IsMainTutorialDone()) System<LevelUpService>().AddXP(result.xp);
    return result;
}

// The loss that was taken at the start stays taken only after a loss, and only where the race could have brought cups.
void GiveStakeBack(const OpenRaceStruct& race) {
    // For a race that ends without a usable answer. InRaceLeaguePoints is what the start really
    // took, so adding it restores the points exactly; the category cups come back from the report,
    // and only after a win.
    RaceMemory& memory = System<UserService>().Part<RaceMemory>();
    if (race.IsWon || !race.GivesCups) System<LeagueUpService>().AddLeaguePoints(memory.InRaceLeaguePoints);
    if (race.IsWon) memory.LpPerCategory = race.Report.userLpPerCat;
}

// Tells a refusal from a lost connection. The flag is set before the error goes on to Repeat, and
// a later attempt overwrites it, so the last failure counts.
Task<std::string> Call(ServerRequest request, bool& isRefused) {
    try {
        co_return co_await System<BackendClient>().Call(std::move(request));
    } catch (const std::exception& error) {
        isRefused = !MSCallHelper::IsConnectionProblem(error.what());
        throw;
    }
}

// Three outcomes: there with an answer, it is applied; there without one, the race is closed and
// the stake handled; not there, the race stays open and is asked about later.
struct Reply {
    bool isThere = false;
    // None when the backend refuses, or when it makes no sense.
    std::optional<DrawAnswer> answer;
};

Task<Reply> Draw(RaceReport report, std::string requestId, bool showsLoader) {
    // The backend keeps no team before the tutorial's end.
    const bool hasTeam = System<UserService>().User.IsMainTutorialDone();
    if (System<BackendContentService>().OfflineMode || !hasTeam) co_return Reply{true, AnswerWithoutBackend()};
    ServerRequest request = MatchMakingMicroserviceClient::Draw(report).request;
    // Set once, outside the repeated call, so that each attempt and each later try carries the
    // same ID and can be recognised as the same race.
    request.requestId = std::move(requestId);
    bool isRefused = false;
    const auto answer = co_await System<MSCallHelper>().Repeat<std::string>(
        "Draw", [&](const std::string&) { return Call(request, isRefused); }, showsLoader);
    // After a refusal isThere is true and the race ends; after a connection problem it is false
    // and the race waits.
    if (!answer) co_return Reply{isRefused, std::nullopt};
    Log::Information("Draw Result : " + *answer);
    try {
        co_return Reply{true, ReadAnswer(JsonValue::Parse(*answer))};
    } catch (const std::exception& error) {
        Log::Error(std::string("Error getting rewards... ") + error.what());
    }
    // Reached only when the answer couldn't be read. It counts as there, since asking for ever
    // about such a race would block the next one.
    co_return Reply{true, std::nullopt};
}

} // namespace

// The race goes into the record before the first wait, so the save that Ask finishes already
// contains it. Overwrites a race that is still open, so Finish has to come first.
Task<std::optional<RankedResult>> RankedResults::Settle(OpenRaceStruct race) {
    m_latest.reset();
    race.RequestId = NewGuid();
    Open() = std::move(race);
    m_player.RequestSaveUser();
    co_await Ask(true);
    co_return m_latest;
}

// Waits for a request that is under way, or else asks at once without regard to m_nextTry. The
// race's absence afterwards is the sign of success.
Task<bool> RankedResults::Finish() {
    if (!Open()) co_return true;
    if (m_isAsking) {
        co_await Until([this] { return !m_isAsking; });
    } else {
        co_await Ask(false);
    }
    co_return !Open();
}

// Asks in the background once the pause is over, without a loader, and not before the player has
// been loaded.
void RankedResults::EndFrame() {
    const bool isDue = World::Current().clock.UnscaledTime() >= m_nextTry;
    if (Open() && isDue && !m_isAsking && m_player.FirstTimeLoadExecuted) Forget(Ask(false));
}

// Needs an open race. It works on a copy, because the record can be replaced during the waits; a
// changed record number shows that.
Task<> RankedResults::Ask(bool showsLoader) {
    RaceMemory& memory = m_player.Part<RaceMemory>();
    const int record = m_player.RecordNumber();
    const OpenRaceStruct race = *Open();
    m_isAsking = true;
    Reply reply;
    try {
        // The backend has the race's cash before it decides: neither counts without the other.
        co_await System<PlayerSaver>().Finish();
        if (record == m_player.RecordNumber()) reply = co_await Draw(race.Report, race.RequestId, showsLoader);
    } catch (const std::exception& error) {
        Log::Warning(std::string("The race's result: ") + error.what());
    }
    // Errors are caught above, so this line is reached after a failure too; otherwise Finish would
    // wait for ever.
    m_isAsking = false;
    // The load has brought what the backend knows.
    if (record != m_player.RecordNumber()) co_return;
    if (!reply.isThere) co_return WaitForNextTry();
    m_failures = 0;
    if (reply.answer) {
        m_latest = Apply(*reply.answer, race);
    } else {
        GiveStakeBack(race);
    }
    // The stake is settled either way; left in place, it could be given back twice.
    memory.InRaceLeaguePoints = 0;
    memory.LpPerCategory.resize(kCarCategories);
    Open().reset();
    m_player.RequestSaveUser();
    System<PlayerSaver>().SaveAtOnce();
}

// The pause doubles with each failure in a row: 5, 10, 20, 40, 80, 160 seconds, then 300 instead
// of 320 from the seventh on.
void RankedResults::WaitForNextTry() {
    constexpr double kFirstPause = 5;
    constexpr double kLongestPause = 300;
    m_nextTry = World::Current().clock.UnscaledTime() + std::min(kLongestPause, kFirstPause * std::exp2(m_failures++));
}

} // namespace torvane
