#pragma once
#include "core/boot/IdleManager.h"
#include "player/record/UserService.h"
#include "player/saving/SaveQueue.h"
#include "player/time/TimedJobs.h"

namespace torvane {

// Saves the player when somebody has asked for it and the moment is right: at most once a second, never before he has
// arrived at the headquarters, during the main tutorial or while a season's end waits for him. All documents that have
// changed go out together.
class PlayerSaver : public WorldSystem, public Tracked {
public:
    PlayerSaver();
    // Before a restart pending saves go out, unless it is forced.
    void ListenTo(IdleManager& idle);

    void EndFrame() override;
    // Before the record is loaded again, or before another account signs in.
    Task<> Finish() { return m_queue.Finish(); }
    // Keeps the player of the first run, jobs and all, under the account that has just signed in. Nothing holds this
    // back.
    Task<> SaveFirstRun(std::string playerId);
    // Drops all that waits: the record in memory no longer counts.
    void CancelSavingProcess();

private:
    bool IsRequested() const;
    bool MaySave() const;
    // Open screens and the pause between two saves don't count here.
    void SaveNow();
    void Save();
    SaveQueue::Documents TakeDocuments();
    const Player& RefreshDocument();
    Inventory MakeInventory();
    UserTradeItems MakeTradeItems() const;
    void OnResetting();

    UserService& m_player = World::Current().System<UserService>();
    TimedJobs& m_jobs = World::Current().System<TimedJobs>();
    SaveQueue m_queue;
    float timeSinceLastSave = 0;
    bool m_hadFocus = true;
    bool m_isSavedForRestart = false;
};

} // namespace torvane
