#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Math/Vector.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Tweens/TweenSlot.h"

#include <optional>

namespace Corvalenta
{
class Animator;
class FieldVisitor;
class NavigationAgent;
class Node;
class ParticleEmitter;
}

namespace Corvalenta::RovivOvoduze
{
class CustomerTable;

// What a guest or a car has ordered.
struct Customer
{
    int OrderAmount = 1; // burgers, or boxes for a car
    int Stars = 0;       // for the player, once the order is complete
    int CountOfOrderFilled = 0;
    int Debt = 0; // money for what has been served so far; paid when the order is complete

    int RemainingToBeFilled() const { return OrderAmount - CountOfOrderFilled; }
    bool IsOrderFilled() const { return RemainingToBeFilled() <= 0; }
    void Fill(int amount) { CountOfOrderFilled += amount; }
};

enum class CustomerState
{
    WaitingInLine,
    AtCounter,
    AtTable,
    Leaving,
    MovingToTable
};

// A guest on foot.
class CustomerBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    Customer Order;
    CustomerState State = CustomerState::WaitingInLine;
    // The table where the guest sits or is going to sit. Empty in the line and after the meal.
    Ref<CustomerTable> Table;
    int SeatIndex = 0;

    // Does nothing if the guest is at `target` already, or on his way there.
    void WalkTo(Vector3 target);
    // Moves the guest on. Must be called in each frame in which restaurant time passes. True while he stands at his
    // target.
    bool Advance();
    // Removes the burgers from the guest's hands: `MealsController` puts them on the table.
    void SitDown(const Node& seat);
    void StartEating();
    void ShowSmileEmoji();
    Task<> TakeBurger(Ref<Node> burger, CancellationToken ct);

private:
    enum class Step
    {
        Standing,
        Walking,
        Gliding,
        Arrived
    };

    enum class Posture
    {
        Standing,
        Walking,
        Sitting
    };

    void SetPosture(Posture posture);
    Task<> Emote();

    Ref<Animator> _animator;
    Ref<NavigationAgent> _agent;
    Ref<Node> _carriedItemTransform;
    Ref<Node> _eatingParticles;
    Ref<ParticleEmitter> _emojiSmile;
    Ref<ParticleEmitter> _emojiYum;

    std::optional<Vector3> _target;
    Step _step = Step::Standing;
    TweenSlot _glide;
};
}
