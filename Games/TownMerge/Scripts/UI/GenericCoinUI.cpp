/*
 * Keeps the coin count and shows it, with coins that fly in from the world. `AddCoinFromWorld`
 * registers the coins as in flight and launches them one by one, and each raises the count through
 * `ChangeCoinCount` when it lands.
 */
#include "Games/TownMerge/Scripts/UI/GenericCoinUI.h"

#include "Engine/Animation/ClipPlayer.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Random/Random.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/UI/Text.h"
#include "Games/TownMerge/Scripts/UI/Widgets.h"
#include "Shared/Scripts/FlyingCoins/FlyingCoins.h"
#include "Utils/DeveloperKeys.h"
#include "Utils/Values/AddSaturated.h"

#include <algorithm>

namespace Corvalenta::TownMerge
{
COMPONENT(GenericCoinUI, Component, _flyingCoins, _coinCountText, _coinCountAnim, _coinSound)

void GenericCoinUI::OnStart()
{
    _coinCountText->Set(_coinCount);
}

void GenericCoinUI::OnUpdate()
{
    if (Utils::DeveloperPressed(Key::C))
    {
        AddCoinFromWorld(Vector3(0), 1);
    }
}

void GenericCoinUI::ChangeCoinCount(int amount)
{
    // The sum stops at the limits of an int instead of overflowing. A caller that spends has to
    // compare with `CoinCount` first.
    _coinCount = Utils::AddSaturated(_coinCount, amount);
    OnCoinCountChanged.Raise(_coinCount);
    UpdateUI();
}

void GenericCoinUI::AddCoinFromWorld(Vector3 startPosition, int amount, float randomPositionRange,
                                     double delayBetweenCoins, double startDelay)
{
    // All coins are registered before the first starts: with an amount of 3 this rises by 3 at
    // once. A negative amount launches nothing, so it must not lower the number.
    _coinsInFlight = Utils::AddSaturated(_coinsInFlight, std::max(amount, 0));
    CreateCoins(startPosition, amount, randomPositionRange, delayBetweenCoins, startDelay).Forget();
}

Task<> GenericCoinUI::CreateCoins(Vector3 startPosition, int amount, float randomPositionRange,
                                  double delayBetweenCoins, double startDelay)
{
    co_await Delay(startDelay);
    for (int i = 0; i < amount; ++i)
    {
        TweenCoin(startPosition + GetRandom().InSphere() * randomPositionRange).Forget();
        co_await Delay(delayBetweenCoins);
    }
}

Task<> GenericCoinUI::TweenCoin(Vector3 startPosition)
{
    co_await _flyingCoins->Fly(startPosition);
    // Lowered before the count rises, so that listeners don't see the same coin in both numbers.
    --_coinsInFlight;
    _coinSound->Play();
    ChangeCoinCount(1);
}

void GenericCoinUI::UpdateUI()
{
    _coinCountText->Set(_coinCount);
    _coinCountAnim->Play();
}
}
