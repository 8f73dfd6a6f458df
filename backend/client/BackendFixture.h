/*
 * Stands in for the hosted backend: account calls finish at once and change nothing, and content
 * comes from the documents of the application. Call stays pure virtual, so a test has to derive
 * from this class and write its own answers.
 */
#pragma once
#include "backend/client/BackendClient.h"
#include "backend/client/ContentDocuments.h"

namespace torvane {

// A backend for tests: it has the game's content and one account, and no functions yet.
class TestBackend : public BackendClient {
public:
    Task<> Initialize() override { co_return; }
    int64_t PlayerId() const override { return 7; }
    bool IsConnected() const override { return isConnected; }
    Task<> SignInWithDevice(std::string) override { co_return; }
    Task<> ForgetDevice() override { co_return; }
    Task<std::vector<OutsideAccount::Kind>> GetOutsideAccounts() override { co_return {}; }
    Task<OutsideAccountOwner> FindOwner(OutsideAccount) override { co_return {}; }
    Task<> AddOutsideAccount(OutsideAccount) override { co_return; }
    Task<> RemoveOutsideAccount(OutsideAccount) override { co_return; }
    Task<> SignInWithOutsideAccount(OutsideAccount) override { co_return; }
    Task<> ChangeRealm(std::string, std::string) override { co_return; }
    Task<std::map<std::string, int32_t>> GetCurrencies() override {
        // A test that needs money here must fill the purse first.
        if (purse.empty()) throw std::runtime_error("no purse");
        co_return purse;
    }
    Task<std::vector<std::string>> FindContentIds(std::string) override {
        std::vector<std::string> ids;
        // The type is ignored and all ids are returned, so narrowing them is left to the caller.
        for (const auto& document : documents.All()) ids.push_back(document.id);
        co_return ids;
    }
    Task<std::shared_ptr<const JsonValue>> GetContent(std::string id) override { co_return documents.Get(id); }

    ContentDocuments documents;
    std::map<std::string, int32_t> purse;
    bool isConnected = true;
    // Not read here; it is for derived classes that let calls fail.
    int failures = 0;
};

} // namespace torvane
