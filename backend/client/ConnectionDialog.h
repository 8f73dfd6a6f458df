#pragma once
#include "backend/client/ConnectionError.h"
#include "engine/scene/System.h"
#include "engine/scene/Task.h"

#include <optional>

namespace torvane {

// Asks the player whether to try again when the connection is gone. Everything that waits for it at the same time
// shares one dialog and its answer.
class ConnectionDialog {
public:
    // True to try again; false when the player ends the game.
    Task<bool> AskTryAgain(ConnectionError error);
    bool IsOpen() const { return m_answer.has_value(); }

private:
    Task<> Show(ConnectionError error);

    std::optional<Answer<bool>> m_answer;
};

} // namespace torvane
