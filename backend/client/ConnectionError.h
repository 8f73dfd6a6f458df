#pragma once
#include <string>

namespace torvane {

// What an alert about the connection says, by the keys of its texts.
struct ConnectionError {
    std::string TitleKey;
    std::string MessageKey;

    // The device has no network.
    static const ConnectionError NetworkNotReachable;
    // The backend can't be reached any more.
    static const ConnectionError ConnectionLostError;
};

inline const ConnectionError ConnectionError::NetworkNotReachable{"Loading.NoInternetConnectionAlertTitle",
                                                                  "Loading.NoInternetConnectionAlertText"};
inline const ConnectionError ConnectionError::ConnectionLostError{"Loading.ConnectionLostTitle",
                                                                  "Loading.ConnectionLostText"};

} // namespace torvane
