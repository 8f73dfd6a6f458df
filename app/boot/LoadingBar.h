#pragma once
#include "engine/scene/SceneSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace torvane {

// The start's loading bar. It fills in a fixed time, whatever the load does; the texts under it follow the load's
// steps.
class LoadingBar : public SceneSystem {
public:
    void Init();
    // Shows the next text; the first one follows the last.
    void IncrementLoadingProgress();
    void SetFill(float fill);
    void SetLoadingComplete() { SetFill(1); }
    void ShowAll(bool show) { tipsPanel->SetActive(show); }

    void OnFrame() override;

    Ref<Image> loadingBackground;
    Ref<Image> loadingProgress;
    Ref<Label> loadingText;
    Ref<SceneObject> tipsPanel;
    Ref<Label> tipsTitle;
    Ref<Label> tipsText;
    Ref<Image> tipsImage;
    float waitTime = 10;
    MEMBERS(loadingBackground, loadingProgress, loadingText, tipsPanel, tipsTitle, tipsText, tipsImage, waitTime)

private:
    Routine MoveDots();
    void ShowTip();
    std::string CurrentText() const;

    int m_textCount = 0;
    int m_currentLoadingTextIndex = 0;
    // Behind the text, while it waits.
    int m_dotCount = 0;
    bool m_isLoading = false;
};

// The gauge of the versus screen: it only fills.
class LoadingBarVS : public Component {
public:
    void OnFrame() override;

    Ref<Image> loadingProgress;
    float waitTime = 5;
    MEMBERS(loadingProgress, waitTime)
};

} // namespace torvane
