#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"

#include <string>

namespace Corvalenta
{
class Collider;
class FieldVisitor;
class Node;
class WorldShape;
class WorldText;
}

namespace Corvalenta::RovivOvoduze
{
class UnlockeableItemBehaviour;

// A marked square on the floor. It shows what is left to pay, and raises `PlayerStopped` when the player stops on it,
// but only once until he leaves it.
class UnlockUIBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    Event<> PlayerStopped;

    void UpdateFillAndText(int paid, int total);
    void Punch();

    void OnEnabled() override;
    // A hidden trigger never reports that the player has left, so the next stop would not count.
    void OnDisabled() override { _isLockedForUnlocking = false; }
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerStay(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    void ScaleCanvas(float scale);

    Ref<Node> _canvas;
    Ref<WorldShape> _fill;
    Ref<WorldText> _costText;
    TweenSlot _scaleTween;
    bool _isLockedForUnlocking = false; // from the player's stop until he leaves the square
};

// The one or two pads of an item: the first unlocks the item, the second upgrades it. Both share one count of paid
// money.
class UnlockBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    Event<> PlayerStopped;

    const std::string& UnlockId() const;
    int UpgradeLevel() const;
    // 0 if there is nothing left to buy.
    int TotalCost() const;
    int LeftToSpend() const { return TotalCost() - _paidCost; }
    void Spend(int amount);
    // The position of the pad in use, to which the bills fly.
    Vector3 Position() const;

    void AnimateUnlock();
    void AnimateEntranceUnlock();
    void AnimateUpgrade();

private:
    void ShowPaid(int paid);

    Ref<UnlockUIBehaviour> _unlockUIBehaviour;
    Ref<UnlockUIBehaviour> _upgradeUIBehaviour;
    Ref<Node> _upgradeAnimationRoot;
    Ref<UnlockeableItemBehaviour> _item;
    int _paidCost = 0;
};
}
