#pragma once

#include "Utils/Values/AddSaturated.h"

namespace Corvalenta::VerurAvivezer
{
// The two sides of a battle. As a winner, `Nobody` means that the player has given up.
enum class Side
{
    Player,
    Enemy,
    Nobody
};

struct BattleResult
{
    // Without the coins for watching an advertisement.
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
