/*
 * Checks which sounds and vibrations are set off by controls and by direct calls, reading them
 * from the plays that the engine's audio keeps and from the calls that the platform records. The
 * fixture sets both controllers up and switches sounds on, and Heard then hands out what is new
 * since it was last asked. A source takes no second sound in the same frame, so the tests run
 * frames between clicks on purpose. The table of pitches at the end needs no engine.
 */
#include "Application/Scripts/Haptics/HapticsController.h"
#include "Application/Scripts/Sounds/SoundPitchHelper.h"
#include "Application/Scripts/Sounds/SoundsController.h"
#include "Engine/Audio/Audio.h"
#include "Engine/Content/Assets.h"
#include "Engine/Content/Template.h"
#include "Engine/Platform/RecordingPlatform.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/Toggle.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <ranges>

namespace Corvalenta::Application
{
namespace
{
using testing::ElementsAre;
using Source = ISoundsController::Source;

class Sounds : public testing::Test
{
protected:
    Sounds()
    {
        Controller->Initialize();
        Haptics->Initialize();
        Controller->SetSoundsEnabled(true);
        // Setup is not awaited. The frame after it lets the work it began go on before a test asks
        // for the default clips.
        Controller->Setup({}).Forget();
        Game.RunFrame();
    }

    // What has been played since the last call.
    std::vector<std::string> Heard()
    {
        std::vector<std::string> clips;
        for (const AudioPlay& play : Game.Get<Audio>().Plays() | std::views::drop(_heardCount))
        {
            // The path is cut after its last slash. Without a slash, rfind gives npos, npos + 1 is
            // 0, and the whole name stays.
            clips.push_back(play.Clip.substr(play.Clip.rfind('/') + 1) + " " + play.Source);
        }
        _heardCount += clips.size();
        return clips;
    }

    // The order matters because members are destroyed in reverse: the controllers go before the
    // engine and the platform that they were given.
    std::shared_ptr<RecordingPlatform> Platform = std::make_shared<RecordingPlatform>();
    Engine Game{{.Platform = Platform}};
    Owned<SoundsController> Controller = MakeOwned<SoundsController>(Game.GetClock());
    Owned<HapticsController> Haptics = MakeOwned<HapticsController>(*Platform);

private:
    std::size_t _heardCount = 0;
};

TEST_F(Sounds, EachSourcePlaysOneSoundAtATimeAndNoneWhileTheyAreOff)
{
    const Asset<AudioClip>& pop = Controller->DefaultPop();
    const Asset<AudioClip>& tap = Controller->DefaultUIButtonTapSound();
    Controller->Play(pop, 1, 1, Source::FX1);
    // Dropped, because FX1 already has the pop in this frame, while FX3 is still free.
    Controller->Play(tap, 1, 1, Source::FX1);
    Controller->Play(tap, 1, 1, Source::FX3);
    EXPECT_THAT(Heard(), ElementsAre("Pop FX1", "Tap FX3"));

    Game.RunFrame();
    Controller->SetSoundsEnabled(false);
    Controller->Play(pop, 1, 1, Source::FX1);
    EXPECT_THAT(Heard(), ElementsAre());
    Controller->SetSoundsEnabled(true);
    // An empty asset plays nothing and does not occupy FX1, or the pop right after it would be
    // lost. That pop asks for pitch 5, which is cut to 3, while its volume passes unchanged.
    Controller->Play({}, 1, 1, Source::FX1);
    Controller->Play(pop, 5, 0.5f, Source::FX1);
    EXPECT_THAT(Heard(), ElementsAre("Pop FX1"));
    EXPECT_EQ(Game.Get<Audio>().Plays().back().Pitch, 3) << "the highest pitch that is allowed";
    EXPECT_EQ(Game.Get<Audio>().Plays().back().Volume, 0.5f);
}

TEST_F(Sounds, ControlsAreHeardAndFelt)
{
    Haptics->SetHapticsEnabled(true);
    Canvas& canvas = Node::Create("Canvas").Add<Canvas>();
    const auto click = [&](const char* key)
    {
        const auto asset = Game.Get<Assets>().Load<Control>(key);
        // This gives the load a frame to finish and also frees FX1, which all three controls use.
        // Without it the later sounds would be dropped.
        Game.RunFrame();
        Control& control = Template<Control>(asset).Instantiate(canvas.GetNode());
        dynamic_cast<IClickHandler&>(control).OnClick({});
        return &control;
    };
    click("Button");
    click("CloseButton");
    Control* const toggle = click("Toggle");
    EXPECT_THAT(Heard(), ElementsAre("Tap FX1", "Close FX1", "Tap FX1"));
    EXPECT_THAT(Platform->Calls, ElementsAre("Vibrate Light", "Vibrate Light", "Vibrate Light"));

    Game.RunFrame();
    Haptics->SetHapticsEnabled(false);
    // The second click switches the toggle back, which has the closing sound. Haptics are off by
    // now, so the vibrations stay at 3.
    dynamic_cast<Toggle&>(*toggle).OnClick({});
    EXPECT_THAT(Heard(), ElementsAre("Close FX1"));
    EXPECT_EQ(Platform->Calls.size(), 3u);
}

TEST_F(Sounds, WhatAClickSetsOffIsHeardInPlaceOfTheTap)
{
    Canvas& canvas = Node::Create("Canvas").Add<Canvas>();
    const auto asset = Game.Get<Assets>().Load<Button>("Button");
    Game.RunFrame();
    Button& button = Template<Button>(asset).Instantiate(canvas.GetNode());
    // The subscriber's pop has to come first and take FX1, so that the button's own tap finds the
    // source occupied.
    button.Clicked.Subscribe(CancellationToken{},
                             [&] { Controller->Play(Controller->DefaultPop(), 1, 1, Source::FX1); });
    button.Click();
    EXPECT_THAT(Heard(), ElementsAre("Pop FX1"));
}

TEST(SoundPitch, FollowsTheScaleBothWays)
{
    using enum SoundPitchHelper::Scale;
    // Seven steps are an octave of 12 half tones, and the scale then starts over: minor 9 is 7 +
    // 2, so 12 + 3 = 15. Downwards it is read from the octave below: major -3 is that octave's
    // step 4, so 7 - 12 = -5.
    const struct
    {
        SoundPitchHelper::Scale Scale;
        int Steps;
        int HalfTones;
    } cases[] = {{Major, 0, 0},    {Major, 2, 4}, {Major, 7, 12}, {Major, -1, -1}, {Major, -3, -5},
                 {Major, -8, -13}, {Minor, 2, 3}, {Minor, 9, 15}, {Minor, -1, -2}, {Minor, -7, -12}};
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Steps);
        EXPECT_FLOAT_EQ(SoundPitchHelper::GetMusicalScalePitch(c.Scale, c.Steps),
                        SoundPitchHelper::GetTonePitch(c.HalfTones));
    }
    // Checks GetTonePitch by itself, since the table uses it for the expected values: an octave
    // doubles the pitch.
    EXPECT_FLOAT_EQ(SoundPitchHelper::GetTonePitch(12), 2);
}
}
}
