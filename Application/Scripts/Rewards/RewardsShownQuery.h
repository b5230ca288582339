#pragma once

namespace Corvalenta::Application
{
// Sent to all screens when a reward begins to be shown, and when that has ended.
struct RewardsShownQuery
{
    bool IsAnyShown = false;
};
}
