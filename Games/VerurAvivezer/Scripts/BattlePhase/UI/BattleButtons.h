/*
 * The buttons of the battle screen: one for boosts, whose state is set from outside, and one for
 * summoning, which after `Setup` follows the food by itself.
 */
#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Time/TimeSpan.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/Text.h"
#include "Games/VerurAvivezer/Scripts/Widgets/TroopUnitDisplay.h"

#include <optional>

namespace Corvalenta::VerurAvivezer
{
class BattleBoostButtonBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Looked up on the same node at each call, so a `Button` must sit beside this component.
    Button& GetButton() const { return *Get<Button>(); }
    // The only state that makes the button pressable; locked and not useable both disable it.
    void SetReady() { Show(*_readyState, true); }
    void SetLocked() { Show(*_lockedState, false); }
    void SetNotUseable() { Show(*_notUseableState, false); }
    // Shows the running boost. Does not change whether the button can be pressed.
    void SetActive(TimeSpan left, TimeSpan maximum);

private:
    // Shows `state` and hides the other three. An empty `isInteractable` leaves the button as it
    // was.
    void Show(const Node& state, std::optional<bool> isInteractable);

    Ref<Node> _readyState;
    Ref<Node> _lockedState;
    Ref<Node> _activeState;
    Ref<Node> _notUseableState;
    Ref<Image> _fill;
    Ref<Text> _durationText;
};

class UnitSummonButton final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    Button& GetButton() const { return *_button; }
    void Setup(const TroopData& data, const ReadOnlyProperty<float>& food);

private:
    void OnFoodAmountChanged(bool isPurchasable);

    Ref<Button> _button;
    Ref<TroopUnitDisplay> _troopHolder;
    Ref<Text> _foodCost;
    Ref<Node> _inactiveCover;

    // The result of the last food change. It starts as false, so a unit that is affordable at the
    // first change is animated too.
    bool _purchaseable = false;
    TweenSlot _punch;
};
}
