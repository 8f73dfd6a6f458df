#pragma once
#include "backend/client/ContentDocuments.h"
#include "backend/client/MSCallHelper.h"
#include "engine/base/Log.h"

namespace torvane {

// Reads the game's content documents into their records: from the backend, or in the first run from the application
// itself.
class BackendContentService {
public:
    // The first run plays without any account.
    bool OfflineMode = false;

    // None when the backend can't be reached. Fails when the document isn't of that kind.
    template <class T>
    Task<std::shared_ptr<const T>> GetContent(std::string contentId) {
        Log::Information(Format("[Loading GetContent]{0} - {1}", contentId, OfflineMode ? "offline" : "online"));
        const std::shared_ptr<const JsonValue> document = co_await Fetch(contentId);
        if (!document) co_return nullptr;
        co_return Read<T>(contentId, *document);
    }
    // All documents of the kind whose id contains the key. Fails when the backend can't be reached.
    template <class T>
    Task<std::vector<T>> GetContents(std::string key) {
        Log::Information("[GetContents]" + key);
        std::vector<T> all;
        for (const ContentDocuments::Document& document : co_await FetchAll(key, T::kContentType)) {
            all.push_back(*Read<T>(document.id, *document.content));
        }
        co_return all;
    }

    // The value of one of the game's constants. Fails when it can't be had or isn't of that kind.
    template <class T>
    Task<T> GetConstant(std::string name) {
        const std::string data = co_await GetConstantText(name);
        try {
            co_return ParseJson<T>(data);
        } catch (const JsonError& error) {
            throw error.Inside(name);
        }
    }
    // The same as the JSON text that it is published as.
    Task<std::string> GetConstantText(std::string name);

private:
    Task<std::shared_ptr<const JsonValue>> Fetch(std::string contentId);
    Task<std::vector<ContentDocuments::Document>> FetchAll(std::string key, std::string type);

    template <class T>
    static std::shared_ptr<const T> Read(const std::string& id, const JsonValue& document) {
        try {
            return std::make_shared<const T>(FromJson<T>(document));
        } catch (const JsonError& error) {
            throw error.Inside(id);
        }
    }
};

} // namespace torvane
