#pragma once

#include "Application/Scripts/Items/IItemConfig.h"
#include "Application/Scripts/Items/IItemsController.h"
#include "Application/Scripts/Items/ItemId.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Engine/Content/Asset.h"
#include "Engine/Core/Ref.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/Home/Scripts/Grid/GridConfigs.h"
#include "Games/Home/Scripts/Grid/GridEngine.h"
#include "Games/Home/Scripts/Grid/GridTypes.h"
#include "Games/Home/Scripts/SaveState/GridCommands.h"
#include "Games/Home/Scripts/SaveState/HomeSaveState.h"
#include "Shared/Scripts/Camera/ICameraController.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"
#include "Utils/Values/ShortGuid.h"

#include <map>
#include <vector>

namespace Corvalenta::Home
{
// Every handler is called for each interaction with any item, and must check whether the item concerns it.
class IItemInteractionHandler
{
public:
    virtual Task<> HandleItemInteraction(Utils::ShortGuid guid, CancellationToken ct) = 0;

protected:
    ~IItemInteractionHandler() = default;
};

// Every handler is called when the player walks into the trigger of any item, and out of it. `OnTriggerExit` is also
// called for each item with a trigger that is added to the scene.
class IItemPlayerColliderTriggerHandler
{
public:
    virtual Task<> OnTriggerEnter(Utils::ShortGuid guid, CancellationToken ct) = 0;
    virtual Task<> OnTriggerExit(Utils::ShortGuid guid, CancellationToken ct) { return {}; }

protected:
    ~IItemPlayerColliderTriggerHandler() = default;
};

// The items on the plot. Adds them to the scene and removes them, and tells other classes what the player does with
// them.
class GridController final : public Service
{
public:
    struct ItemConfigs
    {
        const GridItemConfig* OnGrid = nullptr;
        // Empty while the configuration is loading, and for an item that the catalogue does not have.
        Asset<Application::IItemConfig> InCatalog{};
    };

    GridController(GridItemConfigLoader& configLoader, Application::ISaveStateController& saveState,
                   Shared::ICameraController& cameras, Shared::ISceneEnginesController& sceneEngines,
                   Application::IItemsController& catalog)
        : _configLoader(configLoader),
          _saveState(saveState),
          _cameras(cameras),
          _sceneEngines(sceneEngines),
          _catalog(catalog)
    {
    }

    // Raised when the item has been saved, but is not visible yet.
    Event<Utils::ShortGuid> PresetItemAdded;
    // Raised when an item has become visible: a preset item, or a saved one at the start of a visit. Not raised when
    // the player places an item by hand.
    Event<Utils::ShortGuid, const GridItemConfig*, GridPosition> ItemAddedAndAppeared;
    Event<> ItemDestroyed;

    void Setup();
    // Can be called after `Setup`.
    GridEngine& GetGridEngine() const { return *_loadedGridEngine; }
    const GridSaveState& SavedGrid() const { return GetSavedGrid(_saveState); }

    // An item that cannot be shown stays in the saved record.
    Task<> AddItemsFromSaveState(CancellationToken ct);
    // Shows the items of these commands, one after the other. The commands must have been saved already.
    Task<> AddPresetItems(std::vector<AddGridItemCommand> items, CancellationToken ct);
    // Saves and shows the item, even if other items stand there. Nothing in the game calls this.
    Task<> AddItemWithSpawnEffect(Utils::ShortGuid guid, Application::ItemId itemId, GridPosition position,
                                  CancellationToken ct);
    void DestroyGridItem(const Utils::ShortGuid& guid);

    // `ShowItem` and `RemoveItem` change only the scene, not the saved record.
    void ShowItem(const Utils::ShortGuid& guid, const ItemConfigs& configs, GridPosition position,
                  GridRotation rotation);
    void RemoveItem(const Utils::ShortGuid& guid);

    // Null if the item has no place on the plot. An item whose catalogue entry is loading or missing has one, but
    // cannot be seen.
    const ItemConfigs* FindConfigs(const Utils::ShortGuid& guid) const;
    template <class T>
    T* GetItemComponent(const Utils::ShortGuid& guid) const
    {
        return _loadedGridEngine ? _loadedGridEngine->GetItemComponent<T>(guid) : nullptr;
    }
    Task<> ActivateCloseupCamera(const Utils::ShortGuid& guid, CancellationToken ct);

    // First the item itself reacts, then each handler in the order of registration. Each one waits for the one before.
    Task<> InteractWithItem(Utils::ShortGuid guid, CancellationToken ct);
    void RegisterItemInteractionHandler(IItemInteractionHandler& handler)
    {
        _itemInteractionHandlers.push_back(&handler);
    }
    void RegisterItemPlayerColliderTriggerHandler(IItemPlayerColliderTriggerHandler& handler)
    {
        _itemPlayerColliderTriggerHandlers.push_back(&handler);
    }

private:
    // False if the item has no grid configuration.
    Task<bool> AddItem(AddGridItemCommand item, CancellationToken ct);
    Task<> CallTriggerHandlers(Utils::ShortGuid guid, bool isInside, CancellationToken ct);

    GridItemConfigLoader& _configLoader;
    Application::ISaveStateController& _saveState;
    Shared::ICameraController& _cameras;
    Shared::ISceneEnginesController& _sceneEngines;
    Application::IItemsController& _catalog;

    Ref<GridEngine> _loadedGridEngine;
    std::map<Utils::ShortGuid, ItemConfigs> _cachedConfigs;
    std::vector<IItemInteractionHandler*> _itemInteractionHandlers;
    std::vector<IItemPlayerColliderTriggerHandler*> _itemPlayerColliderTriggerHandlers;
};
}
