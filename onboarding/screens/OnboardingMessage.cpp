#include "onboarding/screens/OnboardingMessage.h"

#include "core/audio/SoundManager.h"
#include "core/events/EventService.h"
#include "core/services/PlayerStatus.h"
#include "engine/scene/ComponentClass.h"
#include "engine/scene/Resources.h"
#include "engine/ui/Motion.h"
#include "ui/common/CoversHome.h"
#include "ui/common/HomeStage.h"
#include "ui/common/OnboardingGuide.h"
#include "ui/common/TextWriter.h"

namespace torvane {

COMPONENT(OnboardingMessage)

namespace {

// Of her middle from the right edge, at her usual size.
constexpr float kRightPlace = -414;
constexpr float kFigureTime = 0.3f;
constexpr float kBubbleTime = 0.2f;

float ScreenHeight() { return World::Current().screen.SafeArea().height / Canvas::UnitScale(); }

} // namespace

void OnboardingMessage::Show(const MessageSettings& settings, std::string words, std::function<void()> closed) {
    m_isOpen = true;
    m_screens = CoversHome::CountHiding();
    m_closed = std::move(closed);
    if (settings.stopsRace) m_pause = System<RaceModel>().PauseRace();
    EventService& events = System<EventService>();
    events.AddListener(*this, &OnboardingMessage::HearResults<OnQualifResults>);
    events.AddListener(*this, &OnboardingMessage::HearResults<OnRaceResultPanelDisplay>);
    // The scenes change, and whoever wanted to hear of the end goes with them.
    events.dropped.Add(*this, [this] {
        m_closed = nullptr;
        Close();
    });

    dark->SetActive(settings.isDark);
    anywhere->SetActive(settings.closesOnTap);
    more->SetActive(settings.closesOnTap);
    const float start = settings.isAboveMiddle ? ScreenHeight() / 2 : 0;
    message->position.y = std::min(start + settings.height, HighestPlace());
    // It would hide the controls that the message makes room for.
    shade->SetActive(settings.height == 0);
    PlaceFigure(settings);
    PlaceBubble(settings.isOnRight);
    if (settings.slidesIn) SlideIn(settings.isOnRight);
    if (settings.isTyped) {
        System<TextWriter>().WriteText(*this, std::move(words), settings.slidesIn ? kFigureTime + kBubbleTime : 0,
                                       *text);
    } else {
        text->SetText(std::move(words));
    }
    System<SoundManager>().PlaySound("PopUp_Open", 0.5f);
}

// With the whole panel on the screen.
float OnboardingMessage::HighestPlace() const {
    constexpr float kEdge = 10;
    return ScreenHeight() - kEdge - bubble->position.y - bubble->size.y;
}

// On a screen that lies down she is as large as there is room above what she stands on, and isn't there where the panel
// takes it all.
void OnboardingMessage::PlaceFigure(const MessageSettings& settings) {
    SceneObject& figure = character->Object();
    const bool isShown = !settings.figure.empty() && settings.height < HighestPlace();
    figure.SetActive(isShown);
    if (!isShown) return;
    character->picture = System<Resources>().Load<Picture>("Pictures/Onboarding/Manager" + settings.figure);
    auto& place = *figure.Get<Rectangle>();
    const float room = ScreenHeight() - settings.height - place.position.y;
    const float size = std::min(settings.figureSize, room / place.size.y);
    figure.SetLocalScale({size, size, 1});
    if (!settings.isOnRight) return;
    place.anchors = {{1, 0}, {1, 0}};
    place.pivot = Vector2{0.5f, 0};
    place.position.x = kRightPlace * size;
    figure.SetLocalScale({-size, size, 1});
}

// On a screen that lies down the panel stays on her side, as wide as on an upright one: the other may show what she
// speaks of.
void OnboardingMessage::PlaceBubble(bool isOnRight) {
    if (!World::Current().screen.IsLandscape()) return;
    const float side = isOnRight ? 1 : 0;
    bubble->anchors = {{side, 0}, {side, 0}};
    bubble->size.x = Canvas::kReference.x;
}

// She comes from her side, and then the panel from behind her.
void OnboardingMessage::SlideIn(bool fromRight) {
    const float away = fromRight ? Canvas::kReference.x : -Canvas::kReference.x;
    auto& figure = *character->Object().Get<Rectangle>();
    const Vector2 figurePlace = figure.position;
    const Vector2 bubblePlace = bubble->position;
    figure.position.x += away;
    bubble->position.x += away;
    MoveTo(figure, figurePlace, kFigureTime).SetEase(Ease::OutCubic);
    MoveTo(*bubble, bubblePlace, kBubbleTime).SetDelay(kFigureTime).SetEase(Ease::OutCubic);
}

// What she speaks of is out of sight while another screen or a popup lies over it.
void OnboardingMessage::OnFrame() {
    const bool isCovered = System<HomeStage>().popup || CoversHome::CountHiding() > m_screens;
    message->Object().Parent()->SetActive(!isCovered);
}

void OnboardingMessage::Tap() {
    EventService::Raise(OnMessageClose{});
    TextWriter& writer = System<TextWriter>();
    writer.isWriting() ? writer.SkipWriting() : Close();
}

void OnboardingMessage::CloseWithoutDestroy() {
    System<OnboardingGuide>().PutBackAll();
    for (const auto& part : {dark, anywhere}) part->SetActive(false);
    message->Object().SetActive(false);
    // The lesson about the second car's stop goes on without words.
    if (System<PlayerStatus>().tutorialState != TutorialState::FIRSTRACE_PITSTOP_2) m_pause.reset();
}

void OnboardingMessage::Close() {
    if (!std::exchange(m_isOpen, false)) return;
    m_pause.reset();
    Destroy(Object());
    if (const auto closed = std::exchange(m_closed, nullptr)) closed();
}

} // namespace torvane
