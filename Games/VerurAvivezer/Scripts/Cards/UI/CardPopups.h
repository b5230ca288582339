/*
 * Defines the data with which the card popups open: a key, a blocking flag and the values to show,
 * wrapped in a ScreenHandle. The info popup reports its upgrade button through ICallbacks, while
 * the summoning popups only carry values. A card's config is held by reference or pointer, so its
 * owner must outlive the popup.
 */
#pragma once

#include "Engine/Reactive/Property.h"
#include "Games/VerurAvivezer/Scripts/Config/CardConfig.h"
#include "Games/VerurAvivezer/Scripts/Shell.h"
#include "Games/VerurAvivezer/Scripts/Widgets/ScreenHandle.h"

#include <vector>

namespace Corvalenta::VerurAvivezer
{
struct CardInfoUIValues
{
    static constexpr const char* Key = "VerurAvivezer/CardInfoUI";
    static constexpr bool IsBlocking = true;

    class ICallbacks
    {
    public:
        virtual void OnUpgradeButton(int cardIndex, const CardConfig& card, bool isForced) = 0;

    protected:
        // Protected, so that nobody can delete an implementer through this interface.
        ~ICallbacks() = default;
    };

    int CardIndex = 0;
    const CardConfig& Card;
    ReadOnlyProperty<int> LevelIndex;
    ReadOnlyProperty<int> InventoryAmount;
    // If true, the popup cannot be closed before the card has been upgraded.
    bool ForceUpgrade = false;
    IHighlightController& Highlights;
    ICallbacks& Callbacks;
};

using CardInfoUIHandle = ScreenHandle<CardInfoUIValues>;

struct CardSummonInfoUIValues
{
    static constexpr const char* Key = "VerurAvivezer/CardSummonInfoUI";
    static constexpr bool IsBlocking = true;

    int CurrentLevelIndex = 0;
    CardSummoningLevelConfig SummoningLevelConfig;
};

using CardSummonInfoUIHandle = ScreenHandle<CardSummonInfoUIValues>;

struct SummonResult
{
    bool IsNew = false;
    // Null until a card is assigned, and not owned here.
    const CardConfig* Card = nullptr;
    int CardIndex = 0;
};

struct CardSummonResultUIValues
{
    static constexpr const char* Key = "VerurAvivezer/CardSummonResultUI";
    static constexpr bool IsBlocking = true;

    std::vector<SummonResult> Reward;
};

using CardSummonResultUIHandle = ScreenHandle<CardSummonResultUIValues>;
}
