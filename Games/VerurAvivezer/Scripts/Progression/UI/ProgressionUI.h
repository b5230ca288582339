#pragma once

#include "Engine/Reactive/Property.h"
#include "Games/VerurAvivezer/Scripts/NotificationDots/NotificationDotsController.h"
#include "Games/VerurAvivezer/Scripts/PreparationPhase/PreparationState.h"
#include "Games/VerurAvivezer/Scripts/Shell.h"
#include "Games/VerurAvivezer/Scripts/Widgets/ScreenHandle.h"

namespace Corvalenta::VerurAvivezer
{
// The progression section of the main menu. The screen is open during the whole preparation, but visible only while its
// section is selected. Buttons that the player cannot afford can still be pressed.
struct ProgressionUIValues
{
    static constexpr const char* Key = "VerurAvivezer/ProgressionUI";
    static constexpr bool IsBlocking = false;

    class ICallbacks
    {
    public:
        virtual void OnPurchaseSecondUnitButton() = 0;
        virtual void OnPurchaseThirdUnitButton() = 0;
        virtual void OnUpgradeFoodProductionButton() = 0;
        virtual void OnUpgradeBaseHealthButton() = 0;
        virtual void OnEvolveAgeButton() = 0;
        // `slot` is 0 for the first unit.
        virtual void OnUnitInfoButton(int slot) = 0;
        virtual void OnIsInEvolutionTab(bool isInEvolutionTab) = 0;
        virtual void OnPremiumCurrencyPressed() = 0;

    protected:
        ~ICallbacks() = default;
    };

    const PreparationState& Preparation;
    const IPremiumCurrencyController& PremiumCurrency;
    ITweenedIconsController& TweenedIcons;
    ReadOnlyProperty<Dots> CurrentNotificationDots;
    bool IsEvolutionUnlocked = false;
    ICallbacks& Callbacks;
};

using ProgressionUIHandle = ScreenHandle<ProgressionUIValues>;
}
