#pragma once

#include "Engine/Reactive/ReactiveList.h"
#include "Games/VerurAvivezer/Scripts/PreparationPhase/PreparationState.h"
#include "Games/VerurAvivezer/Scripts/SaveState/VerurAvivezerSaveState.h"
#include "Games/VerurAvivezer/Scripts/Shell.h"
#include "Games/VerurAvivezer/Scripts/Widgets/ScreenHandle.h"

namespace Corvalenta::VerurAvivezer
{
// The cards section of the main menu. The screen is open during the whole preparation, but visible only while its
// section is selected.
struct CardsUIValues
{
    static constexpr const char* Key = "VerurAvivezer/CardsUI";
    static constexpr bool IsBlocking = true; // for `HasBlockingUIRoots`, also while it is invisible

    class ICallbacks
    {
    public:
        virtual void OnCardSelect(int cardIndex) = 0;
        virtual void OnSingleSummon() = 0;
        virtual void OnMultiSummon() = 0;
        virtual void OnSummonLevelInfo() = 0;
        virtual void OnPremiumCurrencyPressed() = 0;

    protected:
        ~ICallbacks() = default;
    };

    const PreparationState& Preparation;
    const ReactiveList<CardInventoryData>& OwnedCards;
    const IPremiumCurrencyController& PremiumCurrency;
    ITweenedIconsController& TweenedIcons;
    const TweenedIconsTargetKey& SingleSummonTargetKey;
    const TweenedIconsTargetKey& MultiSummonTargetKey;
    IHighlightController& Highlights;
    ICallbacks& Callbacks;
};

using CardsUIHandle = ScreenHandle<CardsUIValues>;
}
