/*
 * Runs a request by looking up its service and method in one table, which ServerFunctions objects
 * fill as they are constructed, and passing the parsed arguments to the entry's wrapper.
 */
#include "backend/local/ServerFunctions.h"

#include <map>

namespace torvane {
namespace {

// Filled while the program starts and never changed afterwards.
auto& All() {
    // Local, so that it exists by the first announcement, whichever file comes first.
    static std::map<std::string, ServerFunctions::Entry, std::less<>> functions;
    return functions;
}

} // namespace

ServerFunctions::ServerFunctions(std::initializer_list<Entry> announced) {
    // Of two entries with one name the first stays.
    for (const Entry& function : announced) All().emplace(function.name, function);
}

JsonValue ServerFunctions::Call(ServerContext& context, const ServerRequest& request) {
    const auto found = All().find(request.service + '.' + request.method);
    if (found == All().end()) throw std::invalid_argument("There is no function " + request.method);
    std::vector<JsonValue> arguments;
    for (const std::string& argument : request.arguments) arguments.push_back(JsonValue::Parse(argument));
    return found->second.call(context, arguments);
}

} // namespace torvane
