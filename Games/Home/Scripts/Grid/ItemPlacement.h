#pragma once

#include "Application/Scripts/Items/ItemId.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UI/UIHandle.h"
#include "Engine/Core/Ref.h"
#include "Engine/Math/Rect.h"
#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Games/Home/Scripts/Grid/GridConfigs.h"
#include "Games/Home/Scripts/Grid/GridController.h"
#include "Games/Home/Scripts/Grid/GridEngine.h"
#include "Games/Home/Scripts/Grid/GridSections.h"
#include "Games/Home/Scripts/Grid/GridTypes.h"
#include "Games/Home/Scripts/Grid/GridUI.h"
#include "Shared/Scripts/Joystick/IJoystickController.h"
#include "Shared/Scripts/PlayerCharacter/IPlayerCharacterController.h"
#include "Utils/Values/ShortGuid.h"

#include <memory>
#include <optional>
#include <set>
#include <vector>

namespace Corvalenta::Home
{
enum class GridItemDropScreenAreaAction
{
    None = 0,
    Enter = 1,
    Exit = 2,
    Drop = 3
};

struct GridItemDropScreenAreaState
{
    GridItemDropScreenAreaAction LastAction = GridItemDropScreenAreaAction::None;
    Application::ItemId Item;
    Utils::ShortGuid Guid;
};

// A part of the screen that is told when the player drags an item of the plot over it, if that can be stored. Items
// from the bar are not reported.
struct GridItemDropScreenArea
{
    Rect ScreenArea;
    bool HoldsItem = false;
    Event<GridItemDropScreenAreaState> StateChanged{};
};

// Lets the player rearrange the plot: pick up, drag, drop and turn items, and add new ones from the inventory.
class ItemPlacement final : public Service, public IInitializable, private GridUIHandle::ICallbacks
{
public:
    ItemPlacement(GridController& grid, GridSections& sections, Application::ISaveStateController& saveState,
                  Application::IUIController& ui, Shared::IPlayerCharacterController& character,
                  Shared::IJoystickController& joystick)
        : _grid(grid), _sections(sections), _saveState(saveState), _ui(ui), _character(character), _joystick(joystick)
    {
    }

    void Initialize() override;
    ReadOnlyProperty<Application::UIState> ShowUI();

    const ReadOnlyProperty<bool>& IsInBuilderMode() const { return _isInBuilderMode; }
    void SetBuilderMode(bool isOn) { _isInBuilderMode.Set(isOn); }
    // Null while no item is dragged.
    const ReadOnlyProperty<const GridItemConfig*>& CurrentlyDraggedItem() const { return _currentlyDraggedItem; }
    // Whether a finger holds an item that stands on the plot, and not one from the bar.
    bool HoldsItemOfPlot() const { return _currentPickedUpItem.has_value(); }
    // Puts an item into that cell at once and saves this, unless there is no room. Can be called when the saved items
    // are shown.
    void PutWhereFree(const Utils::ShortGuid& guid, GridPosition cell);
    // The lock is not saved.
    void SetItemMovementLocked(const Utils::ShortGuid& guid, bool isLocked);

    // Which part of the plot builder mode shows. On each axis, 0 and 1 stand for the two ends of the plot.
    const ReadOnlyProperty<Vector2>& GridUIScrollPosition() const { return _gridUIScrollPosition; }
    void SetGridUIScrollPosition(Vector2 position) { _forcedScrollPosition.SetAndNotify(position); }
    void SetVisibleGridUIScrollPortion(Vector2 portion) { _visibleScrollRectPortion.Set(portion); }

    // The area is in use until the returned pointer is released.
    std::shared_ptr<GridItemDropScreenArea> AddGridItemDropScreenArea(Rect screenArea);

    // The `...TemporaryGridItem` methods handle an item that the player drags from the bar onto the plot. The item is
    // saved only when it has been placed, which succeeds if it fits.
    void CreateTemporaryGridItem(const GridController::ItemConfigs& configs, Vector2Int screenPosition);
    void MoveTemporaryGridItem(Vector2Int screenPosition);
    void DiscardTemporaryGridItem();
    bool PlaceOrDiscardTemporaryGridItem();

private:
    struct HeldItem
    {
        Utils::ShortGuid Guid;
        const GridItemConfig* Config = nullptr;
        // The lowest cell. An item of the plot returns there if it does not fit where it is dropped.
        GridPosition Origin;
        GridRotation Rotation = GridRotation::North;
    };

    // Where an item would land if it were dropped now.
    struct Landing
    {
        GridPosition Cell;
        bool Fits = false;
    };

    void OnPointerDown(Vector2Int screenPosition) override;
    void OnPointerUp(Vector2Int screenPosition) override;
    void OnDrag(Vector2Int screenPosition) override;
    void OnScrollPositionChanged(Vector2 position) override { _gridUIScrollPosition.Set(position); }
    void OnRotateItemLeft() override { RotateItem(GridRotateDirection::Left); }
    void OnRotateItemRight() override { RotateItem(GridRotateDirection::Right); }
    void OnInteract() override { Interact(_tooltipItem); }

    void PickUp(const Utils::ShortGuid& guid);
    void Drop(Vector2Int screenPosition);
    void RotateItem(GridRotateDirection direction);
    void Interact(const std::optional<Utils::ShortGuid>& guid);
    void TellDropAreas(const HeldItem& item, Vector2Int screenPosition, bool isDropped);
    void EndDrag();
    void ShowLanding(const HeldItem& item, const Landing& landing);
    std::optional<HeldItem> FindSavedItem(const Utils::ShortGuid& guid) const;
    std::optional<Landing> FindLanding(const HeldItem& item) const;
    std::optional<TooltipItem> ToTooltip(const std::optional<Utils::ShortGuid>& guid) const;

    GridController& _grid;
    GridSections& _sections;
    Application::ISaveStateController& _saveState;
    Application::IUIController& _ui;
    Shared::IPlayerCharacterController& _character;
    Shared::IJoystickController& _joystick;

    Ref<GridEngine> _engine;
    std::optional<HeldItem> _currentPickedUpItem; // an item of the plot
    std::optional<HeldItem> _temporaryGridItem;   // an item from the bar
    bool _hasCurrentItemMoved = false;            // if false, letting the item go counts as a tap
    std::set<Utils::ShortGuid> _movementLockedItems;
    std::vector<std::weak_ptr<GridItemDropScreenArea>> _gridItemDropScreenAreas;

    Property<bool> _isInBuilderMode{false};
    Property<std::optional<Utils::ShortGuid>> _tooltipItem;
    Property<bool> _hasPickedUpAnItem{false};
    Property<const GridItemConfig*> _currentlyDraggedItem;
    Property<bool> _isDraggedItemPlaceable{false};
    Property<std::optional<Vector2Int>> _temporaryItemDragScreenPosition;
    Property<Vector2> _gridUIScrollPosition{Vector2(0.5f)};
    Property<Vector2> _visibleScrollRectPortion{Vector2(1)};
    Property<Vector2> _forcedScrollPosition{Vector2(0)};
};
}
