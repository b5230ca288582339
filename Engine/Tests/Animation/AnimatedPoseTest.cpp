#include "Engine/Animation/Animator.h"
#include "Engine/Content/Assets.h"
#include "Engine/Content/Template.h"
#include "Engine/Json/Records.h"

#include <gtest/gtest.h>

namespace Corvalenta
{
namespace
{
class AnimatedPerson : public testing::Test
{
protected:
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
        Advance(1);
        Person = &Template<Node>(person).Instantiate();
    }

    // With states beside those of the person's clips.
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

    Node& Limb(const char* name) const { return *Person->FindBelow(name); }
    float AngleTo(const char* limb, Vector3 degrees) const
    {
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
        Advance(12);
    }
    EXPECT_LT(AngleTo("ArmLeft", {0, 0, -14}), 2);
    EXPECT_LT(AngleTo("ArmRight", {0, 0, 14}), 2);
}

TEST_F(AnimatedPerson, LimbsFadeIntoANewStateAndBackToRestWhereItLeavesThemAlone)
{
    Animator& animator = Animate();
    const auto playWithoutJumps = [&](const char* state, int frames)
    {
        Quaternion before = Limb("LegLeft").LocalRotation();
        animator.Play(state);
        EXPECT_EQ(animator.State(), state);
        for (int i = 0; i < frames; ++i)
        {
            Advance(1);
            EXPECT_LT(Angle(std::exchange(before, Limb("LegLeft").LocalRotation()), Limb("LegLeft").LocalRotation()),
                      12);
        }
    };
    playWithoutJumps("Run", 15);
    EXPECT_LT(AngleTo("LegLeft", {48, 0, 0}), 0.1f) << "the clip's time does not wait for the fade";
    playWithoutJumps("Strike", 8);
    EXPECT_LT(AngleTo("LegLeft", {0, 0, 0}), 0.1f);

    Limb("LegLeft").SetLocalRotation(FromEuler(30, 0, 0));
    Advance(2);
    EXPECT_LT(AngleTo("LegLeft", {30, 0, 0}), 0.1f) << "back at rest, it is anybody's";
}

TEST_F(AnimatedPerson, AStateMayKeepThePoseAndAnEntranceBeginsWhereItsClipSays)
{
    Animator& animator = Animate(R"([ { "name": "Wait" },
        { "name": "Grow", "keepsPose": true, "tracks": [ { "property": "Scale", "values": [[0, 0], [1, 1]] } ] },
        { "name": "Lean", "tracks": [ { "property": "RotationX", "values": [[0, 20]] } ] } ])");
    animator.Play("Run");
    Advance(15);
    animator.Play("Wait");
    Advance(15);
    animator.Play("Grow");
    EXPECT_EQ(Person->LocalScale(), Vector3(0));
    Advance(15);
    EXPECT_LT(AngleTo("LegLeft", {48, 0, 0}), 0.1f);

    animator.Play("Lean");
    Person->SetRotation(FromEuler(0, 170, 0));
    Advance(15);
    EXPECT_LT(AngleTo("LegLeft", {0, 0, 0}), 0.1f);
    EXPECT_EQ(Person->LocalScale(), Vector3(1));
    EXPECT_LT(Angle(Person->Rotation(), FromEuler(20, 170, 0)), 0.1f) << "code turns what the clip does not";
}

TEST_F(AnimatedPerson, ALimbThatASecondLayerLetsGoReturnsToTheFirst)
{
    Table.MoreLayers.push_back({.States = {Table.States[0], Table.States[2]}, .AnyState = {}});
    Table.MoreLayers[0].States[0].Clip.reset();
    Animator& animator = Animate();
    animator.Play("Cheer");
    animator.Play("Strike", 0, 1);
    Advance(36);
    EXPECT_LT(AngleTo("ArmRight", {0, 0, 14}), 0.1f);
    animator.Play("Idle", 0, 1);
    Advance(1);
    EXPECT_LT(AngleTo("ArmRight", {0, 0, 14}), 20);
    Advance(11);
    EXPECT_LT(AngleTo("ArmRight", {-175, 0, 14}), 0.1f);
}

TEST_F(AnimatedPerson, AFadeDoesNotBeginAgainAfterAChangeOfClock)
{
    Animator& animator =
        Animate(R"([ { "name": "Lean", "tracks": [ { "property": "RotationX", "values": [[0, 20]] } ] } ])");
    Game.GetClock().SetTimeScale(2);
    Advance(15);
    animator.Play("Lean");
    animator.SetTimeBase(TimeBase::Unscaled); // which is a quarter of a second behind
    for (int frame = 0; frame < 30; ++frame)
    {
        Advance(1);
        EXPECT_LT(Angle(Person->Rotation(), FromEuler(20, 0, 0)), 0.1f);
    }
}

TEST_F(AnimatedPerson, AStateTakesItsSpeedFromANamedValue)
{
    Table.States[1].SpeedFrom = "Pace";
    Animator& animator = Animate();
    animator.Play("Run");
    EXPECT_EQ(animator.StateLength(), 0.5);
    animator.SetNumber("Pace", 0.5f);
    Advance(30);
    EXPECT_LT(AngleTo("LegLeft", {48, 0, 0}), 0.1f);
}
}
