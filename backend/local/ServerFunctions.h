#pragma once
#include "backend/client/BackendClient.h"
#include "backend/local/ServerContext.h"

#include <functional>

namespace torvane {

// The functions that the game calls, by service and name. Each file announces its own beside their code:
//
//     const ServerFunctions kFunctions{{"PlayerDataMicroservice.FindInventory", FindInventory}, …};
//
// They take the context, const or not, and then what they are sent.
class ServerFunctions {
public:
    struct Entry {
        template <class Result, class Context, class... Arguments>
        Entry(std::string_view name, Result (*function)(Context&, Arguments...));

        std::string_view name;
        std::function<JsonValue(ServerContext&, const std::vector<JsonValue>&)> call;
    };

    ServerFunctions(std::initializer_list<Entry> announced);

    // Fails for an unknown function, for arguments that don't fit it, and with it.
    static JsonValue Call(ServerContext& context, const ServerRequest& request);
};

template <class Result, class Context, class... Arguments>
ServerFunctions::Entry::Entry(std::string_view name, Result (*function)(Context&, Arguments...))
    : name(name), call([function](ServerContext& context, const std::vector<JsonValue>& values) {
          if (values.size() != sizeof...(Arguments)) throw std::invalid_argument("Wrong number of arguments");
          return [&]<size_t... Place>(std::index_sequence<Place...>) -> JsonValue {
              if constexpr (std::is_void_v<Result>) {
                  function(context, FromJson<Arguments>(values[Place])...);
                  return {};
              } else {
                  return ToJson(function(context, FromJson<Arguments>(values[Place])...));
              }
          }(std::index_sequence_for<Arguments...>());
      }) {}

} // namespace torvane
