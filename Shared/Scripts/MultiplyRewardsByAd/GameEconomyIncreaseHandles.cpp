/*
 * Pays a level's reward into the game's currency once more, with a sum that stops at the limit of
 * `int` instead of overflowing.
 */
#include "Shared/Scripts/MultiplyRewardsByAd/GameEconomyIncreaseHandles.h"

#include "Engine/Math/Numbers.h"
#include "Utils/Values/AddSaturated.h"

namespace Corvalenta::Shared
{
void BasicGameEconomyIncreaseHandle::IncreaseByMultipleOf(double increase)
{
    _gameCurrency.Set(Utils::AddSaturated(_gameCurrency, ToInt(_reward * increase)));
}
}
