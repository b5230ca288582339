/*
 * Guides the player with arrows to the next section to buy and to the portal. `Setup` combines
 * streams about sections, chests, builder mode and UI blocks into one visibility per arrow, and
 * from then on the arrows follow these streams. The number of sections is pushed in by hand:
 * `Setup` sets it first, and `StartOfSectionUnlock` reads it again from the saved grid. The scene
 * must be loaded before, because the purchase arrows' targets come from it.
 */
#include "Games/Home/Scripts/Startup/WaypointFlowController.h"

#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/UIBlocker/IUIBlock.h"
#include "Engine/Reactive/Streams.h"
#include "Games/Home/Scripts/Grid/GridTypes.h"
#include "Games/Home/Scripts/SaveState/HomeSaveState.h"
#include "Utils/Values/ShortGuid.h"

namespace Corvalenta::Home
{
namespace
{
constexpr int CoinsForThirdArrow = 150; // the price of the third section
}

COMPONENT(WaypointEngine, Component, FirstPurchaseWaypoint, SecondPurchaseWaypoint, ThirdPurchaseWaypoint)

void WaypointFlowController::Setup()
{
    // Set before the streams are combined, so that the arrows of a returning player start from the
    // saved count and do not wait for the next unlock.
    _unlockedSectionReactive.Set(_grid.SavedGrid().GetPlatformsBuiltCount());
    const Stream<bool> isFree = AndLatest(NotLatest(_placement.IsInBuilderMode()),
                                          Map(_uiBlocker.CurrentBlockType(), [](Application::UIBlockType type)
                                              { return type == Application::UIBlockType::None; }));
    // While the player is paying for a section, the arrows to purchases are hidden.
    const Stream<bool> mayBuy = AndLatest(
        isFree, Map(_purchase.CurrentDepositingSection(), [](const GridSectionConfig* section) { return !section; }));
    const Stream<bool> hasNoChests = Map(_hiddenChests.ChestCount(), [](int count) { return count == 0; });
    // The player's money is checked only when the number of sections changes.
    const Stream<bool> canPayThird = AndLatest(
        mayBuy, Map(_unlockedSectionReactive, [this](int count)
                    { return count == 2 && _saveState.GetCurrentState().SoftCurrency >= CoinsForThirdArrow; }));

    const auto& engine = _sceneEngines.RequireEngineAtSceneRoot<WaypointEngine>();
    AddArrow(*engine.FirstPurchaseWaypoint, AndLatest(HasSections(0), hasNoChests, mayBuy));
    AddArrow(*engine.SecondPurchaseWaypoint,
             AndLatest(HasSections(1), hasNoChests, mayBuy, NotLatest(_chestSlots.IsSpawningChests())));
    AddArrow(*engine.ThirdPurchaseWaypoint, canPayThird);
    _purchase.RegisterSectionUnlockListener(*this);
    AddPortalArrow(AndLatest(HasSections(3), hasNoChests, NotLatest(canPayThird),
                             NotLatest(_chestSlots.AreWaypointsEnabled()), isFree));
}

void WaypointFlowController::StartOfSectionUnlock(const GridSectionConfig& section)
{
    _unlockedSectionReactive.Set(_grid.SavedGrid().GetPlatformsBuiltCount());
}

Stream<bool> WaypointFlowController::HasSections(int count) const
{
    // The count must match exactly: with one section unlocked, the first arrow is gone and the
    // second may show.
    return Map(_unlockedSectionReactive, [count](int unlocked) { return unlocked == count; });
}

void WaypointFlowController::AddArrow(Shared::WaypointGuideTarget& target, const Stream<bool>& isShown)
{
    target.Setup(isShown);
    _waypointGuide.AddWaypoint(target);
}

void WaypointFlowController::AddPortalArrow(const Stream<bool>& isShown)
{
    if (_portal.Portal())
    {
        _portal.ActivatePortalWaypoint(isShown);
        return;
    }
    // Without a saved portal, the arrow has to wait until one is added. The listener outlives this
    // call, so it keeps its own copy of the stream.
    _grid.ItemAddedAndAppeared.Subscribe(
        this,
        [this, isShown](const Utils::ShortGuid&, const GridItemConfig* config, GridPosition)
        {
            if (config->Id().DoesValueEqual(PortalItemId))
            {
                _portal.ActivatePortalWaypoint(isShown);
            }
        });
}
}
