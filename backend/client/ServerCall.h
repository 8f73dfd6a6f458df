#pragma once
#include "backend/client/BackendClient.h"
#include "engine/base/Json.h"

namespace torvane {

// A call of a server function that gives a T: what to send, and how to read the answer.
template <class T>
struct ServerCall {
    using Result = T;
    ServerRequest request;
    // The answer is a text that holds the record's own JSON.
    bool isDocument = false;

    T Read(const std::string& answer) const {
        const JsonValue json = JsonValue::Parse(answer);
        if constexpr (!std::is_arithmetic_v<T>) {
            if (isDocument && json.IsText()) {
                return json.AsText().empty() ? T{} : ParseJson<T>(json.AsText());
            }
        }
        return FromJson<T>(json);
    }
};

template <class T, class... Arguments>
ServerCall<T> MakeCall(const char* service, const char* method, bool isDocument, const Arguments&... arguments) {
    return {{service, method, {ToJson(arguments).Write()...}, {}}, isDocument};
}

} // namespace torvane
