#pragma once

#include <span>
#include <string_view>

namespace Corvalenta
{
class Node;
}

namespace Corvalenta::Application
{
class UIRootBase;
}

namespace Corvalenta::Shared
{
// The topmost blocking screen, if that belongs to the shell and not to the game. Otherwise null.
Application::UIRootBase* TopShellScreen();
// The element that a highlight points at. Null if no highlight is the topmost blocking screen, or if it points at the
// games button, which belongs to the shell.
const Node* HighlightedByGame();
bool IsAdShown();

// A screen of the shell that appears without being asked for, and how the scripted player answers it.
struct KnownScreen
{
    std::string_view KeyPart;
    // In order of preference. The player presses the first button that can be pressed, or waits if there is none.
    std::span<const std::string_view> Buttons;
};
// Null if the scripted player has no answer for the screen.
const KnownScreen* FindKnownScreen(std::string_view key);
}
