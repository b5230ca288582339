#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Splines/SplineFollower.h"
#include "Engine/Testing/PlayThrough.h"
#include "Engine/Testing/Player.h"
#include "Engine/Testing/Spot.h"
#include "Legacy/Scripts/Characters/CharacterVisuals.h"
#include "Legacy/Scripts/Manager/Manager.h"
#include "Legacy/Scripts/Slide/Racers.h"

namespace Corvalenta::Legacy::Slide
{
namespace
{
const SlidePlayerController& Racer()
{
    return *SlidePlayerController::Instance();
}

void AwaitRace(Player& player)
{
    const auto races = [] { return SlidePlayerController::Instance() && Racer().IsRacing(); };
    player.Await(races, "the race begins");
    player.Advance(0.3);
    player.Press(Spot::MiddleOfScreen());
}

void JumpAtEverySign(Player& player)
{
    float side = -1;
    for (const Node* sign : FindInScenes<JumpSign>(Search::Active)->GetNode().Parent()->Children())
    {
        const float place = sign->Get<SplineFollower>()->Share();
        player.Await([&] { return Racer().Follower().Share() > place - 0.01f; }, "a sign is near", 20);
        player.Press(Spot::MiddleOfScreen());
        player.Slide(0.4f * side, 0.2);
        player.Lift();
        player.Await([] { return Racer().IsFlying(); }, "he flies", 1);
        player.Await([] { return !Racer().IsFlying(); }, "he has landed", 5);
        side = -side;
    }
}
}

PLAY_THROUGH("Slide")
{
    player.Advance(1);
    player.Tap("StartScreen/_startButton");
    AwaitRace(player);
    player.Slide(0.2f, 0.5);
    player.Slide(-0.4f, 0.8);
    player.Slide(0.2f, 0.5);
    player.Lift();
    JumpAtEverySign(player);
    const auto swims = [] { return Manager::Instance()->GetCharacterVisuals().ParticleSwim().IsActive(); };
    player.Await(swims, "he swims", 20);
    player.Advance(2);

    player.Tap("Finish/Slide again");
    AwaitRace(player);
    player.Slide(0.2f, 0.5);
    player.Lift();
    player.AwaitShown("Finish/Slide again", 40);
}
}
