/*
 * Reads the state of a long play into its standing: wins and losses from the battle on the lane,
 * and level, money and what is left to buy from the saved record.
 */
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Testing/ApplicationServices.h"
#include "Benchmarks/LongPlay.h"
#include "Games/VerurAvivezer/Scripts/Lane/VerurAvivezerBattleEngine.h"
#include "Games/VerurAvivezer/Scripts/SaveState/VerurAvivezerSaveState.h"
#include "Games/VerurAvivezer/Testing/BattlePlayer.h"

#include <algorithm>

namespace Corvalenta::VerurAvivezer
{
namespace
{
constexpr int Ages = 7;
constexpr int StepsOfUpgrade = 30; // they have no end, but nobody pays for more
}

LONG_PLAY(VerurAvivezer)
{
    // Lasts from one call to the next, so a battle that stays decided over many calls is counted
    // once. It falls back when the lane is gone or undecided.
    static bool wasDecided = false;
    const VerurAvivezerBattleEngine* const lane = BattlePlayer::Lane();
    const bool isDecided = lane && lane->WinningSide().Get();
    if (isDecided && !wasDecided)
    {
        ++(lane->WinningSide().Get() == Side::Player ? standing.Wins : standing.Losses);
    }
    wasDecided = isDecided;

    const VerurAvivezerSaveState& record =
        GetVerurAvivezerSaveState(Application::ApplicationServices().Resolve<Application::ISaveStateController>());
    standing.Level = record.UnlockedPlayerAgeIndex + 1;
    standing.Money = record.GameCurrency;
    // A new record with all indices at 0 and no extra units gives 6 + 1 + 1 + 30 + 30 = 68.
    // Upgrades beyond 30 count as none left, not as fewer than none.
    standing.LeftToBuy = Ages - standing.Level + !record.HasSecondUnit + !record.HasThirdUnit +
                         std::max(StepsOfUpgrade - record.CurrentAgeFoodUpgradeIndex, 0) +
                         std::max(StepsOfUpgrade - record.CurrentAgeHealthUpgradeIndex, 0);
}
}
