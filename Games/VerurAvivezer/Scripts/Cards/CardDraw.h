#pragma once

#include "Engine/Random/Random.h"
#include "Games/VerurAvivezer/Scripts/Config/VerurAvivezerConfig.h"
#include "Games/VerurAvivezer/Scripts/SaveState/VerurAvivezerCommands.h"

namespace Corvalenta::VerurAvivezer
{
// Draws a card: at first those of `FirstSummonCardIndexes` in their order, then random ones. `summonStreak` is the
// number of cards drawn before this one that `record` does not contain yet. `config` must have cards and summoning
// levels.
SummonCardSaveStateCommand SummonCard(const VerurAvivezerConfig& config, const VerurAvivezerSaveState& record,
                                      int summonStreak, Random& random);
}
