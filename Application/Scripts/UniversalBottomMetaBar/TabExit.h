#pragma once

namespace Corvalenta::Application
{
// How the player has gone from a screen of the bottom bar.
enum class TabExit
{
    None, // it could not be shown
    Closed,
    OtherTab
};
}
