/*
 * Plays the server inside the program, on top of a document store. Initialize has to come first:
 * it opens the saved game, asking the player what to do if that fails, and builds the content and
 * the league. Requests then pass through a queue: Call collects them, EndFrame runs those of a
 * frame in one transaction, and Reply hands out each answer once its delay is over. Signing in
 * with a device and reading content or currencies go round the queue and wait only for the next
 * frame. The fields of faults imitate a bad connection at several points of this path.
 */
#include "backend/local/LocalBackend.h"

#include "backend/client/FriendsClient.h"
#include "backend/client/ServerCall.h"
#include "backend/local/Accounts.h"
#include "backend/local/Friendships.h"
#include "backend/local/ServerFunctions.h"
#include "backend/local/StoredPlayer.h"
#include "core/locale/LocalizationHelpers.h"
#include "engine/base/EnumNames.h"
#include "engine/base/Log.h"
#include "engine/base/ParseNumber.h"
#include "engine/base/Texts.h"
#include "engine/device/Alerts.h"
#include "engine/device/OutsideSignIn.h"
#include "engine/scene/World.h"

#include <algorithm>

namespace torvane {
namespace {

using LocalizationHelpers::Localize;

constexpr int32_t kFirstAccount = 1000000;
// Repeats come within seconds.
constexpr size_t kKeptAnswers = 100;

// Asks the outside service whose token that is.
std::string IdOf(const OutsideAccount& account) {
    const bool isSocial = account.kind == OutsideAccount::Kind::SocialNetwork;
    // The two services are different classes, so one branch is cast to their common base to give
    // the expression a single type.
    const OutsideSignIn& service =
        isSocial ? static_cast<OutsideSignIn&>(System<SocialNetwork>()) : System<GamesAccount>();
    // An empty token is refused first, as it would equal that of a service which has none. The
    // user id below comes from the service, not from the account passed in.
    if (account.token.empty() || account.token != service.Token()) {
        throw std::invalid_argument("Nobody has proved that outside account");
    }
    // The kind is part of the id, so equal user ids at two services stay two accounts.
    return Format("{0}/{1}", EnumName(account.kind), service.UserId());
}

// Players are numbers, wherever the way to them is kept.
void CheckPlayers(const DocumentStore& store) {
    const auto check = [&store](const char* collection, const std::string& id) {
        // A missing document counts as "0" and passes, since a new store has no session yet.
        // PlayerId later gives the session's text to std::stoll, which would throw for anything
        // that doesn't start with a number.
        const std::string player = store.Find(collection, id).value_or("0");
        if (!ParseNumber<int64_t>(player)) {
            throw DamagedStore(Format("{0}/{1} is no player: {2}", collection, id, player));
        }
    };
    check("session", "player");
    for (const char* way : {"devices", "outsideAccounts"}) {
        for (const std::string& id : store.Ids(way)) check(way, id);
    }
}

} // namespace

Task<> LocalBackend::Initialize() {
    co_await NextFrame();
    // Each failed opening leads to a question. Solve returns if it is worth another try and throws
    // if the player quits, which ends the loop.
    while (!m_store) {
        if (auto problem = OpenStore()) co_await Solve(std::move(*problem));
    }
    System<ContentDocuments>().RenewDates();
    // A later call still renews the dates, but keeps the content, the league and the state of the
    // random numbers.
    if (m_content) co_return;
    m_content = std::make_unique<ServerContent>();
    // The league is built from the content, so the content has to exist first.
    m_league = std::make_unique<RivalLeague>(*m_content);
    m_random.Reseed(static_cast<int32_t>(World::Current().clock.UtcNow().time_since_epoch().count()));
}

std::optional<LocalBackend::OpeningProblem> LocalBackend::OpenStore() {
    try {
        auto store = m_file.empty() ? std::make_unique<DocumentStore>() : std::make_unique<DocumentStore>(m_file);
        // Checked before m_store is set, so a store in m_store has passed the check. If it throws,
        // the local pointer lets go of the store before anything is done with its file.
        CheckPlayers(*store);
        m_store = std::move(store);
        return std::nullopt;
    } catch (const StoreFailure& error) {
        Log::Error(Format("The saved game can't be opened: {0}", error.what()));
        // Only damage allows the offer to start anew. Other failures, which may pass, lead to
        // another try with the same file.
        return OpeningProblem{error.what(), dynamic_cast<const DamagedStore*>(&error) != nullptr};
    }
}

Task<> LocalBackend::Solve(OpeningProblem problem) {
    Alert alert{Localize("SavedGame.ClosedTitle"),
                System<Texts>().Get("SavedGame.ClosedText", problem.reason),
                {Localize("Generic.TryAgain"), Localize("Generic.Quit")}};
    if (problem.isDamaged) {
        alert = {Localize("SavedGame.DamagedTitle"),
                 Localize("SavedGame.DamagedText"),
                 {Localize("SavedGame.StartAnew"), Localize("Generic.Quit")}};
    }
    // Both alerts have the way onward as button 0; any other answer quits. The exception is needed
    // because returning would let Initialize try to open the store again.
    if (co_await System<Alerts>().Show(std::move(alert)) != 0) {
        World::Current().Quit();
        throw std::runtime_error("The saved game can't be opened");
    }
    // Another start may have solved it while this question stood.
    if (problem.isDamaged && !m_store) SetDamagedStoreAside();
}

// With the latest changes, which are a file of their own. What was set aside before stays.
void LocalBackend::SetDamagedStoreAside() const {
    std::string aside = m_file.string() + ".damaged";
    // For "game" the first name is "game.damaged", then "game.damaged2", "game.damaged3" and so
    // on, until one is free.
    for (int count = 2; std::filesystem::exists(aside); ++count) {
        aside = Format("{0}.damaged{1}", m_file.string(), count);
    }
    // Both parts get the same new name before their endings, so they still belong together. A part
    // that doesn't exist is no error. If a rename fails, the file stays and the next opening meets
    // it again.
    for (const char* part : {"", "-wal"}) {
        std::error_code error;
        std::filesystem::rename(m_file.string() + part, aside + part, error);
        if (error && error != std::errc::no_such_file_or_directory) Log::Error(error.message());
    }
}

// Empty both before the store is open and while nobody is signed in, so callers can ask at any
// time.
std::string LocalBackend::SessionPlayer() const {
    return m_store ? m_store->Find("session", "player").value_or("") : std::string();
}

int64_t LocalBackend::PlayerId() const {
    const std::string id = SessionPlayer();
    return id.empty() ? 0 : std::stoll(id);
}

// Whoever uses m_store directly calls this first, since the pointer is null until Initialize has
// opened the store.
void LocalBackend::CheckConnection() const {
    if (faults.isOffline) throw std::runtime_error("NoConnectivityException");
    if (!m_store) throw std::logic_error("The backend isn't ready");
}

// A device that nobody has registered belongs to whoever played last.
Task<> LocalBackend::SignInWithDevice(std::string deviceId) {
    co_await NextFrame();
    CheckConnection();
    // A known device wins over the last session. Only if neither names a player does the loop
    // below draw a new number, repeating until no account has it.
    std::string player = m_store->Find("devices", deviceId).value_or(SessionPlayer());
    while (player.empty()) {
        player = std::to_string(m_random.Range(kFirstAccount, std::numeric_limits<int32_t>::max()));
        if (m_store->Find("accounts", player)) player.clear();
    }
    // Account, device and session change in one transaction, so no device can point to a player
    // whose account wasn't noted.
    m_store->Transact([&] {
        NoteAccount(*m_store, player, World::Current().clock.UtcNow());
        m_store->Put("devices", deviceId, player);
        m_store->Put("session", "device", deviceId);
        m_store->Put("session", "player", player);
    });
}

Task<> LocalBackend::ForgetDevice() { co_await Call(MakeCall<bool>("Accounts", "ForgetDevice", false).request); }

Task<std::vector<OutsideAccount::Kind>> LocalBackend::GetOutsideAccounts() {
    const auto call = MakeCall<std::vector<OutsideAccount::Kind>>("Accounts", "GetOutsideAccounts", false);
    co_return call.Read(co_await Call(call.request));
}

Task<OutsideAccountOwner> LocalBackend::FindOwner(OutsideAccount account) {
    // IdOf throws before Call is reached, so an account that isn't proved never gets into the
    // queue. The other calls with an outside account work the same way.
    const auto call = MakeCall<OutsideAccountOwner>("Accounts", "FindOwner", false, IdOf(account));
    co_return call.Read(co_await Call(call.request));
}

Task<> LocalBackend::AddOutsideAccount(OutsideAccount account) {
    co_await Call(MakeCall<bool>("Accounts", "AddOutsideAccount", false, IdOf(account)).request);
}

Task<> LocalBackend::RemoveOutsideAccount(OutsideAccount account) {
    co_await Call(MakeCall<bool>("Accounts", "RemoveOutsideAccount", false, IdOf(account)).request);
}

Task<> LocalBackend::SignInWithOutsideAccount(OutsideAccount account) {
    co_await Call(MakeCall<bool>("Accounts", "SignInWithOutsideAccount", false, IdOf(account)).request);
}

Task<std::string> LocalBackend::Call(ServerRequest request) {
    // Nothing is checked here. Even when offline the request is queued, and the failure arrives
    // through its answer.
    m_calls.push_back({std::move(request), {}, {}, {}});
    return m_calls.back().answer.GetTask();
}

Task<std::map<std::string, int32_t>> LocalBackend::GetCurrencies() {
    co_await NextFrame();
    CheckConnection();
    // Reads the saved record, so a request still in the queue doesn't show in the amounts. The
    // error below also covers a player who is signed in but has no record yet.
    const std::optional<std::string> player = m_store->Find("players", SessionPlayer());
    if (!player) throw std::runtime_error("Nobody is signed in");
    co_return ParseJson<StoredPlayer>(*player).Currencies;
}

void LocalBackend::EndFrame() {
    // Calls run before the friends are looked at, so a change they make is announced in the same
    // frame. Replies come last, so with no delay a call is answered in the frame that ran it.
    if (!m_calls.empty()) RunCalls();
    WatchFriends();
    // Only the front is looked at, so answers keep the order of their calls even if the delay is
    // shortened in between. The entry is removed after Reply, which works on a reference to it.
    while (!m_answered.empty() && m_answered.front().answerTime <= World::Current().clock.UnscaledTime()) {
        Reply(m_answered.front());
        m_answered.pop_front();
    }
}

void LocalBackend::WatchFriends() {
    constexpr double kPause = 10;
    const double time = World::Current().clock.UnscaledTime();
    if (m_store && m_content && !faults.isOffline && time >= m_nextLookAtFriends) {
        // Set before the look, so a failing one also waits ten seconds instead of being repeated
        // and logged in each frame.
        m_nextLookAtFriends = time + kPause;
        try {
            LookAtFriends();
        } catch (const std::exception& error) {
            // Also for a record that can't be read: whoever asks for it hears of that.
            Log::Warning(Format("Friends answer later: {0}", error.what()));
        }
    }
    // Runs without a look as well, because Execute sets the flag too. It is cleared before the
    // announcement, so a change noted meanwhile isn't lost.
    if (std::exchange(m_haveFriendsChanged, false)) friendsChanged();
}

void LocalBackend::LookAtFriends() {
    const std::string player = SessionPlayer();
    if (player.empty() || !m_store->Find("players", player)) return;
    ServerContext context = MakeContext(player);
    // Adds to the flag with |= because a call in this frame may have set it already.
    m_store->Transact([&] { m_haveFriendsChanged |= RenewFriendships(context); });
}

void LocalBackend::RunCalls() {
    // Takes the whole queue, so requests that come in while these run wait for the next frame.
    std::vector<Waiting> calls = std::exchange(m_calls, {});
    const auto failAll = [&](std::exception_ptr failure) {
        for (Waiting& call : calls) call.failure = failure;
    };
    try {
        CheckConnection();
        m_store->Transact([&] {
            for (Waiting& call : calls) Run(call);
            const std::vector<std::string> answers = m_store->Ids("answers");
            // With 103 answers the first three ids go. Adding on the left avoids subtracting from
            // the size, which would wrap around below a hundred.
            for (size_t i = 0; i + kKeptAnswers < answers.size(); ++i) m_store->Delete("answers", answers[i]);
        });
    } catch (const StoreFailure& error) {
        Log::Error(Format("Nothing of this frame could be kept: {0}", error.what()));
        // The next try may find room again.
        failAll(std::make_exception_ptr(std::runtime_error(Format("ServiceClient timeout: {0}", error.what()))));
    } catch (...) {
        // Being offline ends up here, before any call has run. A failure given to all also covers
        // calls that already have a result, as Reply looks at the failure first.
        failAll(std::current_exception());
    }
    for (Waiting& call : calls) {
        call.answerTime = World::Current().clock.UnscaledTime() + faults.delay;
        m_answered.push_back(std::move(call));
    }
}

void LocalBackend::Run(Waiting& call) {
    // A failure of this kind comes before the work, so nothing is done; one from lostAnswers
    // strikes only after it.
    if (faults.failures > 0) {
        --faults.failures;
        call.failure = std::make_exception_ptr(std::runtime_error(faults.problem));
        return;
    }
    try {
        // A transaction of its own within that of the frame: a call that throws halfway loses its
        // own changes, while the others in the frame keep theirs.
        m_store->Transact([&] { call.result = Execute(call.request); });
    } catch (const StoreFailure&) {
        // What comes in one frame is kept together or not at all.
        throw;
    } catch (const std::exception& error) {
        Log::Error(Format("{0}: {1}", call.request.method, error.what()));
        call.failure = std::current_exception();
    }
}

ServerContext LocalBackend::MakeContext(std::string player, std::string requestId) {
    // The time is read once here, so everything done for one request sees the same moment. Store,
    // content and league must exist by now.
    return {*m_store,          *m_content,          *m_league, m_random, World::Current().clock.UtcNow(),
            std::move(player), std::move(requestId)};
}

std::string LocalBackend::Execute(const ServerRequest& request) {
    const std::string player = SessionPlayer();
    if (player.empty()) throw std::runtime_error("Nobody is signed in");
    // The player is part of the key, so a request id used by another player isn't taken for a
    // repeat. Requests without an id are carried out each time.
    const std::string key = player + '/' + request.requestId;
    // The work of a repeated request was done the first time.
    if (const auto known = m_store->Find("answers", key); known && !request.requestId.empty()) return *known;
    // Only calls that changed the store are remembered. One that merely reads runs again when
    // repeated and gives the current state.
    const int64_t changes = m_store->ChangeCount();
    ServerContext context = MakeContext(player, request.requestId);
    std::string result = ServerFunctions::Call(context, request).Write();
    if (m_store->ChangeCount() != changes) {
        // Written in the same transaction as the work, so neither is kept without the other.
        m_store->Put("answers", key, result);
        m_haveFriendsChanged |= request.service == FriendsClient::kService;
    }
    return result;
}

void LocalBackend::Reply(Waiting& call) {
    // The work is done and its answer kept; only the reply gets lost. Repeating the request with
    // the same id finds that answer in Execute.
    if (!call.failure && faults.lostAnswers > 0) {
        --faults.lostAnswers;
        call.failure = std::make_exception_ptr(std::runtime_error(faults.problem));
    }
    if (call.failure) {
        call.answer.Fail(call.failure);
    } else {
        call.answer.Set(std::move(call.result));
    }
}

Task<std::vector<std::string>> LocalBackend::FindContentIds(std::string type) {
    co_await NextFrame();
    CheckConnection();
    std::vector<std::string> ids;
    for (const ContentDocuments::Document& document : m_content->Documents().All()) {
        // The dot ends the type, so "car" finds "car.1" but not "cargo.1".
        if (document.id.starts_with(type + '.')) ids.push_back(document.id);
    }
    co_return ids;
}

Task<std::shared_ptr<const JsonValue>> LocalBackend::GetContent(std::string id) {
    co_await NextFrame();
    CheckConnection();
    auto document = m_content->Documents().Get(id);
    if (!document) throw std::invalid_argument("There is no content " + id);
    co_return document;
}

} // namespace torvane
