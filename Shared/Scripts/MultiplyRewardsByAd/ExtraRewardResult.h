#pragma once

namespace Corvalenta::Shared
{
// How the player answered a screen's offer to double a reward by watching an advertisement.
enum class ExtraRewardResult
{
    None = 0,
    Skipped = 1,
    Watched = 2,
    WatchError = 3,
};
}
