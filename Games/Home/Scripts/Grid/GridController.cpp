/*
 * Keeps the items of the plot in step between the scene engine, the cached configurations and the
 * saved record. Additions run through `AddItem`, which loads the grid configuration and the
 * catalogue entry before `ShowItem` touches the scene. `Setup` has to come first, because it finds
 * the engine that adding and removing use. Interactions and trigger events are passed on to the
 * registered handlers, one after another.
 */
#include "Games/Home/Scripts/Grid/GridController.h"

#include "Engine/Core/Log.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Tasks/Waits.h"
#include "Games/Home/Scripts/Grid/GridItemHolder.h"
#include "Games/Home/Scripts/Items/ItemComponents.h"
#include "Shared/Scripts/Chests/PedestalChestBehaviour.h"

#include <utility>

namespace Corvalenta::Home
{
void GridController::Setup()
{
    _loadedGridEngine = _sceneEngines.RequireEngineAtSceneRoot<GridEngine>();
    _loadedGridEngine->Setup(_cameras);
    // The handlers run detached from the event, so those for leaving an item can start while those
    // for entering it are still waiting.
    _loadedGridEngine->PlayerTriggerChanged.Subscribe(
        this, [this](const Utils::ShortGuid& guid, bool isInside)
        { CallTriggerHandlers(guid, isInside, DestructionToken()).Forget(); });
}

Task<> GridController::AddItemsFromSaveState(CancellationToken ct)
{
    std::vector<Task<bool>> additions;
    for (const GridItemSaveState& item : *SavedGrid().GridItems)
    {
        // `FindItem` yields one record per guid, so of two records with the same guid at most one
        // passes. `GridEngine::AddItem` would throw on the second.
        if (SavedGrid().FindItem(item.GetGuid()) == &item)
        {
            additions.push_back(
                AddItem({item.GetGuid(), Application::ItemId{item.ItemId}, item.Cell(), item.Rotation()}, ct));
        }
        else
        {
            LogWarning("The saved item '{}' is left out: its guid '{}' is invalid, or that of another one.",
                       item.ItemId, item.Guid);
        }
    }
    co_await WhenAll(std::move(additions));
}

Task<> GridController::AddPresetItems(std::vector<AddGridItemCommand> items, CancellationToken ct)
{
    for (const AddGridItemCommand& item : items)
    {
        PresetItemAdded.Raise(item.Guid);
        if (co_await AddItem(item, ct))
        {
            // `AddItem` also returns true for an item that the catalogue lacks, and such an item
            // has no holder to animate.
            if (GridItemHolder* const holder = _loadedGridEngine->FindHolder(item.Guid))
            {
                holder->AnimatePresetItemAppear();
            }
            co_await Delay(0.1);
        }
    }
}

Task<> GridController::AddItemWithSpawnEffect(Utils::ShortGuid guid, Application::ItemId itemId, GridPosition position,
                                              CancellationToken ct)
{
    // Checked before saving, so that an item without a grid configuration does not enter the
    // record.
    if (!co_await _configLoader.LoadGridItemConfig(itemId, ct))
    {
        co_return;
    }
    const AddGridItemCommand item{guid, itemId, position};
    _saveState.ModifyState(item);
    co_await AddItem(item, ct);
    if (auto* const effect = GetItemComponent<Shared::ChestSpawnEffectBehavior>(guid))
    {
        co_await effect->PlaySpawnEffect(ct);
    }
}

Task<bool> GridController::AddItem(AddGridItemCommand item, CancellationToken ct)
{
    const GridItemConfig* const config = co_await _configLoader.LoadGridItemConfig(item.Item, ct);
    if (!config)
    {
        co_return false;
    }
    // Stored before the second wait, so that `FindConfigs` already reports the item while its
    // catalogue entry loads.
    _cachedConfigs[item.Guid] = {config};
    const Asset<Application::IItemConfig> inCatalog = co_await _catalog.GetItemConfigById(item.Item, ct);
    if (!inCatalog)
    {
        LogWarning("Unable to get item config for id {0}", item.Item.ToString());
    }
    else
    {
        ShowItem(item.Guid, {config, inCatalog}, item.Position, item.Rotation);
        ItemAddedAndAppeared.Raise(item.Guid, config, item.Position);
    }
    co_return true;
}

void GridController::ShowItem(const Utils::ShortGuid& guid, const ItemConfigs& configs, GridPosition position,
                              GridRotation rotation)
{
    _cachedConfigs[guid] = configs;
    // `OnGrid` must be set, since it is dereferenced here.
    _loadedGridEngine->AddItem(guid, *configs.OnGrid, position, rotation);
}

void GridController::RemoveItem(const Utils::ShortGuid& guid)
{
    _loadedGridEngine->RemoveItem(guid);
    _cachedConfigs.erase(guid);
}

void GridController::DestroyGridItem(const Utils::ShortGuid& guid)
{
    // The effect is a component of the item in the scene, so it has to be started before
    // `RemoveItem` takes the holder away.
    if (auto* const effect = GetItemComponent<ChestRemoveEffectBehavior>(guid))
    {
        effect->PlayRemoveEffect();
    }
    RemoveItem(guid);
    _saveState.ModifyState(RemoveGridItemCommand{guid});
    ItemDestroyed.Raise();
}

const GridController::ItemConfigs* GridController::FindConfigs(const Utils::ShortGuid& guid) const
{
    const auto configs = _cachedConfigs.find(guid);
    // The pointer leads into the map. It stays valid while other items come and go, until this one
    // is removed.
    return configs != _cachedConfigs.end() ? &configs->second : nullptr;
}

Task<> GridController::ActivateCloseupCamera(const Utils::ShortGuid& guid, CancellationToken ct)
{
    return _loadedGridEngine->ActivateCloseUpCamera(guid, std::move(ct));
}

Task<> GridController::InteractWithItem(Utils::ShortGuid guid, CancellationToken ct)
{
    if (auto* const item = GetItemComponent<IInteractableItem>(guid))
    {
        item->Interact();
    }
    for (IItemInteractionHandler* handler : _itemInteractionHandlers)
    {
        co_await handler->HandleItemInteraction(guid, ct);
    }
}

Task<> GridController::CallTriggerHandlers(Utils::ShortGuid guid, bool isInside, CancellationToken ct)
{
    for (IItemPlayerColliderTriggerHandler* handler : _itemPlayerColliderTriggerHandlers)
    {
        co_await (isInside ? handler->OnTriggerEnter(guid, ct) : handler->OnTriggerExit(guid, ct));
    }
}
}
