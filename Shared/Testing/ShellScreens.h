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
// The topmost screen that blocks those below, if it is one of the shell's; else null.
Application::UIRootBase* TopShellScreen();
// What the highlight on top points at, unless that is the games button; else null.
const Node* HighlightedByGame();
bool IsAdShown();

// A screen of the shell that comes by itself.
struct KnownScreen
{
    std::string_view KeyPart;
    // A thrifty player presses the first of these that can be pressed, and else waits.
    std::span<const std::string_view> Buttons;
};
// Null for one that he does not know.
const KnownScreen* FindKnownScreen(std::string_view key);
}
