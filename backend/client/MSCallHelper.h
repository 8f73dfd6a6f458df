#pragma once
#include "backend/client/ServerCall.h"
#include "engine/base/Log.h"
#include "engine/scene/World.h"

#include <functional>
#include <optional>

namespace torvane {

// Every exchange with the backend goes through here: it waits for the connection, and tries again what a lost one or a
// timeout has cost.
class MSCallHelper {
public:
    static constexpr int kTries = 5;

    // None when it has given up, or when the answer makes no sense: it is unknown then, which isn't the same as an
    // empty one.
    template <class T>
    static Task<std::optional<T>> SecureRequest(ServerCall<T> call, bool displayLoader = false, int maxTrys = kTries) {
        const std::string name = call.request.method;
        const auto answer = co_await System<MSCallHelper>().Repeat<std::string>(
            name,
            [request = call.request](const std::string& requestId) {
                ServerRequest tried = request;
                tried.requestId = requestId;
                return System<BackendClient>().Call(tried);
            },
            displayLoader, maxTrys);
        if (!answer) co_return std::nullopt;
        try {
            co_return call.Read(*answer);
        } catch (const std::exception& error) {
            Log::Error(Format("[MSCallHelper] {0} was answered with something else: {1}", name, error.what()));
        }
        co_return std::nullopt;
    }
    // The same for those who take an empty answer for none.
    template <class T>
    static Task<T> RequestOrEmpty(ServerCall<T> call, bool displayLoader = false) {
        std::optional<T> answer = co_await SecureRequest(std::move(call), displayLoader);
        co_return answer ? std::move(*answer) : T{};
    }

    // For exchanges that aren't server functions. `start` begins one try and is given the request's id.
    template <class T>
    Task<std::optional<T>> Repeat(std::string operation, std::function<Task<T>(const std::string&)> start,
                                  bool displayLoader, int maxTrys = kTries);

    // The request may or may not have done its work; another try may get through.
    static bool IsConnectionProblem(std::string_view problem);
    // A request has run into a timeout or a lost connection.
    Signal<const std::string&> retried;

private:
    // What one try has come to: a value, or a problem. So nothing fails unheard when the player ends the game
    // meanwhile.
    template <class T>
    struct Outcome {
        std::optional<T> value;
        std::string problem;
    };
    template <class T>
    static Task<Outcome<T>> Try(const std::function<Task<T>(const std::string&)>& start, const std::string& requestId) {
        try {
            co_return Outcome<T>{co_await start(requestId), {}};
        } catch (const std::exception& error) {
            co_return Outcome<T>{std::nullopt, error.what()};
        }
    }
    // What to do after a failure: true to try again.
    bool DecideRetry(const std::string& operation, const std::string& problem, int failures, int maxTrys);
    // Waits until the backend can be reached; false when the player ends the game.
    Task<bool> WaitForConnection();
    void ShowLoader(int change);
    static std::string NewRequestId();

    int m_withLoader = 0;
};

template <class T>
Task<std::optional<T>> MSCallHelper::Repeat(std::string operation, std::function<Task<T>(const std::string&)> start,
                                            bool displayLoader, int maxTrys) {
    constexpr double kPause = 0.1;
    const std::string requestId = NewRequestId();
    if (displayLoader) ShowLoader(1);
    std::optional<T> result;
    for (int failures = 0;;) {
        const Task<Outcome<T>> answer = Try(start, requestId);
        if (!co_await WaitForConnection()) break;
        Outcome<T> outcome = co_await answer;
        result = std::move(outcome.value);
        if (result) break;
        co_await UnscaledSeconds(kPause);
        if (!DecideRetry(operation, outcome.problem, ++failures, maxTrys)) break;
    }
    if (displayLoader) ShowLoader(-1);
    co_return result;
}

} // namespace torvane
