/*
 * Opens the list of other games when the player walks into the portal item, and holds that item in
 * place early in the game. A trigger on the grid leads to `ShowPortalItemsUI`, which flies the
 * camera up, shows the list and waits until it closes; the buttons of the list come back through
 * the callbacks. `_isUp` joins the two ways back, the close button and the cleanup, so that the
 * camera flies down only once per visit.
 */
#include "Games/Home/Scripts/Portal/PortalItemsController.h"

#include "Application/Scripts/AnalyticsSDK/RemoteConfigKeys.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/FirstTimeUserExperienceCommands.h"
#include "Application/Scripts/SaveState/FirstTimeUserExperienceSaveState.h"
#include "Games/Home/Scripts/Grid/GridTypes.h"
#include "Games/Home/Scripts/Items/ItemComponents.h"
#include "Games/Home/Scripts/SaveState/HomeSaveState.h"
#include "Utils/Scope.h"

#include <algorithm>
#include <memory>
#include <utility>

namespace Corvalenta::Home
{
namespace
{
// As long as exactly two sections have been unlocked, each visit puts the portal back here, if there is room.
constexpr GridPosition FirstTimeCell{-5, 0, 29};
}

void PortalItemsController::Initialize()
{
    _grid.RegisterItemPlayerColliderTriggerHandler(*this);
    _grid.PresetItemAdded.Subscribe(this, &PortalItemsController::OnPresetItemAdded);
}

std::optional<Utils::ShortGuid> PortalItemsController::Portal() const
{
    const std::vector<Utils::ShortGuid> portals = _grid.SavedGrid().GuidsOf(PortalItemId);
    return portals.empty() ? std::nullopt : std::optional{portals.front()};
}

void PortalItemsController::OnPresetItemAdded(const Utils::ShortGuid& guid)
{
    // Below three sections the portal must stay where it is. If several portals are saved, only
    // the one that `Portal` picks is locked here.
    if (_grid.SavedGrid().GetPlatformsBuiltCount() < 3 && Portal() == guid)
    {
        _placement.SetItemMovementLocked(guid, true);
    }
}

void PortalItemsController::TrySetupPortalForFTUE()
{
    if (const auto portal = Portal(); portal && _grid.SavedGrid().GetPlatformsBuiltCount() == 2)
    {
        _placement.PutWhereFree(*portal, FirstTimeCell);
        _placement.SetItemMovementLocked(*portal, true);
    }
}

void PortalItemsController::ActivatePortalWaypoint(const Stream<bool>& portalWaypointVisible)
{
    if (auto* const item = _grid.GetItemComponent<WaypointableItemBehaviour>(Portal().value_or(Utils::ShortGuid{})))
    {
        item->SetTargetActive(true);
        item->Target().Setup(portalWaypointVisible);
        _waypointGuide.AddWaypoint(item->Target());
    }
}

Task<> PortalItemsController::OnTriggerEnter(Utils::ShortGuid guid, CancellationToken ct)
{
    // An item that is dragged onto the character, or that touches it while the joystick is idle,
    // must not open the list.
    const bool hasWalkedIn = !_placement.CurrentlyDraggedItem().Get() && _joystick.IsPressed();
    return hasWalkedIn && _grid.SavedGrid().IsItemA(guid, PortalItemId) ? ShowPortalItemsUI(std::move(ct)) : Task<>{};
}

Task<> PortalItemsController::ShowPortalItemsUI(CancellationToken ct)
{
    if (_transitions.IsMapOpen())
    {
        co_return;
    }
    const auto& firstTime = _saveState.GetCurrentState().FirstTimeUserExperienceSaveState;
    if (_grid.SavedGrid().GetPlatformsBuiltCount() > 2 && firstTime.Exists() && !firstTime->SecondPortalEntranceDone)
    {
        _saveState.ModifyState(Application::SecondPortalEntranceCommand{});
    }

    _isUp = true;
    // Created before the first wait, so that it also runs if the transition or the list fails or
    // is cancelled. Once an exit from Home has been requested, the camera stays up.
    const Utils::Scope list{[this, ct]
                            {
                                _highlights.RemoveHighlight();
                                // If the list could not be loaded, nobody has pressed its close button, so the camera
                                // must fly back here.
                                if (!ct.IsCancelled() && !_home.IsExitRequested())
                                {
                                    FlyBack();
                                }
                            }};
    co_await _transitions.PlayMapOpenTransition(ct);
    // The base is private, so the conversion must happen here: `std::make_shared` would have no
    // access to it.
    ICallbacks& callbacks = *this;
    co_await _ui.ShowUI(std::make_shared<PortalItemUIHandle>(ListGames(), FindForcedGame(), _gameInfos, callbacks), ct);
}

void PortalItemsController::FlyBack()
{
    // The close button gets here first and clears the flag. When the list has then closed, the
    // cleanup in `ShowPortalItemsUI` finds it false and starts no second flight.
    if (std::exchange(_isUp, false))
    {
        _transitions.PlayExitMapTransition(DestructionToken()).Forget();
    }
}

void PortalItemsController::OnRequestHighlight(std::vector<Ref<UIElement>> areas)
{
    // The highlight is not bound to the token of the visit, so the cleanup in `ShowPortalItemsUI`
    // has to remove it.
    _highlights.Highlight(DestructionToken(), std::move(areas)).Forget();
}

std::vector<PortalUIGameData> PortalItemsController::ListGames() const
{
    std::vector<PortalUIGameData> games;
    for (const Application::GameUnlockRequirement& requirement : _gameUnlocking.GetUnlocks())
    {
        games.push_back({requirement.Game, requirement.Unlocked, IsNewGameInPortal(requirement.Game)});
    }
    for (const Application::GameId& gameId : _gameUnlocking.GetUnlockedGames())
    {
        // Unlocked games without a requirement go to the end. If two games have requirements and a
        // third is unlocked without one, the list has three entries.
        if (std::ranges::count(games, gameId, &PortalUIGameData::Game) == 0)
        {
            games.push_back({.Game = gameId, .IsAvailable = true, .IsNew = IsNewGameInPortal(gameId)});
        }
    }
    return games;
}

std::optional<Application::GameId> PortalItemsController::FindForcedGame() const
{
    const std::vector<Application::GameId> unlocked = _gameUnlocking.GetUnlockedGames();
    // The second game is forced only until it has been visited. A missing remote value counts as
    // false.
    const bool isForced =
        unlocked.size() == 2 &&
        _remoteConfig.GetBooleanValue(Application::RemoteConfigKeys::ForceSecondGame).value_or(false) &&
        IsNewGameInPortal(unlocked.back());
    return isForced ? std::optional{unlocked.back()} : std::nullopt;
}

bool PortalItemsController::IsNewGameInPortal(const Application::GameId& gameId) const
{
    return std::ranges::count(_saveState.GetCurrentState().GetVisitedGames(), gameId) == 0;
}
}
