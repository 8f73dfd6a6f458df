#pragma once
#include "core/scenes/Lens.h"
#include "engine/scene/view/ActiveList.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace torvane {

struct CloseCurtainLens : Lens {
    float CurtainRate = 1;
};

// The curtain that covers the screen while scenes change: a tip, a picture and how far the load is.
class Transition : public Listed<Transition> {
public:
    // Any curtain there is, else a new one.
    static Transition& GetOrCreateInstance();
    // A new one in place of any other.
    static Transition& DestroyAndCreateInstance();
    // The same, in the form that the player's first races have.
    static Transition& CreateFirstRacesInstance();

    // Covers the screen at once, until all those scenes have loaded.
    void Fade(std::vector<std::string> sceneNames, bool withTips);
    // Covers it within a second, until somebody calls FadeOut.
    void Fade();
    void FadeIn();
    void FadeOut(float delay = 0);
    void LoadScene();
    void RestoreImage();
    // Whether one hides anything of the game.
    static bool IsCoveringGame();
    // The same, but false as soon as it begins to leave: what fills the screen may come now, and is all that he sees.
    static bool IsDown();
    bool CurtainIsClosed() const { return canvasGroup->alpha == 1; }
    // Lowers the curtain when the boot screen shows, whatever the tutorial says.
    void LowerForBoot() { m_isForRestart = true; }

    std::shared_ptr<CloseCurtainLens> RequestCloseCurtainLens() { return m_closeLenses.CreateLens(); }

    void OnCreated() override;
    void OnFrame() override;

    Ref<Image> loadingProgress;
    Ref<CanvasGroup> canvasGroup;
    Ref<Canvas> canvas;
    Ref<Image> background;
    Ref<SceneObject> tipsPanel;
    Ref<Label> tipsTitle;
    Ref<Label> tipsText;
    Ref<Image> tipsImage;
    Ref<Label> playerId;
    Ref<Label> thirdRaceTitle;
    Ref<Button> returnToHQButton;
    Ref<SceneObject> loadingBar;
    MEMBERS(loadingProgress, canvasGroup, canvas, background, tipsPanel, tipsTitle, tipsText, tipsImage, playerId,
            thirdRaceTitle, returnToHQButton, loadingBar)
    OPERATIONS(LoadScene)

private:
    static Transition& Create(const std::string& layout);
    void Prepare(bool withTips);
    void HearSceneLoaded();
    void FadeOut(const std::vector<std::string>& sceneNames);

    std::vector<std::string> m_sceneNames;
    size_t m_sceneCount = 0;
    LensManager<CloseCurtainLens> m_closeLenses;
    float m_timeDisplayed = 0;
    bool m_isFirstLoading = false;
    bool m_isForRestart = false;
};

// Holds a request to close the curtain open for as long as its object is active.
class CloseCurtainOverride : public Component {
public:
    float rateMultiplier = 1;
    MEMBERS(rateMultiplier)

    void UpdateLens() { m_currentLens->CurtainRate = rateMultiplier; }

    void OnEnabled() override {
        m_currentLens = Transition::GetOrCreateInstance().RequestCloseCurtainLens();
        UpdateLens();
    }
    void OnFrame() override { UpdateLens(); }
    void OnDisabled() override { m_currentLens->Finish(); }

private:
    std::shared_ptr<CloseCurtainLens> m_currentLens;
};

} // namespace torvane
