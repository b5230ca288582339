#pragma once

#include "Engine/Core/Ref.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIGroup.h"
#include "Games/VerurAvivezer/Scripts/Widgets/PriceButton.h"
#include "Games/VerurAvivezer/Scripts/Widgets/TroopUnitDisplay.h"

#include <string>

namespace Corvalenta::VerurAvivezer
{
// A unit with its name, attack and health.
class UnitStatsDisplay final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Units of the player face right. Units of the enemy face left and have the enemy's color.
    void Show(const TroopData& unit, float damageMultiplier, float healthMultiplier, bool isEnemy = false);

private:
    Ref<TroopUnitDisplay> _unitDisplay;
    Ref<Text> _name;
    Ref<Text> _attackValue;
    Ref<Text> _healthValue;
};

// One of the age's three units, with its price. On the same node as a `UnitStatsDisplay`.
class ProgressionUnitSlotDisplay final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    const Event<>& Purchase() const { return _purchaseButton->GetButton().Clicked; }
    const Event<>& Info() const { return _infoButton->Clicked; }
    void UpdateDisplay(const TroopData& unit, float damageMultiplier, float healthMultiplier, int purchaseCost,
                       bool isUnlocked, int gameCurrencyBalance);

private:
    void PlayUnlockAnimation();

    Ref<Button> _infoButton;
    Ref<PriceButton> _purchaseButton;
    Ref<UIGroup> _statsDisplay;
    Ref<Node> _activeState;
    Ref<Node> _inactiveState;
    Ref<ParticleEmitter> _unlockParticles;

    bool _wasUnlocked = true; // so that a unit which is there from the start is not celebrated
};

// A row for the food production or the base's health, with its value and the price of the next level.
class UpgradeRow final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    const Event<>& Upgrade() const { return _upgradeButton->GetButton().Clicked; }
    void Show(std::string value, int price, int coins);
    void PlayUpgradeAnimation();

private:
    Ref<Text> _value;
    Ref<PriceButton> _upgradeButton;
    Ref<ParticleEmitter> _upgradeParticles;

    TweenSlot _animation;
};
}
