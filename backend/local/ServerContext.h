#pragma once
#include "backend/local/DocumentStore.h"
#include "backend/local/ServerContent.h"
#include "engine/base/Random.h"

namespace torvane {

class RivalLeague;

// What a server function works with. It acts for the signed-in account, whatever ids it is given.
struct ServerContext {
    DocumentStore& store;
    const ServerContent& content;
    const RivalLeague& league;
    Random& random;
    DateTime now;
    std::string playerId;
    // The same for every try of a request.
    std::string requestId;

    // The record's defaults when there is none.
    template <class T>
    T Load(std::string_view collection, std::string_view id) const {
        const std::optional<std::string> text = store.Find(collection, id);
        return text ? ParseJson<T>(*text) : T{};
    }
    template <class T>
    T LoadOwn(std::string_view collection) const {
        return Load<T>(collection, playerId);
    }
    template <class T>
    void SaveOwn(std::string_view collection, const T& record) const {
        store.Put(collection, playerId, ToJson(record).Write());
    }
};

} // namespace torvane
