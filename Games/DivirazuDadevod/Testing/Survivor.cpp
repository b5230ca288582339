/*
 * Plays the game as a simulated person would, with stick, taps and pedals, and reads the scene to
 * decide where to go. `Play` is the core: it checks a condition, steers by a function that is
 * asked again at each step, and picks a card when an offer is open. Walking, surviving, climbing,
 * driving and falling are built on it and differ in their condition and steering. A wait that
 * exceeds its limit ends in a `PlayerError`. `_wantsToFall` is shared state that switches card
 * picking to the weakest card.
 */
#include "Games/DivirazuDadevod/Testing/Survivor.h"

#include "Engine/Scene/Scene.h"
#include "Engine/Testing/FindOnScreens.h"
#include "Games/DivirazuDadevod/Scripts/UI/DivirazuDadevodUI.h"

#include <algorithm>
#include <fmt/format.h>
#include <string>
#include <vector>

namespace Corvalenta::DivirazuDadevod
{
namespace
{
constexpr float FearDistance = 4;
constexpr float YardRadius = 15;   // farther out he goes back towards the middle
constexpr float HuntDistance = 15; // when he wants to fall, he walks into monsters that are nearer

Vector3 WayTo(Vector3 place)
{
    // Height is dropped, so distances and directions are measured along the ground, even from a
    // roof.
    return WithY(place - Survivor::Place(), 0);
}

template <class T>
T* Nearest()
{
    const std::vector<T*> all = FindAllInScenes<T>(Search::Active);
    const auto nearest =
        std::ranges::min_element(all, {}, [](const T* one) { return glm::length(WayTo(one->GetNode().Position())); });
    // For an empty list `min_element` returns the end, which becomes null here.
    return nearest != all.end() ? *nearest : nullptr;
}

Vector3 AwayFromMonsters()
{
    Vector3 away{0};
    for (const Ref<SurvivorEnemy>& enemy : Survivor::Run().Enemies())
    {
        const Vector3 way = WayTo(enemy->GetNode().Position());
        // The push grows as a monster comes closer: 0 at a distance of 4 or more, 3 at a distance
        // of 1. Pushes from several monsters add up.
        away -= Normalized(way) * std::max(0.0f, FearDistance - glm::length(way));
    }
    // Run a little to the side, so that he circles instead of being driven into a corner.
    return away + glm::cross(away, Axis::Up) * 0.4f;
}

// The card of the offered upgrade that helps him least to survive.
std::string WeakestCard(const Player& player)
{
    // The order of this list matters more than the order of the cards: "Speed" on the third card
    // is preferred to "Damage" on the first.
    for (const char* upgrade : {"Speed", "Fire Rate", "Damage", "Shotgun"})
    {
        for (const std::string card : {Survivor::FirstCard, "DivirazuDadevodUI/Second", "DivirazuDadevodUI/Third"})
        {
            if (player.IsShown(card.c_str()) && player.TextOf((card + "/_name").c_str()) == upgrade)
            {
                return card;
            }
        }
    }
    // No card shown has a name from the list, so take the first.
    return Survivor::FirstCard;
}
}

SurvivorEngine& Survivor::Run()
{
    return *Ref<SurvivorEngine>(FindInSceneRoots<SurvivorEngine>(Search::Active));
}

Node& Survivor::Truck()
{
    return Ref<CarControllerWithWheels>(FindInSceneRoots<CarControllerWithWheels>(Search::Active))->GetNode();
}

int Survivor::UpgradeCount()
{
    int count = 0;
    for (const auto* upgrade : Run().GetNode().GetAllBelow<DivirazuDadevodUpgrade>(Search::All))
    {
        // Adds up levels, not kinds: one upgrade at level 2 and another at level 1 make 3.
        count += Run().GetUpgradeTypeLevel(upgrade->GetType());
    }
    return count;
}

void Survivor::AwaitStart()
{
    _player.Await([] { return Spot(CarButton).Look().Obstacle.empty(); }, "the game can be played", 30);
}

void Survivor::PickCard()
{
    // Look for any card first: `IsShown` searches all nodes by name, monsters too, and its time would be measured with
    // the game's.
    if (FindOnScreens<DivirazuDadevodUpgradeButton>() && _player.IsShown(FirstCard))
    {
        // Let go of the stick before tapping. `Play` steers again at its next step.
        _player.Steer(0, 0);
        _player.Advance(1.2);
        _player.Tap(_wantsToFall ? WeakestCard(_player) : FirstCard);
    }
}

void Survivor::Play(std::string_view what, const Player::Condition& until, double limit,
                    const std::function<Vector3()>& stick)
{
    const auto goOn = [&]
    {
        if (until())
        {
            return true;
        }
        // Several pushes may add up to more than a full one. Shorter ones keep their length, so he
        // can also walk slowly.
        const Vector3 push = ClampLength(stick(), 1);
        _player.Steer(push.x, push.z);
        // Pick cards during any wait, because an open offer stops the game's time and the
        // condition might never come true.
        PickCard();
        return false;
    };
    if (!_player.AdvanceUntil(goOn, limit))
    {
        // `what` completes this sentence, so callers must word it as "the next attempt begins".
        throw PlayerError{fmt::format("he waited in vain until {}", what)};
    }
}

void Survivor::Wait(std::string_view what, const Player::Condition& until, double limit)
{
    Play(what, until, limit, [] { return Vector3(0); });
}

void Survivor::AwaitNextAttempt()
{
    // An offer can prolong the time after a death. `Play` closes it by picking a card, so this
    // wait gets through.
    Wait("the next attempt begins", [] { return !Run().IsGameOver(); }, 3);
}

void Survivor::Go(Vector3 place, float distance)
{
    Play(
        "he has arrived", [=] { return glm::length(WayTo(place)) <= distance; }, 30,
        [=] { return Normalized(WayTo(place)); });
}

void Survivor::Survive(const Player::Condition& until, double limit)
{
    Play("he has survived long enough", until, limit,
         []
         {
             const auto* crystal = Nearest<DivirazuDadevodPickup>();
             const Vector3 greed = crystal ? Normalized(WayTo(crystal->GetNode().Position())) : Vector3(0);
             const Vector3 home = WayTo(Vector3(0));
             // Fear can outweigh greed: a crystal pulls with 1, a monster at a distance of 2
             // pushes with 2. At 18 from the middle, the pull home is 3.
             return AwayFromMonsters() + greed + Normalized(home) * std::max(0.0f, glm::length(home) - YardRadius);
         });
}

void Survivor::ClimbAndLeap(const Node& container)
{
    const Bounds box = container.Get<Collider>()->WorldBounds();
    // He heads along x and corrects his z on the way: if he is 1 off the middle line, he walks at
    // 45 degrees.
    const auto alongIt = [&] { return Normalized(Vector3{1, 0, box.Center.z - Place().z}); };
    const auto goOn = [&](std::string_view what, const Player::Condition& until)
    {
        // A death ends the wait too, so that it leads to another try instead of an error after the
        // time limit.
        Play(what, [&] { return Run().IsGameOver() || until(); }, 10, alongIt);
        return !Run().IsGameOver();
    };
    // Try again if monsters kill him on the way.
    for (int tries = 0; tries < 3; ++tries)
    {
        // Start beside the end with the smaller x, because `alongIt` leads towards larger x.
        Go(WithX(box.Center, box.Min().x - 1.5f), 0.4f);
        if (goOn("he stands on the roof", [&] { return Place().y > box.Max().y - 0.1f && Hero().IsFree(); }) &&
            goOn("he leaps", [] { return Hero().IsJumping(); }) &&
            goOn("he has landed", [] { return Hero().IsFree() && Place().y < 0.1f; }))
        {
            return;
        }
        // Reached only after a death, because one of the steps above has returned false.
        AwaitNextAttempt();
    }
    throw PlayerError{"he does not get over the container alive"};
}

void Survivor::SetOffBomb()
{
    // A `Ref` and not a plain pointer: the condition below relies on it becoming empty once the
    // bomb is destroyed.
    const Ref<SurvivorBomb> bomb = Nearest<SurvivorBomb>();
    const Vector3 place = bomb->GetNode().Position();
    Go(place, 0.8f);
    // The touch has started the countdown. He walks towards the middle of the yard until he is 4
    // away, then stands still.
    Play(
        "the bomb goes off", [&] { return !bomb; }, 3,
        [&] { return glm::length(WayTo(place)) < 4 ? Normalized(WayTo(Vector3(0))) : Vector3(0); });
}

void Survivor::GetIn()
{
    Wait("he can get in", [] { return Hero().IsFree(); }, 10);
    _player.Steer(0, 0);
    _player.Tap(CarButton);
    // The pedals are shown when the engine reports that he is in the car, so a pedal within reach
    // means that he can drive.
    Wait("he can drive", [] { return Spot(ForwardPedal).Look().Obstacle.empty(); }, 3);
}

void Survivor::GetOut()
{
    _player.Tap(CarButton);
    Wait("he walks again", [] { return !Hero().Get<Body>()->IsKinematic(); }, 3);
}

void Survivor::Drive(const char* pedal, const Player::Condition& until, double limit,
                     const std::function<Vector3()>& goal)
{
    _player.Press(pedal);
    // The stick turns the truck towards the goal: an angle of 15 gives half a push, and 30 or more
    // a full one, since `Play` limits it. Without a goal he drives straight on.
    Play("the drive is over", until, limit,
         [&] { return Axis::Right * (goal ? SignedAngle(Truck().Forward(), WayTo(goal()), Axis::Up) / 30 : 0); });
    _player.Lift();
    _player.Steer(0, 0);
}

void Survivor::GetCaught()
{
    // Pick weak cards. With good ones he would shoot all monsters before they reach him.
    _wantsToFall = true;
    Play(
        "he falls", [] { return Run().IsGameOver(); }, 300,
        []
        {
            // Null if no monster is near enough. Then he stands and waits for them to come.
            const SurvivorEnemy* enemy = Run().GetClosestEnemy(Place(), HuntDistance);
            return enemy ? Normalized(WayTo(enemy->GetNode().Position())) : Vector3(0);
        });
    // Reset this before waiting: a card picked after the fall counts for the next attempt, so it
    // should no longer be the weakest.
    _wantsToFall = false;
    AwaitNextAttempt();
}
}
