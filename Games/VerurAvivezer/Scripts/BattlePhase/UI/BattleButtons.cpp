/*
 * Switches battle buttons between their looks. A boost button shows one of four state nodes, and a
 * summon button compares the player's food with the price of its unit whenever the food changes.
 */
#include "Games/VerurAvivezer/Scripts/BattlePhase/UI/BattleButtons.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Color.h"
#include "Engine/Math/Vector.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Utils/Values/TimerText.h"

namespace Corvalenta::VerurAvivezer
{
COMPONENT(BattleBoostButtonBehaviour, Component, _readyState, _lockedState, _activeState, _notUseableState, _fill,
          _durationText)

void BattleBoostButtonBehaviour::SetActive(TimeSpan left, TimeSpan maximum)
{
    Show(*_activeState, std::nullopt);
    // The fill is the share that remains: 5 of 20 seconds give 0.25.
    _fill->SetFill(static_cast<float>(left / maximum));
    _durationText->Set(Utils::ToShortenedTimerString(left));
}

void BattleBoostButtonBehaviour::Show(const Node& state, std::optional<bool> isInteractable)
{
    for (const Ref<Node>& one : {_readyState, _lockedState, _activeState, _notUseableState})
    {
        // Compares addresses, so `state` must be one of these four nodes; with another node, all
        // of them would be hidden.
        one->SetActive(one == &state);
    }
    if (isInteractable)
    {
        GetButton().SetInteractable(*isInteractable);
    }
}

COMPONENT(UnitSummonButton, Component, _button, _troopHolder, _foodCost, _inactiveCover)

void UnitSummonButton::Setup(const TroopData& data, const ReadOnlyProperty<float>& food)
{
    _troopHolder->SetUnit(data, TroopUnitDisplay::Direction::FacingRight);
    _foodCost->Set(data.FoodCost);
    food.Subscribe(this,
                   [this, cost = static_cast<float>(data.FoodCost)](float now) { OnFoodAmountChanged(now >= cost); });
}

void UnitSummonButton::OnFoodAmountChanged(bool isPurchasable)
{
    GetButton().SetInteractable(isPurchasable);
    _foodCost->SetColor(isPurchasable ? Color::White : Color{1, 0, 0});
    _inactiveCover->SetActive(!isPurchasable);
    // Only the step from too little to enough food is animated. At a cost of 10, food going from 9
    // to 10 punches the button, and going on to 11 does not.
    if (isPurchasable && !_purchaseable)
    {
        // Finishes an earlier punch, so that the new one does not start from a half-scaled button.
        _punch.Complete();
        _punch = PunchScale(*this, Vector3(0.3f), 0.5, 4);
    }
    _purchaseable = isPurchasable;
}
}
