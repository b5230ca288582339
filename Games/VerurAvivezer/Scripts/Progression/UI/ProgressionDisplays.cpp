/*
 * Fills the unit slots and upgrade rows of the progression screen and plays their effects. A slot
 * passes its unit on to the `UnitStatsDisplay` on its node, and finds out by itself, from one
 * update to the next, that the unit has been unlocked. An upgrade row does not compare values, so
 * its owner has to call `PlayUpgradeAnimation`.
 */
#include "Games/VerurAvivezer/Scripts/Progression/UI/ProgressionDisplays.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Color.h"
#include "Engine/Math/Vector.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Engine/UI/UITweens.h"
#include "Utils/Values/CompactNumber.h"

#include <utility>

namespace Corvalenta::VerurAvivezer
{
COMPONENT(UnitStatsDisplay, Component, _unitDisplay, _name, _attackValue, _healthValue)

void UnitStatsDisplay::Show(const TroopData& unit, float damageMultiplier, float healthMultiplier, bool isEnemy)
{
    using enum TroopUnitDisplay::Direction;
    _attackValue->Set(Utils::ToCompactNumber(unit.Damage * damageMultiplier));
    _healthValue->Set(Utils::ToCompactNumber(unit.Health * healthMultiplier));
    _name->Set(unit.DisplayName);
    _unitDisplay->SetUnit(unit, isEnemy ? FacingLeft : FacingRight, isEnemy);
}

COMPONENT(ProgressionUnitSlotDisplay, Component, _infoButton, _purchaseButton, _statsDisplay, _activeState,
          _inactiveState, _unlockParticles)

void ProgressionUnitSlotDisplay::UpdateDisplay(const TroopData& unit, float damageMultiplier, float healthMultiplier,
                                               int purchaseCost, bool isUnlocked, int gameCurrencyBalance)
{
    _statsDisplay->SetOpacity(isUnlocked ? 1 : 0);
    _activeState->SetActive(isUnlocked);
    _inactiveState->SetActive(!isUnlocked);
    _purchaseButton->GetNode().SetActive(!isUnlocked);
    _purchaseButton->Show(purchaseCost, gameCurrencyBalance);
    Get<UnitStatsDisplay>()->Show(unit, damageMultiplier, healthMultiplier);
    // The exchange has to stay left of `&&`, so that each update stores the new state. Locked,
    // locked, unlocked plays the animation once, on the third update.
    if (!std::exchange(_wasUnlocked, isUnlocked) && isUnlocked)
    {
        PlayUnlockAnimation();
    }
}

void ProgressionUnitSlotDisplay::PlayUnlockAnimation()
{
    CompleteTweens(*_statsDisplay);
    FadeTo(*_statsDisplay, 1, 0.5).From(0);
    _unlockParticles->Emit(40);
    PunchScale(*this, Vector3(0.2f), 0.5, 3);
}

COMPONENT(UpgradeRow, Component, _value, _upgradeButton, _upgradeParticles)

void UpgradeRow::Show(std::string value, int price, int coins)
{
    _value->Set(std::move(value));
    _upgradeButton->Show(price, coins);
}

void UpgradeRow::PlayUpgradeAnimation()
{
    // Completing the previous run first keeps a quick second upgrade from starting on a
    // half-green, half-scaled text. The new run is green at 0.2, waits until 0.3 and is white
    // again at 0.9. The punch is inserted at 0, so it runs beside the colors until 0.5.
    _animation.Complete();
    _animation = Sequence(*this)
                     .Append(ColorTo(*_value, {0, 1, 0}, 0.2))
                     .AppendInterval(0.1)
                     .Append(ColorTo(*_value, Color::White, 0.6))
                     .Insert(0, PunchScale(*_value, Vector3(0.8f), 0.5, 2));
    _upgradeParticles->Emit(30);
}
}
