/*
 * Fills a small window with one button per given game id, and turns a click on such a button into
 * a `LaunchGame` event. `OnCreated` connects the minimize button, `Setup` builds the list, and a
 * drag of the title moves the window.
 */
#include "Shared/Scripts/UniversalMeta/Cheats/CheatFloatingButtonWindow.h"

#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/Text.h"
#include "Utils/Scene/Nodes.h"

namespace Corvalenta::Shared
{
COMPONENT(CheatFloatingButtonWindow, Component, _window, _title, _minimizeButton, _minimizeLabel, _games, _gameButton)

void CheatFloatingButtonWindow::OnCreated()
{
    _minimizeButton->Clicked.Subscribe(this, &CheatFloatingButtonWindow::ToggleMinimized);
}

void CheatFloatingButtonWindow::Setup(const std::vector<std::string>& gameIds)
{
    // The old buttons go first, so a second call replaces the list instead of extending it.
    Utils::DestroyChildren(*_games);
    for (const std::string& id : gameIds)
    {
        Button& button = _gameButton.Instantiate(*_games);
        button.GetNode().GetBelow<Text>(Search::All)->Set(id);
        // The lambda holds its own copy of the id, since `gameIds` may be gone by the time of the
        // click.
        button.Clicked.Subscribe(this, [this, id] { LaunchGame.Raise(Application::GameId(id)); });
    }
}

void CheatFloatingButtonWindow::OnDrag(const PointerEvent& event)
{
    if (event.Target == _title)
    {
        // A movement of 10 at a scale factor of 2 shifts the window by 5.
        _window->SetAnchoredPosition(_window->AnchoredPosition() + event.Movement / Get<Canvas>()->ScaleFactor());
    }
}

void CheatFloatingButtonWindow::ToggleMinimized()
{
    // This is the state after the click: a visible list gives true, so it is hidden and the label
    // becomes "Show".
    const bool isMinimized = _games->IsSelfActive();
    _games->SetActive(!isMinimized);
    _minimizeLabel->Set(isMinimized ? "Show" : "Minimize");
}
}
