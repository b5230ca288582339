#pragma once

#include "Engine/Testing/Player.h"
#include "Games/DivirazuDadevod/Scripts/Cars/CarControllerWithWheels.h"
#include "Games/DivirazuDadevod/Scripts/Run/SurvivorEngine.h"

#include <functional>
#include <string_view>

namespace Corvalenta::DivirazuDadevod
{
// The scripted player. Whatever he is doing, he picks a card as soon as an offer is open.
class Survivor
{
public:
    static constexpr const char* CarButton = "DivirazuDadevodUI/_enterOrExitCar";
    static constexpr const char* ForwardPedal = "DivirazuDadevodUI/_forwardButton";
    static constexpr const char* BackwardPedal = "DivirazuDadevodUI/_backwardButton";
    static constexpr const char* FirstCard = "DivirazuDadevodUI/First";

    explicit Survivor(Player& player) : _player(player) {}

    static SurvivorEngine& Run();
    static SurvivorPlayerController& Hero() { return *Run().PlayerTransform().Get<SurvivorPlayerController>(); }
    static Vector3 Place() { return Run().PlayerTransform().Position(); }
    static Node& Truck();
    // The truck's speed; negative while it rolls backwards.
    static float TruckSpeed() { return glm::dot(Truck().Get<Body>()->Velocity(), Truck().Forward()); }
    static int UpgradeCount();

    // Waits until the loading screen has gone.
    void AwaitStart();
    // Waits without moving, and only picks cards.
    void Wait(std::string_view what, const Player::Condition& until, double limit);
    // Keeps away from monsters and collects crystals.
    void Survive(const Player::Condition& until, double limit);
    // Climbs the western end of a container, walks along its roof, and jumps off the other end. The container must lie
    // from west to east.
    void ClimbAndLeap(const Node& container);
    // Touches the nearest bomb, runs away, and waits until it has exploded.
    void SetOffBomb();
    void GetIn();
    void GetOut();
    // Holds a pedal and steers towards `goal`, which is asked in every frame, or straight ahead without one.
    void Drive(const char* pedal, const Player::Condition& until, double limit,
               const std::function<Vector3()>& goal = {});
    // Walks into the monsters until the character dies, and waits for the next attempt.
    void GetCaught();

private:
    // Moves the joystick in every frame; x points to the east and z to the north.
    void Play(std::string_view what, const Player::Condition& until, double limit,
              const std::function<Vector3()>& stick);
    void AwaitNextAttempt();
    void Go(Vector3 place, float distance);
    void PickCard();

    Player& _player;
    bool _wantsToFall = false;
};
}
