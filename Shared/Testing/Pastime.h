#pragma once

#include <functional>
#include <map>
#include <span>
#include <string>
#include <string_view>

namespace Corvalenta
{
class Player;
}

namespace Corvalenta::Shared
{
// What a script does again and again, so that others can look around between two of them.
using Round = std::function<void()>;

// How the scripted player spends hours in a game: well, and without advertisements or boosts.
struct Pastime
{
    std::string_view Game;
    // All types that the game reports to missions, with their progress in a minute: `Scripts/benchmark earnings`
    // measures it.
    std::map<std::string, double> Missions;
    // The game has just been started. Each round ends only by what is thrown, or when it has been played.
    Round (*Begin)(Player& player);

    static std::span<const Pastime> All();
    // Null where there is none.
    static const Pastime* Find(std::string_view game);
};

namespace Detail
{
struct PastimeEntry
{
    explicit PastimeEntry(Pastime pastime);
};
}
}

// In a game's Testing/<Game>Pastime.cpp, before the body of a function that has a `player`:
//
//     PASTIME("SlideRace", {"win-race", 0.8}, {"complete-levels", 1.2})
//     {
//         return [rider = Rider{player}]() mutable { rider.PlayLevel(); };
//     }
#define PASTIME(game, ...)                                                                                             \
    static ::Corvalenta::Shared::Round BeginPastime(::Corvalenta::Player& player);                                     \
    static const ::Corvalenta::Shared::Detail::PastimeEntry PastimeOfThisFile({game, {__VA_ARGS__}, &BeginPastime});   \
    static ::Corvalenta::Shared::Round BeginPastime(::Corvalenta::Player& player)
