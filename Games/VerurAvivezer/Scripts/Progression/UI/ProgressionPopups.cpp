/*
 * Holds the screens behind three popups: the question before an evolution, the presentation of a
 * new age, and the comparison of two units. In each, `Init` fills the widgets from the handle, and
 * `Idle` or `IdleWithResult` waits for a click. Only the evolution question gives an answer back
 * to its opener.
 */
#include "Games/VerurAvivezer/Scripts/Progression/UI/ProgressionPopups.h"

#include "Application/Scripts/UI/UIRoot.h"
#include "Application/Scripts/UI/UIRootBase.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Tasks/Task.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/Text.h"
#include "Games/VerurAvivezer/Scripts/Progression/UI/ProgressionDisplays.h"

namespace Corvalenta::VerurAvivezer
{
using namespace Application;

class EvolutionConfirmationUIRoot final : public UIRootWithResult<EvolutionConfirmationUIHandle, bool>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override
    {
        _nextAgeName->Set(Handle().NextAge.DisplayName);
        _nextAgeIcon->SetPicture(Handle().NextAge.Icon);
    }

    Task<bool> IdleWithResult(CancellationToken ct) override
    {
        // `FirstClick` gives back the button that was clicked, so the result is true for
        // `_evolveButton` and false for `_closeButton`.
        co_return co_await FirstClick(_evolveButton, _closeButton) == _evolveButton;
    }

    Ref<Text> _nextAgeName;
    Ref<Image> _nextAgeIcon;
    Ref<Button> _evolveButton;
    Ref<Button> _closeButton;
};

COMPONENT(EvolutionConfirmationUIRoot, UIRootBase, _nextAgeName, _nextAgeIcon, _evolveButton, _closeButton)

class NewAgeUIRoot final : public UIRoot<NewAgeUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override
    {
        const AgeConfig& age = Handle().Age;
        _ageName->Set(age.DisplayName);
        _ageDescription->Set(age.Description);
        _ageIcon->SetPicture(age.Icon);
        _squad->Show(age.Units(), TroopUnitDisplay::Direction::FacingRight);
    }

    Task<> Idle(CancellationToken ct) override
    {
        _confetti->Play();
        co_await FirstClick(_continueButton);
        // The continue click does not end `Idle` yet: it starts the closing animation, and the
        // wait for the animator keeps the popup open meanwhile.
        _animator->SetTrigger("Disappear");
        co_await _animator->AwaitState();
    }

    bool HandleAndroidBackButton() override
    {
        // The back button goes through the continue button, so that `Idle` wakes up and the popup
        // leaves with the same animation as after a tap.
        _continueButton->Click();
        return true;
    }

    Ref<Image> _ageIcon;
    Ref<Text> _ageName;
    Ref<Text> _ageDescription;
    Ref<SquadDisplay> _squad;
    Ref<ParticleEmitter> _confetti;
    Ref<Button> _continueButton;
    Ref<Animator> _animator;
};

COMPONENT(NewAgeUIRoot, UIRootBase, _ageIcon, _ageName, _ageDescription, _squad, _confetti, _continueButton, _animator)

class UnitInfoUIRoot final : public UIRoot<UnitInfoUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override
    {
        const ReactiveCardsMultipliers& cards = Handle().CardsMultipliers;
        _playerUnit->Show(Handle().PlayerUnit, cards.AllUnitDamageMultiplier, cards.AllUnitHealthMultiplier);
        // Cards strengthen the player's units only. With a damage multiplier of 1.5, a unit with
        // 10 damage shows 15 on the player's side and 10 on the enemy's.
        constexpr float withoutCards = 1;
        _enemyUnit->Show(Handle().EnemyUnit, withoutCards, withoutCards, /*isEnemy=*/true);
    }

    Task<> Idle(CancellationToken ct) override { co_await FirstClick(_closeButton); }

    Ref<Button> _closeButton;
    Ref<UnitStatsDisplay> _playerUnit;
    Ref<UnitStatsDisplay> _enemyUnit;
};

COMPONENT(UnitInfoUIRoot, UIRootBase, _closeButton, _playerUnit, _enemyUnit)
}
