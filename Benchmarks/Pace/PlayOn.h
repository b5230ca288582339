#pragma once

#include <functional>
#include <string>

namespace Corvalenta::Benchmarks
{
// Plays on after the game's play-through, as `Main::KeepPlaying` does. Where the scripted player gets stuck, that is
// printed, and he starts the program anew; `beginRun` hears of each start, and `endFrame` of each frame's seconds.
void PlayOn(const std::string& game, double minutes, const std::function<void()>& beginRun,
            const std::function<void(double seconds)>& endFrame);
}
