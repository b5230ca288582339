/*
 * Plays the slide twice with a simulated finger: once cutting a bend and riding on to the pool,
 * once missing the chute and being brought back to the start. The finger that StartRace puts down
 * stays down, because the slides that follow steer with it; it has to be lifted before the next
 * race. Progress is read from the racer's state, so the waits end as soon as the state is reached.
 */
#include "Engine/Math/Numbers.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Splines/Spline.h"
#include "Engine/Splines/SplineFollower.h"
#include "Engine/Testing/PlayThrough.h"
#include "Engine/Testing/Player.h"
#include "Engine/Testing/Spot.h"
#include "Legacy/Scripts/Characters/CharacterVisuals.h"
#include "Legacy/Scripts/Manager/Manager.h"
#include "Legacy/Scripts/Slide/GameManager.h"
#include "Legacy/Scripts/Slide/Racers.h"

#include <algorithm>

namespace Corvalenta::Legacy::Slide
{
namespace
{
const SlidePlayerController& Racer()
{
    return *SlidePlayerController::Instance();
}

void StartRace(Player& player)
{
    player.Advance(1);
    player.Tap("StartScreen/_startButton");
    player.Await([] { return Racer().IsRacing(); }, "the race begins");
    player.Advance(0.3);
    player.Press(Spot::MiddleOfScreen());
}

// To the right if `side` is positive.
void LeaveTheChute(Player& player, float side)
{
    // Slides a little in each frame and stops once he flies, so the swipe is no longer than
    // needed. If 120 frames are not enough, the wait below reports it.
    for (int frame = 0; frame < 120 && !Racer().IsFlying(); ++frame)
    {
        player.Slide(0.02f * side);
    }
    player.Await([] { return Racer().IsFlying(); }, "he flies", 0.1);
}

// Heads for the first place further down that lies as deep as he will be when he gets there.
void FlyToTheChute(Player& player)
{
    constexpr float glide = 3; // for each unit down, he flies at least so many units forward
    const Spline& track = GameManager::Instance()->Track();
    const Node& node = Racer().GetNode();
    for (int frame = 0; frame < 600 && Racer().IsFlying(); ++frame)
    {
        // The search starts a tenth of the track ahead, which leaves out the stretch he has just
        // left. If no place fits, the last one tried remains the target.
        Vector3 way(0);
        for (float share = Racer().Follower().Share() + 0.1f; share < 1; share += 0.002f)
        {
            way = track.Evaluate(share).Position - node.Position();
            // A place 10 units below is accepted if it is at most 30 units away horizontally.
            if (-way.y * glide >= glm::length(WithY(way, 0)))
            {
                break;
            }
        }
        // Steers in proportion to the angle still to turn: 2 degrees give 0.01 per frame, and from
        // 5 degrees on the limit of 0.025 holds.
        player.Slide(std::clamp(DeltaAngle(Yaw(node.Forward()), Yaw(way)) / 200, -0.025f, 0.025f));
    }
    player.Lift();
    player.Await([] { return Racer().IsRacing() && !Racer().IsFlying(); }, "he has landed", 0.1);
}
}

PLAY_THROUGH("Slide")
{
    StartRace(player);
    player.Slide(0.2f, 0.5);
    player.Slide(-0.4f, 0.8);
    player.Slide(0.2f, 0.5);
    player.Await([] { return Racer().Follower().Share() > 0.165f; }, "the first sign is there");
    LeaveTheChute(player, -1);
    FlyToTheChute(player);
    const auto swims = [] { return Manager::Instance()->GetCharacterVisuals().ParticleSwim().IsActive(); };
    player.Await(swims, "he swims", 40);
    player.Advance(2);

    player.Tap("Prototype/_resetButton");
    StartRace(player);
    // The other side from the first run, and this time nothing steers him back to the track.
    LeaveTheChute(player, 1);
    player.Slide(0.3f, 0.4);
    player.Lift();
    player.Await([&] { return player.IsShown("StartScreen/_startButton"); }, "he is at the start again", 25);
}
}
