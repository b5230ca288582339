#pragma once

namespace Corvalenta::Application
{
// How the player has left a screen of the bottom bar.
enum class TabExit
{
    None, // the player has not left it yet, or it could not be shown
    Closed,
    OtherTab
};
}
