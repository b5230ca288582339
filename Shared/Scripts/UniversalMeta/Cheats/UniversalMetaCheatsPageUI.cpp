/*
 * Turns the page's dropdown and buttons into events, so that a controller can react without
 * knowing the widgets. In the other direction, `SetGames` and `SetSelectedGame` fill the dropdown
 * and choose its entry. The page keeps no list of its own: the dropdown's options are the only
 * copy.
 */
#include "Shared/Scripts/UniversalMeta/Cheats/UniversalMetaCheatsPageUI.h"

#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Dropdown.h"

#include <algorithm>

namespace Corvalenta::Shared
{
COMPONENT(UniversalMetaCheatsPageUI, CheatsPageUI, _gamesDropDown, _showOverlayButton, _skipGamePromotionCooldownButton)

void UniversalMetaCheatsPageUI::OnCreated()
{
    _gamesDropDown->Changed.Subscribe(this, [this]
                                      { OnGameSelected.Raise(Application::GameId(_gamesDropDown->ChosenOption())); });
    _showOverlayButton->Clicked.Subscribe(this, [this] { ShowOverlayButtonClicked.Raise(); });
    _skipGamePromotionCooldownButton->Clicked.Subscribe(this,
                                                        [this] { SkipGamePromotionCooldownButtonClicked.Raise(); });
}

void UniversalMetaCheatsPageUI::SetGames(std::vector<std::string> gameIds)
{
    _gamesDropDown->SetOptions(std::move(gameIds));
}

void UniversalMetaCheatsPageUI::SetSelectedGame(const Application::GameId& game)
{
    const auto& options = _gamesDropDown->Options();
    if (const auto found = std::ranges::find(options, game.ToString()); found != options.end())
    {
        // The dropdown is set by index, which is the distance from the first option: the third
        // game gives 2.
        _gamesDropDown->Set(static_cast<int>(found - options.begin()));
    }
}
}
