/*
 * Decides when the player's changes become documents and hands these to the SaveQueue, which sends
 * them. Others only set request flags; SaveNow checks them against MaySave and the tutorial, and
 * TakeDocuments clears them as it builds the documents. A request that is refused keeps its flag
 * and gets another chance in a later frame. SaveFirstRun alone goes past these checks.
 */
#include "player/saving/PlayerSaver.h"

#include "backend/client/BackendContentService.h"
#include "core/services/ILoadingService.h"
#include "core/time/GameClock.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Log.h"
#include "engine/platform/Settings.h"
#include "player/buildings/BuildingMemory.h"
#include "player/progress/CareerMemory.h"
#include "player/progress/LeagueUpService.h"

namespace torvane {

PlayerSaver::PlayerSaver() {
    // With a restart pending saves go out.
    System<IdleManager>().resetting.Add(*this, [this] { OnResetting(); });
}

void PlayerSaver::EndFrame() {
    constexpr float kPause = 1;
    const World& world = World::Current();
    m_timeSinceSave += world.clock.FrameTime();
    // True only in the frame in which the focus goes: exchange returns the earlier state and has
    // already stored the new one when the right side is read.
    const bool hasLostFocus = std::exchange(m_hadFocus, world.HasFocus()) && !m_hadFocus;
    const bool isDue = m_timeSinceSave > kPause && !m_player.IsScreenHoldingSaves();
    // What a job costs and brings may not be kept without the job, nor the job without it.
    if (isDue || m_jobs.m_requestSave) SaveNow();
    if (hasLostFocus) SaveAtOnce();
    m_queue.Update();
}

void PlayerSaver::SaveAtOnce() {
    SaveNow();
    // Also cuts short the pause after a failed send; a hold still counts.
    m_queue.Hurry();
}

Task<> PlayerSaver::Finish() {
    // The wait comes first, because SaveNow does nothing while saves are prevented.
    co_await Until([this] { return !m_player.SavePrevented(); });
    SaveNow();
    co_await m_queue.Finish();
}

// Counts batches: with 4 added and a request still open it waits until the fifth is kept, without
// a request until the fourth is.
Task<bool> PlayerSaver::Kept() {
    const int record = m_player.RecordNumber();
    // What nobody has taken yet goes out with the next documents.
    const uint64_t last = m_queue.Added() + IsRequested();
    co_await Until([&] { return m_queue.Kept() >= last || m_player.RecordNumber() != record; });
    co_return m_player.RecordNumber() == record;
}

bool PlayerSaver::IsRequested() const {
    return m_player.m_isUserSaveRequested || m_player.m_isInventorySaveRequested || m_jobs.m_requestSave;
}

bool PlayerSaver::MaySave() const {
    const ILoadingService* loading = FindSystem<ILoadingService>();
    return loading && loading->FinishedLoading && m_player.FirstTimeLoadExecuted && !m_player.SavePrevented() &&
           !System<BackendContentService>().OfflineMode && IsSignedIn();
}

// No record may take the place of another account's.
bool PlayerSaver::IsSignedIn() const {
    return m_player.User.PlayerId == std::to_string(System<BackendClient>().PlayerId());
}

void PlayerSaver::SaveNow() {
    // Whoever leaves during the main tutorial begins it again. What it has given is kept once it is over.
    if (IsRequested() && MaySave() && m_player.User.IsMainTutorialDone()) Save();
}

void PlayerSaver::Save(bool isFirstRun) {
    m_timeSinceSave = 0;
    m_queue.Add(TakeDocuments(), isFirstRun);
    System<Settings>().Save();
}

SaveQueue::Documents PlayerSaver::TakeDocuments() {
    SaveQueue::Documents documents;
    // Reading the flag also clears it. A document that nobody asked for stays an empty string,
    // which the queue takes as no change.
    if (std::exchange(m_player.m_isUserSaveRequested, false)) {
        RefreshDocument();
        documents.user = m_player.Document.Write().Write();
    }
    if (std::exchange(m_player.m_isInventorySaveRequested, false)) {
        if (m_player.Inventory.Items.empty()) {
            Log::Error("Inventory is completely empty, not saving to prevent overwriting a correct inventory.");
        } else {
            documents.inventory = ToJson(MakeInventory()).Write();
            documents.tradeItems = ToJson(MakeTradeItems()).Write();
        }
    }
    if (std::exchange(m_jobs.m_requestSave, false)) documents.timedEvents = ToJson(m_jobs.ToDocument()).Write();
    return documents;
}

void PlayerSaver::RefreshDocument() {
    CareerMemory& career = m_player.Part<CareerMemory>();
    const LeagueUpService& leagues = System<LeagueUpService>();
    career.League = static_cast<int32_t>(leagues.PlayerLeague());
    career.Division = leagues.Division();

    BuildingMemory& document = m_player.Part<BuildingMemory>();
    std::vector<int32_t> levels = m_player.Buildings.ToStored();
    // A stored level doesn't sink: with 3 in memory and 4 in the document, 4 is written. Only
    // positions that both lists have are compared.
    for (size_t i = 0; i < std::min(levels.size(), document.BuildingLevels.size()); ++i) {
        levels[i] = std::max(levels[i], document.BuildingLevels[i]);
    }
    document.BuildingLevels = std::move(levels);
    document.BuildingSlots.clear();
    for (size_t i = 0; i < BuildingHelper::kTypeCount; ++i) {
        const auto type = static_cast<BuildingType>(i);
        const auto slots = m_player.BuildingSlots.find(type);
        const bool hasSlots = slots != m_player.BuildingSlots.end() && !slots->second.empty();
        // Each building type gets an entry under its enum name; {-1} stands for one without slots.
        document.BuildingSlots[std::string(EnumName(type))] = hasSlots ? slots->second : std::vector{-1};
    }
}

Inventory PlayerSaver::MakeInventory() {
    m_player.Inventory.SaveCurrentItemsAsPreset();
    Inventory document = m_player.Inventory.ToDocument();
    document.PlayerId = m_player.User.PlayerId;
    return document;
}

UserTradeItems PlayerSaver::MakeTradeItems() const {
    return {.PlayerId = m_player.User.PlayerId,
            .Flag = m_player.User.selectedFlag,
            .Name = m_player.User.username,
            .TradedItems = m_player.Inventory.SurplusByCar()};
}

Task<> PlayerSaver::SaveFirstRun(std::string playerId) {
    // The next line moves the id away, so the jobs need it first.
    m_jobs.MoveTo(playerId);
    m_player.User.PlayerId = std::move(playerId);
    // With all flags set each kind of document is asked for. The id has to be in the record by
    // now, since the inventory and the trade items take it from there.
    m_player.m_isUserSaveRequested = m_player.m_isInventorySaveRequested = m_jobs.m_requestSave = true;
    Save(true);
    return m_queue.Finish();
}

// Unlike OnResetting this empties the queue too, so documents that wait there for another try
// aren't sent any more.
void PlayerSaver::CancelSavingProcess() {
    ForgetRecord();
    m_queue.Drop();
}

void PlayerSaver::ForgetRecord() {
    m_player.ForgetRecord();
    m_jobs.m_requestSave = false;
}

// What is held back belongs to an exchange whose answer comes too late: neither its price nor its goods are kept.
void PlayerSaver::OnResetting() {
    // Has to come before ForgetRecord, which clears the requests and FirstTimeLoadExecuted. What
    // is already in the queue stays there and can still go out.
    SaveNow();
    ForgetRecord();
}

} // namespace torvane
