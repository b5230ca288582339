/*
 * Lets an emitter throw particles and counts them as they arrive. The fixture runs whole frames of
 * an engine with a frame time set by the test, and the subscription made in its constructor raises
 * Arrivals. Tests emit by count or by rate, call Advance, and compare the numbers.
 */
#include "Engine/Particles/ParticleEmitter.h"

#include "Engine/Drawing/DrawList.h"
#include "Engine/Engine.h"

#include <gtest/gtest.h>

namespace Corvalenta
{
namespace
{
// Coins that fly to a purse. They live for a second, and a run lasts as long.
class Particles : public testing::Test
{
protected:
    Particles()
    {
        Emitter.SetAttractor(&Node::Create("Purse"));
        Emitter.Arrived.Subscribe(Game.EndToken(), [this] { ++Arrivals; });
    }

    void Advance(double seconds, double frameTime = 1.0 / 60)
    {
        Game.GetClock().SetFrameTime(frameTime);
        // Goes by unscaled time, since scaled time stands still at a time scale of 0 and the loop
        // would not end. The tiny margin keeps a rounding error from adding a frame.
        for (const double end = Game.GetClock().Now(TimeBase::Unscaled) + seconds - 1e-9;
             Game.GetClock().Now(TimeBase::Unscaled) < end;)
        {
            Game.RunFrame();
        }
    }

    // Must stay above Emitter: members are set up in this order, and the engine has to exist when
    // the node is created.
    Engine Game;
    ParticleEmitter& Emitter = Node::Create("Coins").Add<ParticleEmitter>();
    int Arrivals = 0;
};

TEST_F(Particles, EachArrivesExactlyOnceAfterItsLifetime)
{
    for (const double frameTime : {1.0 / 15, 1.0 / 60})
    {
        Arrivals = 0;
        Emitter.Emit(13);
        // At 1/15 this takes 14 frames, or 0.93 seconds, still short of the lifetime.
        Advance(0.9, frameTime);
        EXPECT_EQ(Arrivals, 0);
        EXPECT_EQ(Emitter.ParticleCount(), 13);
        Advance(0.2, frameTime);
        EXPECT_EQ(Arrivals, 13);
        Advance(2, frameTime);
        EXPECT_EQ(Arrivals, 13);
        EXPECT_FALSE(Emitter.IsAlive());
    }
}

TEST_F(Particles, NothingArrivesOnceTheEmitterIsDestroyed)
{
    Emitter.Emit(5);
    Emitter.Arrived.Subscribe(Game.EndToken(), [this] { Destroy(Emitter.GetNode()); });
    Advance(2);
    EXPECT_EQ(Arrivals, 1) << "the first arrival destroyed the emitter";
}

TEST_F(Particles, ThoseLetGoOutliveTheirCauseAndEndAlone)
{
    Node& bomb = Node::Create("Bomb");
    Ref<ParticleEmitter> smoke = Node::Create("Smoke", &bomb).Add<ParticleEmitter>();
    smoke->Emit(5);
    // Has to come before the destruction of the bomb, which is the parent of the smoke.
    smoke->LetGo();
    Destroy(bomb);
    Advance(0.5);
    ASSERT_TRUE(smoke);
    EXPECT_EQ(smoke->ParticleCount(), 5);
    Advance(1);
    EXPECT_FALSE(smoke);
}

TEST_F(Particles, StandStillWhileTheGameDoes)
{
    Emitter.Emit(3);
    Game.GetClock().SetTimeScale(0);
    Advance(5);
    EXPECT_EQ(Arrivals, 0);
    Game.GetClock().SetTimeScale(1);
    Advance(1.1);
    EXPECT_EQ(Arrivals, 3);
}

TEST_F(Particles, AreThrownAtTheirRateWhateverTheFrameRate)
{
    for (const double frameTime : {1.0 / 15, 1.0 / 60})
    {
        Arrivals = 0;
        Emitter.SetRate(30);
        Emitter.Play();
        Advance(3, frameTime);
        // The run of one second throws 30, and the last of them arrives about a second after it.
        EXPECT_EQ(Arrivals, 30);
        EXPECT_FALSE(Emitter.IsPlaying());
    }
}

TEST_F(Particles, OfAnEndlessStreamAreNotMadeUpForWhenItIsSwitchedOnAgain)
{
    Emitter.SetRate(30);
    Emitter.SetLooping(true);
    Emitter.Play();
    Emitter.GetNode().SetActive(false);
    Advance(10);
    Emitter.GetNode().SetActive(true);
    Advance(0.1);
    // 0.1 seconds at 30 a second make 3. Making up for the pause would add 300.
    EXPECT_EQ(Emitter.ParticleCount(), 3);
}

TEST_F(Particles, KeepTheSizeThatTheyWereThrownWith)
{
    for (const float size : {0.6f, 0.2f})
    {
        Emitter.SetLook({.StartSize = size, .EndSize = size});
        Emitter.Emit(1);
    }
    DrawList frame;
    Emitter.Draw(frame);
    EXPECT_FLOAT_EQ(frame.Particles[0].Size, 0.6f);
    EXPECT_FLOAT_EQ(frame.Particles[1].Size, 0.2f);
}
}
}
