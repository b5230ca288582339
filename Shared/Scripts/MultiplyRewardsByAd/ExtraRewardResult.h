#pragma once

namespace Corvalenta::Shared
{
// How the player answered a screen's offer to double a reward by watching an advertisement.
enum class ExtraRewardResult
{
    None = 0,       // no answer
    Skipped = 1,    // declined, or nothing was offered
    Watched = 2,    // the reward is doubled
    WatchError = 3, // accepted, but the advertisement was not watched to its end
};
}
