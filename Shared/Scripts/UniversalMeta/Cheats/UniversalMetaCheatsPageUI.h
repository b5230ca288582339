/*
 * Declares the view of the cheats page, which only reports clicks and choices as events and leaves
 * their effect to its subscribers.
 */
#pragma once

#include "Application/Scripts/Cheats/CheatsPageUI.h"
#include "Application/Scripts/GameInitialization/GameId.h"
#include "Engine/Reactive/Event.h"

#include <vector>

namespace Corvalenta
{
class Button;
class Dropdown;
}

namespace Corvalenta::Shared
{
class UniversalMetaCheatsPageUI final : public Application::CheatsPageUI
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    Event<Application::GameId> OnGameSelected; // nobody listens to this at present
    Event<> ShowOverlayButtonClicked;
    Event<> SkipGamePromotionCooldownButtonClicked;

    // Must be called before `SetSelectedGame`, which looks for the game among these options.
    void SetGames(std::vector<std::string> gameIds);
    // Does nothing if `game` is not in the list.
    void SetSelectedGame(const Application::GameId& game);

private:
    Ref<Dropdown> _gamesDropDown;
    Ref<Button> _showOverlayButton;
    Ref<Button> _skipGamePromotionCooldownButton;
};
}
