/*
 * Presses four controls through the world's input and reads three traces of each answer: the
 * overlay's alpha, the clip of the shared sound source and the count of vibrations. The count runs
 * on through the whole test, so each expected number includes the taps before it. The clip is
 * emptied before a tap where its presence or absence is to prove something.
 */
#include "core/audio/SoundManager.h"
#include "core/util/ButtonAdvanced.h"
#include "core/util/PressAnswers.h"
#include "engine/device/SystemActions.h"
#include "engine/platform/Settings.h"
#include "engine/ui/InterfaceFixture.h"

#include <gmock/gmock.h>

namespace torvane {
namespace {

class AdvancedButtons : public InterfaceFixture {};

TEST_F(AdvancedButtons, PressedButtonsLightUpAndSound) {
    System<Settings>().SetInt("HapticFeedback", 1);
    auto& sound = *System<SoundManager>().Object().Get<SoundSource>();
    // Plain and Switch have no ButtonAdvanced; their answers come from this component.
    sound.Object().Add<PressAnswers>();
    Show(R"(<Button name="Play" size="400 200"><Image catchesTouches="true"/>
                <ButtonAdvanced playSoundOK="true" hapticFeedback="true"/></Button>
            <Button name="Plain" size="400 200" position="0 400"><Image catchesTouches="true"/></Button>
            <Button name="Card" size="400 200" position="0 -400"><Image catchesTouches="true"/>
                <ButtonAdvanced playSoundOK="true"/><RandomClipPlayer audioClip="Rnd_UI_SelectCard"/></Button>
            <Toggle name="Switch" size="400 200" position="0 800"><Image catchesTouches="true"/></Toggle>)");
    // Card has an overlay of the same name; the one found here has to be Play's, as the presses
    // below show.
    const Image& overlay = The<Image>("OverlayImageClone");
    const Vector2 middle = Place("Play").Center();

    The<Button>("Play").isInteractable = false;
    world.input.Press(middle);
    // Longer than both fades, 0.2 seconds in and 0.1 out, so that the alpha has reached its end
    // when it is compared.
    world.AdvanceFor(0.3);
    EXPECT_EQ(overlay.color.a, 0);
    EXPECT_FALSE(sound.IsPlaying());
    world.input.Release(middle);
    world.AdvanceFor(0.3);

    The<Button>("Play").isInteractable = true;
    world.input.Press(middle);
    world.AdvanceFor(0.3);
    EXPECT_FLOAT_EQ(overlay.color.a, 0.18f);
    EXPECT_TRUE(sound.clip);
    world.input.Release(middle);
    world.AdvanceFor(0.3);
    EXPECT_EQ(overlay.color.a, 0);
    // Two presses but one vibration: the press on the disabled button added none.
    EXPECT_EQ(System<SystemActions>().vibrations, 1);

    world.AdvanceFor(2);
    sound.clip = nullptr;
    Tap("Plain");
    EXPECT_TRUE(sound.clip) << "no button is without an answer";
    EXPECT_EQ(System<SystemActions>().vibrations, 2);

    world.AdvanceFor(2);
    sound.clip = nullptr;
    Tap("Switch");
    EXPECT_FALSE(sound.clip) << "what it switches has a sound of its own";
    EXPECT_EQ(System<SystemActions>().vibrations, 3);

    Tap("Card");
    // Card has playSoundOK set as well, but its RandomClipPlayer goes before it.
    EXPECT_THAT(sound.clip->path, testing::HasSubstr("Rnd_UI_SelectCard_"));
    EXPECT_EQ(sound.Object().GetAll<SoundSource>().size(), 1u) << "that alone";
    System<Settings>().SetInt("HapticFeedback", 0);
    Tap("Plain");
    Tap("Play");
    // Still three: Card leaves hapticFeedback off, and with the setting at 0 neither Plain nor
    // Play vibrates.
    EXPECT_EQ(System<SystemActions>().vibrations, 3);
}

} // namespace
} // namespace torvane
