#pragma once

#include "Engine/Reactive/Event.h"
#include "Legacy/Scripts/Foundation/SingletonBehaviour.h"

namespace Corvalenta
{
class ClipPlayer;
class Text;
}

namespace Corvalenta::Shared
{
class FlyingCoins;
}

namespace Corvalenta::TownMerge
{
class WidgetSound;

// The coin counter on the screen. Its number is the game's only count of the player's coins.
class GenericCoinUI final : public Legacy::SingletonBehaviour<GenericCoinUI>
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnUpdate() override;

    int CoinCount() const { return _coinCount; }
    // Adds coins; a negative amount spends them.
    void ChangeCoinCount(int amount);
    // Lets coins fly to the counter, one after the other. Each counts when it lands.
    void AddCoinFromWorld(Vector3 startPosition, int amount, float randomPositionRange = 0,
                          double delayBetweenCoins = 0.05, double startDelay = 0);
    // Coins from `AddCoinFromWorld` that have not landed yet.
    int CoinsInFlight() const { return _coinsInFlight; }

    // Raised with the new count.
    Event<int> OnCoinCountChanged;

private:
    Task<> CreateCoins(Vector3 startPosition, int amount, float randomPositionRange, double delayBetweenCoins,
                       double startDelay);
    Task<> TweenCoin(Vector3 startPosition);
    void UpdateUI();

    Ref<Shared::FlyingCoins> _flyingCoins;
    Ref<Text> _coinCountText;
    Ref<ClipPlayer> _coinCountAnim;
    Ref<WidgetSound> _coinSound;
    int _coinCount = 0;
    int _coinsInFlight = 0;
};
}
