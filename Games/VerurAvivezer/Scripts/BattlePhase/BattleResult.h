#pragma once

#include "Utils/Values/AddSaturated.h"

namespace Corvalenta::VerurAvivezer
{
// Whom a combatant fights for, and who has won: nobody, after a forfeit.
enum class Side
{
    Player,
    Enemy,
    Nobody
};

struct BattleResult
{
    // Before any doubling.
    int CoinsGenerated = 0;
    bool PlayerWonTheBattle = false;
    bool PlayerForfeitedBattle = false;
    bool HasWatchedDoubleCoinsAd = false;

    int CoinsPaid() const { return Utils::AddSaturated(CoinsGenerated, HasWatchedDoubleCoinsAd ? CoinsGenerated : 0); }
    Side Winner() const
    {
        return PlayerWonTheBattle ? Side::Player : PlayerForfeitedBattle ? Side::Nobody : Side::Enemy;
    }
};
}
