/*
 * Brings the standing of a long play up to date from the running game: losses, level and upgrades
 * left to buy.
 */
#include "Benchmarks/LongPlay.h"
#include "Engine/Scene/Scene.h"
#include "Games/DivirazuDadevod/Testing/Survivor.h"

namespace Corvalenta::DivirazuDadevod
{
LONG_PLAY(DivirazuDadevod)
{
    // Kept between calls, so that a game over lasting many calls counts as one loss.
    static bool wasOver = false;
    const auto* const run = FindInSceneRoots<SurvivorEngine>(Search::Active);
    if (!run)
    {
        return;
    }
    standing.Losses += run->IsGameOver() && !wasOver;
    wasOver = run->IsGameOver();
    standing.Level = run->PlayerLevel();
    standing.LeftToBuy = 0;
    for (const auto* upgrade : run->GetNode().GetAllBelow<DivirazuDadevodUpgrade>(Search::All))
    {
        standing.LeftToBuy +=
            static_cast<int>(upgrade->IncreasePerLevel().size()) - run->GetUpgradeTypeLevel(upgrade->GetType());
    }
}
}
