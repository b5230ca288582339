/*
 * Counts the hidden chests on the saved grid and leads one through its opening: close-up, rewards,
 * new count, listeners, then back to the character's camera.
 */
#include "Games/Home/Scripts/Chests/ChestItemsController.h"

#include "Application/Scripts/Chest/RewardChest.h"
#include "Application/Scripts/UIBlocker/IUIBlock.h"
#include "Games/Home/Scripts/SaveState/HomeSaveState.h"
#include "Utils/Scope.h"

namespace Corvalenta::Home
{
void ChestItemsController::Initialize()
{
    _grid.RegisterItemInteractionHandler(*this);
    _grid.RegisterItemPlayerColliderTriggerHandler(*this);
    _grid.PresetItemAdded.Subscribe(this, [this] { UpdateChestCount(); });
    UpdateChestCount();
}

void ChestItemsController::UpdateChestCount()
{
    _chestCount.Set(static_cast<int>(_grid.SavedGrid().GuidsOf(HiddenChestItemId).size()));
}

Task<> ChestItemsController::HandleItemInteraction(Utils::ShortGuid guid, CancellationToken ct)
{
    // The insert fails for a chest that is already being opened, so a second interaction during
    // the opening ends here.
    if (!_grid.SavedGrid().IsItemA(guid, HiddenChestItemId) || !_beingOpened.insert(guid).second)
    {
        co_return;
    }
    // Also runs after an exception, so that the chest can be tried again.
    const Utils::Scope opening{[this, guid] { _beingOpened.erase(guid); }};
    const auto block = _uiBlocker.AddUIBlock(Application::UIBlockType::Blocked);

    co_await _grid.ActivateCloseupCamera(guid, ct);
    const Application::RewardChest chest = _chests.OpenHiddenChest();
    co_await _chestRewards.OpenHiddenChest(chest.Id, ct, {[this, guid] { _grid.DestroyGridItem(guid); }});
    UpdateChestCount();
    // Goes over a copy, because a listener may register or unregister others while it is being
    // told.
    for (IChestOpenedCallbackListener* listener : std::vector{_openChestListeners})
    {
        co_await listener->ChestOpened(ct);
    }
    _character.ActivateCharacterCamera();
}
}
