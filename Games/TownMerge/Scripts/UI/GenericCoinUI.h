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

// The coin counter, whose count is the wallet of the scene that runs.
class GenericCoinUI final : public Legacy::SingletonBehaviour<GenericCoinUI>
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;
    void OnUpdate() override;

    int CoinCount() const { return _coinCount; }
    // Negative to spend.
    void ChangeCoinCount(int amount);
    // Coins fly to the counter, one after the other. Each counts when it lands.
    void AddCoinFromWorld(Vector3 startPosition, int amount, float randomPositionRange = 0,
                          double delayBetweenCoins = 0.05, double startDelay = 0);
    // Those that were asked for and have not landed.
    int CoinsInFlight() const { return _coinsInFlight; }

    // With the new count.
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
