/*
 * Checks how an Animator poses a jointed person while it changes states, fades and stacks layers,
 * by measuring limb angles and scale after a counted number of frames. The fixture puts four clips
 * into `Table` and instantiates the person; `Animate` then completes the table and hands it to a
 * new Animator. A test that alters `Table` does so before it calls `Animate`, and afterwards
 * drives the animator with `Play` and `Advance`. The frame counts rest on 60 frames a second.
 */
#include "Engine/Animation/Animator.h"
#include "Engine/Content/Assets.h"
#include "Engine/Content/Template.h"
#include "Engine/Json/Records.h"

#include <algorithm>
#include <gtest/gtest.h>

namespace Corvalenta
{
namespace
{
class AnimatedPerson : public testing::Test
{
protected:
    // How limbs are turned, in degrees.
    static constexpr Vector3 LeftArmHanging{0, 0, -14};
    static constexpr Vector3 RightArmHanging{0, 0, 14};
    static constexpr Vector3 RightArmRaised{-175, 0, 14}; // at both ends of the clip "Cheer"
    static constexpr Vector3 LegStraight{0, 0, 0};
    static constexpr Vector3 LegStretchedBack{48, 0, 0}; // half-way through the clip "Run"
    static constexpr int FramesOfHalfARun = 15;
    static constexpr int FramesOfAFade = 8; // it takes 0.12 seconds
    static constexpr int FramesPastAFade = 15;

    AnimatedPerson()
    {
        auto& assets = Game.Get<Assets>();
        const auto person = assets.Load<Node>("Models/Person");
        for (const char* name : {"Idle", "Run", "Strike", "Cheer"})
        {
            AnimatorState& state = Table.States.emplace_back();
            state.Name = name;
            state.Clip = assets.Load<AnimationClip>(std::string("Person/") + name);
        }
        // The person's asset is requested before this frame and used only after it.
        Advance(1);
        Person = &Template<Node>(person).Instantiate();
    }

    // `states` are added to those of the person's clips.
    Animator& Animate(std::string_view states = "[]")
    {
        std::ranges::copy(FromJson<std::vector<AnimatorState>>(Json::Parse(states)), std::back_inserter(Table.States));
        auto& animator = Person->Add<Animator>();
        animator.SetTable(Table);
        Advance(1);
        return animator;
    }

    void Advance(int frames)
    {
        for (int i = 0; i < frames; ++i)
        {
            Game.RunFrame();
        }
    }

    // The result of the search is dereferenced, so `name` must exist below the person.
    Node& Limb(const char* name) const { return *Person->FindBelow(name); }
    float AngleTo(const char* limb, Vector3 degrees) const
    {
        // Local rotations are compared, so turning the whole person does not change the result.
        return Angle(Limb(limb).LocalRotation(), FromEuler(degrees));
    }

    Engine Game;
    AnimatorTable Table;
    Node* Person;
};
}

TEST_F(AnimatedPerson, ArmsThatWereRaisedOverheadHangDownAgain)
{
    Animator& animator = Animate();
    for (const char* state : {"Cheer", "Strike", "Strike", "Idle"})
    {
        animator.Play(state);
        // Twelve frames are 0.2 seconds, so a fade of 0.12 seconds is over before the next state
        // begins.
        Advance(12); // to the top of a strike
    }
    // The idle arms have begun to swing a little.
    EXPECT_LT(AngleTo("ArmLeft", LeftArmHanging), 2);
    EXPECT_LT(AngleTo("ArmRight", RightArmHanging), 2);
}

TEST_F(AnimatedPerson, LimbsFadeIntoANewStateAndBackToRestWhereItLeavesThemAlone)
{
    Animator& animator = Animate();
    constexpr float mostDegreesPerFrame = 12; // a run alone takes almost 10
    const auto playWithoutJumps = [&](const char* state, int frames)
    {
        Quaternion before = Limb("LegLeft").LocalRotation();
        animator.Play(state);
        EXPECT_EQ(animator.State(), state);
        for (int i = 0; i < frames; ++i)
        {
            Advance(1);
            // `std::exchange` returns the rotation of the frame before and stores the present one,
            // so each check spans exactly one frame. A leg that snapped from 48 degrees to 0 would
            // break the limit at once; spread over the fade, that is about 6 degrees a frame.
            EXPECT_LT(Angle(std::exchange(before, Limb("LegLeft").LocalRotation()), Limb("LegLeft").LocalRotation()),
                      mostDegreesPerFrame);
        }
    };

    playWithoutJumps("Run", FramesOfHalfARun);
    EXPECT_LT(AngleTo("LegLeft", LegStretchedBack), 0.1f) << "the clip's time does not wait for the fade";
    playWithoutJumps("Strike", FramesOfAFade);
    EXPECT_LT(AngleTo("LegLeft", LegStraight), 0.1f);

    // The strike leaves the legs alone and its fade is over, so the animator may not write this
    // rotation again.
    Limb("LegLeft").SetLocalRotation(FromEuler(30, 0, 0));
    Advance(2);
    EXPECT_LT(AngleTo("LegLeft", {30, 0, 0}), 0.1f) << "a leg at rest is left to other code";
}

TEST_F(AnimatedPerson, AStateMayKeepThePoseAndAnEntranceBeginsWhereItsClipSays)
{
    Animator& animator = Animate(R"([ { "name": "Wait" },
        { "name": "Grow", "keepsPose": true, "tracks": [ { "property": "Scale", "values": [[0, 0], [1, 1]] } ] },
        { "name": "Lean", "tracks": [ { "property": "RotationX", "values": [[0, 20]] } ] } ])");
    animator.Play("Run");
    Advance(FramesOfHalfARun);
    animator.Play("Wait"); // has no tracks, and so keeps the pose too
    Advance(FramesPastAFade);
    animator.Play("Grow");
    // No frame runs between `Play` and this check, so the first key of the track must be applied
    // by `Play` itself.
    EXPECT_EQ(Person->LocalScale(), Vector3(0));
    Advance(FramesPastAFade);
    EXPECT_LT(AngleTo("LegLeft", LegStretchedBack), 0.1f);

    animator.Play("Lean");
    Person->SetRotation(FromEuler(0, 170, 0));
    Advance(FramesPastAFade);
    EXPECT_LT(AngleTo("LegLeft", LegStraight), 0.1f);
    // "Lean" has no track for the scale and does not keep the pose, so the scale returns to 1 from
    // about 0.25, which it had a quarter of a second into "Grow".
    EXPECT_EQ(Person->LocalScale(), Vector3(1));
    EXPECT_LT(Angle(Person->Rotation(), FromEuler(20, 170, 0)), 0.1f) << "code turns what the clip does not";
}

TEST_F(AnimatedPerson, ALimbThatASecondLayerLetsGoReturnsToTheFirst)
{
    // Index 1 is the first entry of `MoreLayers`; index 0 is the table's own states.
    constexpr int SecondLayer = 1;
    constexpr float FromStart = 0;
    AnimatorState still{};
    still.Name = "Still";
    Table.MoreLayers.push_back({.States = {still, *Table.Find("Strike")}, .AnyState = {}});
    Animator& animator = Animate();

    animator.Play("Cheer");
    animator.Play("Strike", FromStart, SecondLayer);
    Advance(36); // the strike has ended after 30
    // The second layer holds the last pose of its ended strike over the first layer's cheer.
    EXPECT_LT(AngleTo("ArmRight", RightArmHanging), 0.1f);

    animator.Play("Still", FromStart, SecondLayer);
    Advance(1);
    EXPECT_LT(AngleTo("ArmRight", RightArmHanging), 20) << "the arm does not jump";
    Advance(11); // 48 frames in all: the cheer is back at its start
    EXPECT_LT(AngleTo("ArmRight", RightArmRaised), 0.1f);
}

TEST_F(AnimatedPerson, AFadeDoesNotBeginAgainAfterAChangeOfClock)
{
    Animator& animator =
        Animate(R"([ { "name": "Lean", "tracks": [ { "property": "RotationX", "values": [[0, 20]] } ] } ])");
    Game.GetClock().SetTimeScale(2);
    Advance(15);
    animator.Play("Lean");
    animator.SetTimeBase(TimeBase::Unscaled); // which is a quarter of a second behind
    // Thirty frames are half a second: more than the quarter second between the clocks plus the
    // fade of 0.12.
    for (int frame = 0; frame < 30; ++frame)
    {
        Advance(1);
        EXPECT_LT(Angle(Person->Rotation(), FromEuler(20, 0, 0)), 0.1f);
    }
}

TEST_F(AnimatedPerson, AStateTakesItsSpeedFromANamedValue)
{
    std::ranges::find(Table.States, "Run", &AnimatorState::Name)->SpeedFrom = "Pace";
    Animator& animator = Animate();
    animator.Play("Run");
    EXPECT_EQ(animator.StateLength(), 0.5) << "the clip's own length, until the value is set";
    animator.SetNumber("Pace", 0.5f);
    // Thirty frames at half speed move the clip by 0.25 seconds, the middle of its 0.5.
    Advance(2 * FramesOfHalfARun);
    EXPECT_LT(AngleTo("LegLeft", LegStretchedBack), 0.1f);
}
}
