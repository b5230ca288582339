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
// One repetition of what a script does again and again. The caller can check things between two rounds.
using Round = std::function<void()>;

// How the scripted player keeps playing a game for hours: skilfully, and without advertisements or boosts.
struct Pastime
{
    std::string_view Game;
    // Every type of mission progress that the game reports, with the progress per minute of play. `Scripts/benchmark
    // earnings` measures these numbers.
    std::map<std::string, double> Missions;
    // Called when the game has just started. Returns the function that plays one round. That function returns only once
    // the round has been played to its end.
    Round (*Begin)(Player& player);

    static std::span<const Pastime> All();
    // Null if that game has no pastime.
    static const Pastime* Find(std::string_view game);
};

namespace Detail
{
// Adds a pastime to `Pastime::All`. Only the macro `PASTIME` uses this.
struct PastimeEntry
{
    explicit PastimeEntry(Pastime pastime);
};
}
}

// Registers a game's pastime. Stands in the game's Testing/<Game>Pastime.cpp, before a function body that can use
// `player`:
//
//     PASTIME("SlideRace", {"win-race", 0.8}, {"complete-levels", 1.2})
//     {
//         return [rider = Rider{player}]() mutable { rider.PlayLevel(); };
//     }
#define PASTIME(game, ...)                                                                                             \
    static ::Corvalenta::Shared::Round BeginPastime(::Corvalenta::Player& player);                                     \
    static const ::Corvalenta::Shared::Detail::PastimeEntry PastimeOfThisFile({game, {__VA_ARGS__}, &BeginPastime});   \
    static ::Corvalenta::Shared::Round BeginPastime(::Corvalenta::Player& player)
