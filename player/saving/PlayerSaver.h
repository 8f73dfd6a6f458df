#pragma once
#include "core/boot/IdleManager.h"
#include "player/record/UserService.h"
#include "player/saving/SaveQueue.h"
#include "player/time/TimedJobs.h"

namespace torvane {

// Saves the player when somebody has asked for it and the moment is right: at most once a second, never before he has
// arrived at the headquarters or during the main tutorial. All documents that have changed go out together.
class PlayerSaver : public WorldSystem, public Tracked {
public:
    PlayerSaver();

    void EndFrame() override;
    // Sends what has changed in this very frame, without the usual pauses and in spite of open screens. What the frame
    // asks of the backend besides is kept together with it.
    void SaveAtOnce();
    // Waits until nobody holds saves back and none is on its way: before the record is loaded again, before another
    // account signs in, and before an exchange whose answer comes with a newer record. Fails when the backend doesn't
    // take the last changes; they are still kept then.
    Task<> Finish();
    // Waits until the backend has the record as it is in this frame, however late. False when that record no longer
    // counts: the next load tells what the backend has of it.
    Task<bool> Kept();
    // Keeps the player of the first run, jobs and all, under the account that has just signed in. Nothing holds this
    // back.
    Task<> SaveFirstRun(std::string playerId);
    // Drops all that waits, before another account or realm takes the record's place.
    void CancelSavingProcess();
    // The record is the player's own, and nobody holds it back.
    bool MaySave() const;

private:
    bool IsRequested() const;
    bool IsSignedIn() const;
    // Open screens and the pause between two saves don't count here.
    void SaveNow();
    void Save(bool isFirstRun = false);
    SaveQueue::Documents TakeDocuments();
    void RefreshDocument();
    Inventory MakeInventory();
    UserTradeItems MakeTradeItems() const;
    void ForgetRecord();
    void OnResetting();

    UserService& m_player = System<UserService>();
    TimedJobs& m_jobs = System<TimedJobs>();
    SaveQueue m_queue;
    float m_timeSinceSave = 0;
    bool m_hadFocus = true;
};

} // namespace torvane
