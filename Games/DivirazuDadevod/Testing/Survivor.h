#pragma once

#include "Engine/Testing/Player.h"
#include "Games/DivirazuDadevod/Scripts/Cars/CarControllerWithWheels.h"
#include "Games/DivirazuDadevod/Scripts/Run/SurvivorEngine.h"

#include <functional>
#include <string_view>

namespace Corvalenta::DivirazuDadevod
{
// The scripted player. Whatever he is doing, he picks a card when an offer is open.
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
    // Negative while it rolls backwards.
    static float TruckSpeed() { return glm::dot(Truck().Get<Body>()->Velocity(), Truck().Forward()); }
    static int UpgradeCount();

    // Until the cover has gone.
    void AwaitStart();
    // Stands or sits still, and only picks cards.
    void Wait(std::string_view what, const Player::Condition& until, double limit);
    // Keeps away from monsters and collects crystals.
    void Survive(const Player::Condition& until, double limit);
    // Up its western end, along its roof, and off the other end. It must lie from west to east.
    void ClimbAndLeap(const Node& container);
    // Brushes the nearest one and runs.
    void SetOffBomb();
    void GetIn();
    void GetOut();
    // Holds a pedal, and steers at a place that may move; without one straight on.
    void Drive(const char* pedal, const Player::Condition& until, double limit,
               const std::function<Vector3()>& goal = {});
    // Walks into the monsters until he falls, and waits for the next attempt.
    void GetCaught();

private:
    // Pushes the stick in every frame, x to the east and z to the north.
    void Play(std::string_view what, const Player::Condition& until, double limit,
              const std::function<Vector3()>& stick);
    void AwaitNextAttempt();
    void Go(Vector3 place, float distance);
    void PickCard();

    Player& _player;
    bool _wantsToFall = false;
};
}
