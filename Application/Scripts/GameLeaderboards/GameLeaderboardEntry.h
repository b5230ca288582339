#pragma once

#include <string>

namespace Corvalenta::Application
{
struct GameLeaderboardEntry
{
    std::string PlayerName;
    std::string AvatarId;
    // The country's code: two capital letters, or empty if the player's device names no country.
    std::string CountryId;
    int Score = 0;
    // The best player has rank 1.
    int Rank = 0;
    bool IsPlayer = false;
    bool IsOnline = false;
};
}
