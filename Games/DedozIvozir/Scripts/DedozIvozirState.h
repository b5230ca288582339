#pragma once

#include "Engine/Reactive/Property.h"
#include "Games/DedozIvozir/Scripts/DedozIvozirStatic.h"

namespace Corvalenta::DedozIvozir
{
// The state of the running game. The rules change it, and the screens show it.
struct DedozIvozirState
{
    // Copies of the saved state. After a win they keep the old values until the next level is loaded.
    Property<int> Level;
    Property<int> LevelAttempts;
    Property<int> KickLevel;
    Property<int> WallDistanceLevel;
    Property<int> CoinInBank;
    Property<int> CurrentKickLevelCost;
    Property<int> CurrentWallDistanceLevelCost;
    Property<double> HardWallMultiplier;

    Property<bool> LevelStarted;
    Property<bool> RunSegmentCompleted;
    Property<bool> HardWallHit;
    Property<bool> CloseAllUIs; // true while the next level waits until all screens of this one have closed

    Property<int> PlayerSizeScore;
    Property<int> RageScore;
    Property<int> CharactersCollected;
    Property<int> CoinsCollected;
    PlayColor PlayerColor{};
    int MaxRageScore = 0;
    float RageDuration = 0;

    Property<float> FightTempoScore; // 0 to 1
    Property<int> PlayerHp;
    Property<int> BossHp;
    int BossMaxHp = 0;
    int BossSize = 0;
    bool EnteredFight = false;
    bool IsDead = false;
    DeathSource KilledBy = DeathSource::boss; // of the last death

    bool IsRageModeOn() const { return RageScore.Get() >= MaxRageScore; }
    // Which upgrade the menu points at if the player can pay for both: the kick, or else the wall.
    bool IsKickDue() const { return KickLevel.Get() <= WallDistanceLevel.Get(); }
};
}
