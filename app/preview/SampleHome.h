#pragma once
#include "app/preview/SampleGame.h"

namespace torvane {

// The sample player at home, for whoever looks at his screens: tests, benchmarks and pictures.
class SampleHome : public SampleGame {
public:
    explicit SampleHome(Vector2 screen = {1126, 2000}, const std::string& language = "en");

    // From wherever he is, until everything stands there.
    void ComeHome();
};

} // namespace torvane
