#pragma once
#include "engine/scene/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace torvane {

// The start's loading bar. It fills in a fixed time, whatever the load does; the texts under it follow the load's
// steps.
class LoadingBar : public Component {
public:
    // None while no boot screen is loaded.
    static LoadingBar* Instance() { return m_instance->Get(); }

    void Init();
    // Shows the next text; the first one follows the last.
    void IncrementLoadingProgress();
    void SetFill(float fill);
    void SetLoadingComplete() { SetFill(1); }
    void ShowAll(bool show) { m_tipsPanel->SetActive(show); }

    void OnCreated() override { *m_instance = this; }
    void OnFrame() override;

    Ref<Image> m_loadingBkg;
    Ref<Image> m_loadingProgress;
    Ref<Label> m_loadingText;
    Ref<SceneObject> m_tipsPanel;
    Ref<Label> m_tipsTitle;
    Ref<Label> m_tipsText;
    Ref<Image> m_tipsImage;
    float m_waitTime = 10;
    MEMBERS(m_loadingBkg, m_loadingProgress, m_loadingText, m_tipsPanel, m_tipsTitle, m_tipsText, m_tipsImage,
            m_waitTime)

private:
    static const PerWorld<Ref<LoadingBar>> m_instance;

    Routine MoveDots();
    void ShowTip();
    std::string CurrentText() const;

    int m_textCount = 0;
    int m_currentLoadingTextIndex = 0;
    int m_currentWaitingTime = 0;
    bool m_isLoading = false;
};

// The gauge of the versus screen: it only fills.
class LoadingBarVS : public Component {
public:
    void OnFrame() override;

    Ref<Image> m_loadingProgress;
    float m_waitTime = 5;
    MEMBERS(m_loadingProgress, m_waitTime)
};

} // namespace torvane
