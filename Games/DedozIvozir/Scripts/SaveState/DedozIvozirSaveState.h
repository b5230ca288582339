#pragma once

#include "Engine/Fields/UnknownFields.h"

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::DedozIvozir
{
struct DedozIvozirSaveState
{
    int Level = 0;         // the level to play next, from 0
    int LevelAttempts = 0; // how often that level was started; revives don't count
    int KickLevel = 0;     // how many upgrades of the kick the player has
    int WallDistanceLevel = 0;
    int Coins = 0; // the game's own, not those of the shared wallet; the player sees them as diamonds
    UnknownFields Unknown;

    void Fields(FieldVisitor& visit);
};

struct DedozIvozirLevelStartCommand
{
    void Execute(DedozIvozirSaveState& record) const;
};

struct DedozIvozirLevelCompleteCommand
{
    int CoinsCollected = 0;

    void Execute(DedozIvozirSaveState& record) const;
};

struct DedozIvozirWinScreenAdRewardedCommand
{
    int Reward = 0;

    void Execute(DedozIvozirSaveState& record) const;
};

struct DedozIvozirLevelUpKickCommand
{
    int LevelUpCost = 0; // 0 if the player has watched an advertisement instead

    bool Execute(DedozIvozirSaveState& record) const;
};

struct DedozIvozirLevelUpWallDistanceCommand
{
    int LevelUpCost = 0;

    bool Execute(DedozIvozirSaveState& record) const;
};

struct DedozIvozirForceSetLevelCommand
{
    int Level = 0;

    void Execute(DedozIvozirSaveState& record) const;
};
}
