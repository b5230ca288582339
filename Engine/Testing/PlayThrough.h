#pragma once

#include <span>
#include <string_view>

namespace Corvalenta
{
class Player;

// A script that plays a game from its menu to a finished level. The tests run it without waiting for the clock, and so
// does the program where there is no display.
struct PlayThrough
{
    std::string_view Start; // name of the scene or game that it plays
    void (*Play)(Player& player);

    static std::span<const PlayThrough> All();
    // Null if there is no play-through for that game.
    static const PlayThrough* Find(std::string_view start);
};

namespace Detail
{
struct PlayThroughEntry
{
    PlayThroughEntry(std::string_view start, void (*play)(Player&));
};
}
}

// Defines a play-through. Write it once in each file Tests/...PlayThrough.cpp, before the body of a function, which can
// use `player`:
//
//     PLAY_THROUGH("SlideRace")
//     {
//         player.Tap("StartUI/_playButton");
//     }
#define PLAY_THROUGH(start)                                                                                            \
    static void RunPlayThrough(::Corvalenta::Player& player);                                                          \
    static const ::Corvalenta::Detail::PlayThroughEntry PlayThroughOfThisFile(start, &RunPlayThrough);                 \
    static void RunPlayThrough(::Corvalenta::Player& player)
