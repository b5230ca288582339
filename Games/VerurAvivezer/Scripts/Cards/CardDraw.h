#pragma once

#include "Engine/Random/Random.h"
#include "Games/VerurAvivezer/Scripts/Config/VerurAvivezerConfig.h"
#include "Games/VerurAvivezer/Scripts/SaveState/VerurAvivezerCommands.h"

namespace Corvalenta::VerurAvivezer
{
// Draws a card as if `summonStreak` earlier ones had been saved already. The configuration has cards and levels.
SummonCardSaveStateCommand SummonCard(const VerurAvivezerConfig& config, const VerurAvivezerSaveState& record,
                                      int summonStreak, Random& random);
}
