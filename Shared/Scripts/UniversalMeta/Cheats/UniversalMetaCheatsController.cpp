/*
 * Connects the cheats page to the save state, and manages a floating window that can be open in
 * addition to the page. A click on the overlay button saves a preference and opens the window, and
 * `Initialize` reads that preference to bring the window back in the next game. `OpenWindow` loads
 * the window in the background and fills it with the same game ids as the page.
 */
#include "Shared/Scripts/UniversalMeta/Cheats/UniversalMetaCheatsController.h"

#include "Application/Scripts/GameSelection/GameSelectionSaveState.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Content/Loading.h"
#include "Engine/Files/Preferences.h"
#include "Shared/Scripts/UniversalMeta/Cheats/CheatFloatingButtonWindow.h"

namespace Corvalenta::Shared
{
using namespace Application;

namespace
{
constexpr const char* OverlayButtonEnabledKey = "Corvalenta.Shared.UniversalMetaCheatsController.OverlayButtonEnabled";

// A fixed list, in which some games are missing.
std::vector<std::string> AllGameIds()
{
    return {"dodorevovuv", "raraduvavad",  "zazerorivuv", "ziruvaridi", "rirurazadav",
            "riviruzozu",  "rovivovoduze", "dedozivozir", "growtheater"};
}

struct SkipGamePromotionCooldownCommand
{
    void Execute(ApplicationSaveState& state) const
    {
        // Without a saved section there is nothing to reset, so the state is left as it is.
        if (state.GameSelectionSaveState.Exists())
        {
            GameSelectionSaveState& selection = state.GameSelectionSaveState.Edit();
            selection.LastCrossPromotedGames = {};
            selection.LastGameCrossPromotionTime.reset();
        }
    }
};
}

void UniversalMetaCheatsController::Initialize()
{
    CheatsPageController::Initialize();
    if (_preferences.GetInt(OverlayButtonEnabledKey) == 1)
    {
        // `_hasWindow` is still false here, so this saves 1 again and opens the window.
        ToggleFloatingButton();
    }
}

void UniversalMetaCheatsController::Dispose()
{
    CheatsPageController::Dispose();
    if (_window)
    {
        // The window was handed to the persistent scene, so it has to be destroyed explicitly.
        Destroy(*_window);
    }
}

void UniversalMetaCheatsController::Setup(UniversalMetaCheatsPageUI& page)
{
    // The options must be set first, because `SetSelectedGame` searches them.
    page.SetGames(AllGameIds());
    if (const auto game = _saveState.GetCurrentState().GetCurrentGame())
    {
        page.SetSelectedGame(*game);
    }
    page.ShowOverlayButtonClicked.Subscribe(this, &UniversalMetaCheatsController::ToggleFloatingButton);
    page.SkipGamePromotionCooldownButtonClicked.Subscribe(
        this, [this] { _saveState.ModifyState(SkipGamePromotionCooldownCommand{}); });
}

// Switching off does not close an open window: it stays until the game ends, and is not opened in the next game.
void UniversalMetaCheatsController::ToggleFloatingButton()
{
    // The first call finds `_hasWindow` false, saves 1 and opens the window. A later call finds it
    // true, saves 0 and opens nothing.
    _preferences.SetInt(OverlayButtonEnabledKey, _hasWindow ? 0 : 1);
    // The flag is set before loading starts, so a second click in the meantime cannot open another
    // window.
    if (!std::exchange(_hasWindow, true))
    {
        OpenWindow().Forget();
    }
}

Task<> UniversalMetaCheatsController::OpenWindow()
{
    auto& window = co_await InstantiateAsync<CheatFloatingButtonWindow>("Shared/CheatFloatingButtonWindow");
    _window = window.GetNode();
    Scene::Persistent().Adopt(*_window);
    window.Setup(AllGameIds());
}
}
