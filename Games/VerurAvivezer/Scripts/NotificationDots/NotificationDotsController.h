#pragma once

#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Games/VerurAvivezer/Scripts/Shell.h"

namespace Corvalenta::VerurAvivezer
{
class CardsController;
class GameCurrencyController;
struct VerurAvivezerConfig;

// Flags for the notification dots of the menu, which tell what the player can afford.
enum class Dots
{
    None = 0,
    AgeUpgrades = 1,
    AgeEvolution = 2,
    CardSummon = 4,
    CardUpgrades = 8,
    All = -1,
    CardsRelated = CardSummon | CardUpgrades,
    UpgradesRelated = AgeUpgrades | AgeEvolution
};

constexpr bool Is(Dots ownDots, Dots dots)
{
    return (std::to_underlying(ownDots) & std::to_underlying(dots)) == std::to_underlying(dots);
}

constexpr bool IsAnyOf(Dots ownDots, Dots dots)
{
    return (std::to_underlying(ownDots) & std::to_underlying(dots)) != 0;
}

class NotificationDotsController final : public Service
{
public:
    NotificationDotsController(CardsController& cards, GameCurrencyController& gameCurrency,
                               IPremiumCurrencyController& premiumCurrency, ISaveStateController& saveState);

    const ReadOnlyProperty<Dots>& CurrentActiveDots() const { return _dots; }
    // Sets all dots. Then updates them until `ct` is cancelled: that of the evolution whenever the coins change, those
    // of upgrades and of summoning only when the player gains coins or gems, and that of card upgrades never.
    void Setup(const VerurAvivezerConfig& config, const CancellationToken& ct);
    void ClearDots(Dots dots) { Set(dots, false); }

private:
    void Set(Dots dots, bool isLit);
    void CheckAgeUpgrades(const VerurAvivezerConfig& config);
    void CheckAgeEvolution(const VerurAvivezerConfig& config);
    void CheckCardSummon(const VerurAvivezerConfig& config);
    void CheckCardUpgrades(const VerurAvivezerConfig& config);

    CardsController& _cards;
    GameCurrencyController& _gameCurrency;
    IPremiumCurrencyController& _premiumCurrency;
    ISaveStateController& _saveState;

    Property<Dots> _dots;
};
}
