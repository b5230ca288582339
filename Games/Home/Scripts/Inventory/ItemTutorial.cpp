/*
 * Walks the player through opening the inventory bar, dragging an item out and closing the bar
 * again. TryShowTutorial decides whether to run and then calls Teach, which repeats LeadToBar and
 * HintAtDragging until an item is placed. Progress is read from builder mode and from the total of
 * the inventory. The hint is a screen of its own, whose Idle lasts for as long as
 * _isShowingDragTutorial is true.
 */
#include "Games/Home/Scripts/Inventory/ItemTutorial.h"

#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/FirstTimeUserExperienceCommands.h"
#include "Application/Scripts/SaveState/FirstTimeUserExperienceSaveState.h"
#include "Application/Scripts/UI/UIHandle.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Application/Scripts/UIBlocker/IUIBlock.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"
#include "Utils/Scene/ScopedValue.h"
#include "Utils/Scope.h"

#include <memory>
#include <string_view>
#include <utility>
#include <vector>

namespace Corvalenta::Home
{
namespace
{
// The hint of the tutorial. It reports that it blocks lower screens, which lifts the tutorial's own block, but it lets
// all touches through.
class ItemInventoryDragTutorialUIHandle final : public Application::UIHandle
{
public:
    explicit ItemInventoryDragTutorialUIHandle(ReadOnlyProperty<bool> isShowing)
        : IsShowingDragTutorial(std::move(isShowing))
    {
    }
    std::string_view AddressableKey() const override { return "Home/ItemInventoryDragTutorialUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    const ReadOnlyProperty<bool> IsShowingDragTutorial;
};

class ItemInventoryDragTutorialUIRoot final : public Application::UIRoot<ItemInventoryDragTutorialUIHandle>
{
private:
    Task<> Idle(CancellationToken ct) override
    {
        co_await WaitUntil([this] { return !Handle().IsShowingDragTutorial; });
    }
    bool HandleAndroidBackButton() override { return false; }
};

REGISTER(ItemInventoryDragTutorialUIRoot)
}

Task<> ItemTutorial::TryShowTutorial(CancellationToken ct)
{
    if (_isRunning)
    {
        // Must not block input, because the block would cover the highlights of the running tutorial.
        co_await WaitUntil([this] { return !_isRunning; });
        co_return;
    }
    // Nothing else sets _isRunning back, and other callers wait for that, so the scope must last
    // until the end of the method.
    const Utils::Scope running = Utils::ScopedValue(_isRunning, true);
    const auto block = _uiBlocker.AddUIBlock(Application::UIBlockType::Blocked);
    if (!_saveState.GetCurrentState().FirstTimeUserExperienceSaveState->HasSeenItemTutorial &&
        co_await HasItemThatFits(ct))
    {
        co_await Teach(ct);
        // Reached only when Teach has finished, so a tutorial broken off earlier is not marked as
        // seen.
        _saveState.ModifyState(Application::MarkItemTutorialSeenCommand{});
    }
}

Task<> ItemTutorial::Teach(CancellationToken ct)
{
    constexpr bool open = true, close = false;
    _analytics.ItemTutorialStarted();
    co_await WaitUntil([this] { return _bar.IsInventoryButtonVisible(); });
    co_await NextFrame();

    _analytics.ItemTutorialWaitingForFirstHighlightClick();
    co_await LeadToBar(open, ct);
    _analytics.ItemTutorialWaitingForMovingOfItem();
    // False means that the bar was closed with nothing placed, so the player is led back to it and
    // gets the hint again.
    while (!co_await HintAtDragging(ct))
    {
        co_await LeadToBar(open, ct);
    }
    _analytics.ItemTutorialWaitingForSecondHighlight();
    co_await LeadToBar(close, ct);
}

Task<> ItemTutorial::LeadToBar(bool opens, CancellationToken ct)
{
    // Returns at once if the bar is already as wanted, for example when the player has closed it
    // himself after placing the item.
    if (_placement.IsInBuilderMode() != opens)
    {
        _highlights.HighlightFromIds(ct, {opens ? "Open Inventory" : "Close Inventory"}).Forget();
        co_await WaitUntil([&] { return _placement.IsInBuilderMode() == opens; });
        _highlights.RemoveHighlight();
    }
}

Task<bool> ItemTutorial::HintAtDragging(CancellationToken ct)
{
    // Must be true before the screen is shown, or its Idle would end at once.
    const Utils::Scope hint = Utils::ScopedValue(_isShowingDragTutorial, true);
    _ui.ShowUI(std::make_shared<ItemInventoryDragTutorialUIHandle>(_isShowingDragTutorial), ct).Forget();
    // Counts the inventory, which loses an item only after a successful drop. From a total of 5, a
    // drag leaves 5 and placing the item gives 4.
    const auto hasPlacedItem = [this, itemCountBefore = TotalItemAmount()]
    { return TotalItemAmount() < itemCountBefore; };
    co_await WaitUntil([&] { return hasPlacedItem() || !_placement.IsInBuilderMode(); });
    co_return hasPlacedItem();
}

Task<bool> ItemTutorial::HasItemThatFits(CancellationToken ct)
{
    const auto& held = _inventory.InventoryItems();
    // Loops over a copy, because the inventory can change while a config loads, which could
    // invalidate its iterators.
    for (const auto& [id, amount] : std::vector(held.begin(), held.end()))
    {
        const GridItemConfig* const config = co_await _configLoader.LoadGridItemConfig(id, ct);
        if (config && amount > 0 && co_await _catalog.GetItemConfigById(id, ct) &&
            _sections.DoesItemFitAnywhere(*config))
        {
            co_return true;
        }
    }
    co_return false;
}

std::int64_t ItemTutorial::TotalItemAmount() const
{
    // Uses 64 bits so that a sum of many int amounts does not overflow.
    std::int64_t total = 0;
    for (const auto& item : _inventory.InventoryItems())
    {
        total += item.second;
    }
    return total;
}
}
