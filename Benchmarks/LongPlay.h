#pragma once

#include <vector>

namespace Corvalenta::Benchmarks
{
// How far somebody has got in a game.
struct Standing
{
    int Level = 0;
    int Wins = 0;
    int Losses = 0;
    long long Money = 0;
    int LeftToBuy = 0; // steps of upgrades and things that he does not have yet, whether he can pay for them or not
};

// A game that `Scripts/benchmark long` plays for hours.
struct LongPlay
{
    LongPlay(const char* name, void (*look)(Standing&));

    static std::vector<const LongPlay*>& All();

    const char* Name;
    void (*Look)(Standing&);
};
}

// In a game's own `Benchmarks/` folder, before the body of a function that has a `standing`. It runs after each frame,
// and finds there what it left after the last one, so that it can count wins as it sees them:
//
//     LONG_PLAY(SlideRace)
//     {
//         standing.Level = SavedRace().Level + 1;
//         standing.Wins = SavedRace().WinCount;
//     }
#define LONG_PLAY(name)                                                                                                \
    static void LookAt##name(::Corvalenta::Benchmarks::Standing& standing);                                            \
    static const ::Corvalenta::Benchmarks::LongPlay LongPlayOf##name(#name, &LookAt##name);                            \
    static void LookAt##name(::Corvalenta::Benchmarks::Standing& standing)
