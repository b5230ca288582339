#pragma once

namespace Corvalenta::Application
{
// How the player has left a screen of the bottom bar.
enum class TabExit
{
    None, // the screen could not be shown
    Closed,
    OtherTab
};
}
