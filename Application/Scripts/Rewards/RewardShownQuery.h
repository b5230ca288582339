#pragma once

namespace Corvalenta::Application
{
// Sent to all screens when a reward begins to be shown, and when that has ended.
struct RewardShownQuery
{
    int Id = 0; // the same when it begins and when it has ended
    bool IsShown = false;
};
}
