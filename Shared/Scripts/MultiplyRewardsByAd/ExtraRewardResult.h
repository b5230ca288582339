#pragma once

namespace Corvalenta::Shared
{
// What became of a screen's offer to pay a reward once more for an advertisement.
enum class ExtraRewardResult
{
    None = 0,
    Skipped = 1,
    Watched = 2,
    WatchError = 3,
};
}
