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
// Hears of every interaction with an item, and decides whether the item concerns it.
class IItemInteractionHandler
{
public:
    virtual Task<> HandleItemInteraction(Utils::ShortGuid guid, CancellationToken ct) = 0;

protected:
    ~IItemInteractionHandler() = default;
};

// The same for the player walking into the trigger of an item, and out of it.
class IItemPlayerColliderTriggerHandler
{
public:
    virtual Task<> OnTriggerEnter(Utils::ShortGuid guid, CancellationToken ct) = 0;
    virtual Task<> OnTriggerExit(Utils::ShortGuid guid, CancellationToken ct) { return {}; }

protected:
    ~IItemPlayerColliderTriggerHandler() = default;
};

// The items on the plot: brings them into the scene, takes them out, and tells other features what the player does with
// them.
class GridController final : public Service
{
public:
    struct ItemConfigs
    {
        const GridItemConfig* OnGrid = nullptr;
        // Empty while it loads, and for an item that the catalogue lacks.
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

    // It is saved, and not yet to be seen.
    Event<Utils::ShortGuid> PresetItemAdded;
    // Not for what the player places.
    Event<Utils::ShortGuid, const GridItemConfig*, GridPosition> ItemAddedAndAppeared;
    Event<> ItemDestroyed;

    void Setup();
    // From `Setup` on.
    GridEngine& GetGridEngine() const { return *_loadedGridEngine; }
    const GridSaveState& SavedGrid() const { return GetSavedGrid(_saveState); }

    // What cannot be shown stays in the record.
    Task<> AddItemsFromSaveState(CancellationToken ct);
    // Brings in, one after the other, items that these commands have saved.
    Task<> AddPresetItems(std::vector<AddGridItemCommand> items, CancellationToken ct);
    // Saves and shows it, whether it fits or not.
    Task<> AddItemWithSpawnEffect(Utils::ShortGuid guid, Application::ItemId itemId, GridPosition position,
                                  CancellationToken ct);
    void DestroyGridItem(const Utils::ShortGuid& guid);

    // These two leave the record alone.
    void ShowItem(const Utils::ShortGuid& guid, const ItemConfigs& configs, GridPosition position,
                  GridRotation rotation);
    void RemoveItem(const Utils::ShortGuid& guid);

    // Null for an item that is not on the plot.
    const ItemConfigs* FindConfigs(const Utils::ShortGuid& guid) const;
    template <class T>
    T* GetItemComponent(const Utils::ShortGuid& guid) const
    {
        return _loadedGridEngine ? _loadedGridEngine->GetItemComponent<T>(guid) : nullptr;
    }
    Task<> ActivateCloseupCamera(const Utils::ShortGuid& guid, CancellationToken ct);

    // The item itself reacts first. Handlers are awaited one after the other, in the order in which they came.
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
    // False for an item without a grid configuration.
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
