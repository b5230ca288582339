#pragma once

#include "Engine/Reactive/Property.h"
#include "Games/DedozIvozir/Scripts/DedozIvozirStatic.h"

namespace Corvalenta::DedozIvozir
{
// The state of the running game. The rules change it, and the screens show it.
struct DedozIvozirState
{
    // The saved state, and the prices and the multiplier that follow from it. After a win these keep their old values
    // until the next level is loaded.
    Property<int> Level;
    Property<int> LevelAttempts;
    Property<int> KickLevel;
    Property<int> WallDistanceLevel;
    Property<int> CoinInBank;
    Property<int> CurrentKickLevelCost;
    Property<int> CurrentWallDistanceLevelCost;
    Property<double> HardWallMultiplier;

    Property<bool> LevelStarted;        // from the first touch until a level is loaded again
    Property<bool> RunSegmentCompleted; // the giant has reached the end of the road
    Property<bool> HardWallHit;         // the kicked boss has reached the hard wall
    Property<bool> CloseAllUIs;         // true while the next level waits until all screens of this one have closed

    Property<int> PlayerSizeScore; // from 0; the sign at the giant's back shows one more
    Property<int> RageScore;
    Property<int> CharactersCollected;
    Property<int> CoinsCollected; // in this run; the player sees coins as diamonds
    PlayColor PlayerColor{};
    int MaxRageScore = 0;
    float RageDuration = 0; // seconds

    Property<float> FightTempoScore; // 0 to 1: rises with taps, sinks by itself, and adds force to the final kick
    Property<int> PlayerHp;
    Property<int> BossHp;
    int BossMaxHp = 0;
    int BossSize = 0; // his sign shows exactly this
    bool EnteredFight = false;
    bool IsDead = false;
    DeathSource KilledBy = DeathSource::boss; // of the last death

    bool IsRageModeOn() const { return RageScore.Get() >= MaxRageScore; }
    // Which upgrade the menu points at if the player can pay for both: the kick, or else the wall.
    bool IsKickDue() const { return KickLevel.Get() <= WallDistanceLevel.Get(); }
};
}
