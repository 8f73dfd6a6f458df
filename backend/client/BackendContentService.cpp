/*
 * Fetches content documents as JSON, from the application's own store in offline mode and
 * otherwise from the backend through MSCallHelper's repeated tries. A single document that can't
 * be had comes back as null, while constants and lists turn that into an exception, so a caller
 * doesn't get half a list.
 */
#include "backend/client/BackendContentService.h"

#include "backend/client/content/CloudCodeConstantsContent.h"

namespace torvane {
namespace {

// A document of a type or of one below it.
bool IsOfType(std::string_view id, std::string_view type) {
    // The dot keeps out types that merely begin alike: for "metadata.quests" the id
    // "metadata.quests.Daily" fits, but "metadata.questsOld.Daily" and "metadata.quests" itself
    // don't.
    return id.starts_with(type) && id.size() > type.size() && id[type.size()] == '.';
}

} // namespace

Task<std::shared_ptr<const JsonValue>> BackendContentService::Fetch(std::string contentId) {
    if (OfflineMode) co_return System<ContentDocuments>().Get(contentId);
    const auto document = co_await System<MSCallHelper>().Repeat<std::shared_ptr<const JsonValue>>(
        "GetContent", [&](const std::string&) { return System<BackendClient>().GetContent(contentId); }, false);
    // An empty optional means that the tries were given up; callers see it as null.
    co_return document.value_or(nullptr);
}

Task<std::string> BackendContentService::GetConstantText(std::string name) {
    const auto constant =
        co_await GetContent<CloudCodeConstantsContent>(CloudCodeConstantsContent::kContentType + ('.' + name));
    if (!constant) throw std::runtime_error("A constant can't be had: " + name);
    co_return constant->data;
}

Task<std::vector<ContentDocuments::Document>> BackendContentService::FetchAll(std::string key, std::string type) {
    std::vector<ContentDocuments::Document> found;
    if (OfflineMode) {
        for (const ContentDocuments::Document& document : System<ContentDocuments>().All()) {
            if (document.id.find(key) != std::string::npos && IsOfType(document.id, type)) found.push_back(document);
        }
        co_return found;
    }
    auto ids = co_await System<MSCallHelper>().Repeat<std::vector<std::string>>(
        "FindContentIds", [&](const std::string&) { return System<BackendClient>().FindContentIds(type); }, false);
    if (!ids) throw std::runtime_error("The list of contents can't be had: " + key);
    // The backend was asked by type only, so the key is applied here. Offline both are checked in
    // the loop above.
    std::erase_if(*ids, [&](const std::string& id) { return id.find(key) == std::string::npos; });
    Log::Information(Format("Loading contents of ID : {0}. Count : {1}", key, ids->size()));
    // All are asked for at once and come in any order.
    std::vector<Task<std::shared_ptr<const JsonValue>>> fetches;
    for (const std::string& id : *ids) fetches.push_back(Fetch(id));
    // Awaited in the order of the ids, so the result keeps that order whichever document arrives
    // first.
    for (size_t i = 0; i < fetches.size(); ++i) {
        auto document = co_await fetches[i];
        if (!document) throw std::runtime_error("A content can't be had: " + (*ids)[i]);
        found.push_back({(*ids)[i], std::move(document)});
    }
    co_return found;
}

} // namespace torvane
