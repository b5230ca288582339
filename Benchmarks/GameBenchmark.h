#pragma once

#include "Engine/Drawing/DrawingDevice.h"
#include "Engine/Testing/Player.h"
#include "Engine/Testing/TestSession.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace Corvalenta::Benchmarks
{
// One run of a game's benchmark, on a screen of 570 x 1015. Each benchmark runs once without drawing, and once with
// each quality of drawing.
class GameBench
{
public:
    // Starts the game, on a record that leads to its fullest scene. The player lasts as long as the bench.
    // `assets` is the text of an asset file, whose entries take the place of the game's.
    virtual Player& Start(const std::string& start, const PlayersFiles& files = {}, const std::string& assets = {}) = 0;
    // The frames that pass inside `play` are measured, with what the script does between them. Ten seconds are plenty.
    virtual void Measure(const std::function<void()>& play) = 0;

protected:
    ~GameBench() = default;
};

// What a run has reached, against the aims of every game.
struct GameResult
{
    double FrameMilliseconds = 0; // without drawing, on average
    double WorstFrameMilliseconds = 0;
    double DrawingMilliseconds = 0;     // real time, on all cores
    double FastDrawingMilliseconds = 0; // with the simpler edges and shadows that a slow machine turns to
    double StartMilliseconds = 0;       // the shell's start, and the first seconds with all loading
    double Megabytes = 0;               // without drawing
};

struct GameBenchmark
{
    GameBenchmark(const char* name, void (*script)(GameBench&));

    static std::vector<const GameBenchmark*>& All();
    // Without a quality nothing is drawn; with one, its time stands in `DrawingMilliseconds`.
    GameResult Run(std::optional<DrawingQuality> quality) const;

    const char* Name;
    void (*Script)(GameBench&);
};
}

// In a floor's own `Benchmarks/` folder, before the body of a function that has a `bench`:
//
//     GAME_BENCHMARK(SlideRace)
//     {
//         Player& player = bench.Start("SlideRace", {{"sliderace.json", R"({"Level": 30})"}});
//         player.Tap("StartUI/_playButton");
//         bench.Measure([&] { player.Advance(10); });
//     }
#define GAME_BENCHMARK(name)                                                                                           \
    static void Run##name(::Corvalenta::Benchmarks::GameBench& bench);                                                 \
    static const ::Corvalenta::Benchmarks::GameBenchmark BenchmarkOf##name(#name, &Run##name);                         \
    static void Run##name(::Corvalenta::Benchmarks::GameBench& bench)
