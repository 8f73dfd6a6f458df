#pragma once
#include "backend/client/OutsideAccount.h"
#include "engine/base/JsonValue.h"
#include "engine/scene/Signal.h"
#include "engine/scene/System.h"
#include "engine/scene/Task.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace torvane {

// One call of a server function: each argument is a JSON text of its own.
struct ServerRequest {
    std::string service;
    std::string method;
    std::vector<std::string> arguments;
    // The same for every try of a request, so that work which was done isn't done again.
    std::string requestId;
};

// The hosted backend as the whole game sees it. Every call acts for the signed-in account; answers come in later
// frames. Failures are exceptions: "ServiceClient timeout" and "NoConnectivityException" are worth another try.
class BackendClient {
public:
    virtual ~BackendClient() = default;

    // Ready to be used; the account of the last run is still there.
    virtual Task<> Initialize() = 0;
    // 0 before anybody has signed in.
    virtual int64_t PlayerId() const = 0;
    virtual bool IsConnected() const = 0;
    // Signs in with this device, whose account is made when there is none.
    virtual Task<> SignInWithDevice(std::string deviceId) = 0;
    // Takes this device off its account, which stays. The next sign-in makes a new one.
    virtual Task<> ForgetDevice() = 0;

    // The account that is signed in may be found again by accounts that the player has elsewhere. Each of these calls
    // does all of its work or nothing, and a second time changes nothing more.
    virtual Task<std::vector<OutsideAccount::Kind>> GetOutsideAccounts() = 0;
    virtual Task<OutsideAccountOwner> FindOwner(OutsideAccount account) = 0;
    // Fails when it leads to another team.
    virtual Task<> AddOutsideAccount(OutsideAccount account) = 0;
    virtual Task<> RemoveOutsideAccount(OutsideAccount account) = 0;
    // Takes this device to the account that the outside one leads to.
    virtual Task<> SignInWithOutsideAccount(OutsideAccount account) = 0;

    // Leaves all accounts and content for those of another realm.
    virtual Task<> ChangeRealm(std::string projectId, std::string customerId) = 0;
    // The money of an account that has it in the backend's own purse, by currency.
    virtual Task<std::map<std::string, int32_t>> GetCurrencies() = 0;

    // Friends or invites of the player have changed: by him, or because somebody has answered or asked.
    Signal<> friendsChanged;

    // The answer as JSON.
    virtual Task<std::string> Call(ServerRequest request) = 0;
    // The ids of all published documents of a type ("metadata.seasons") and of the types below it, in their order.
    virtual Task<std::vector<std::string>> FindContentIds(std::string type) = 0;
    // Fails when there is no such document.
    virtual Task<std::shared_ptr<const JsonValue>> GetContent(std::string id) = 0;
};

} // namespace torvane
