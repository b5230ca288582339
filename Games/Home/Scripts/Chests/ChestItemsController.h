/*
 * Ties items on the grid to the rewards of hidden chests. Walking into an item asks the grid to
 * interact with it, and HandleItemInteraction opens the chest if the item is one. Other classes
 * can watch the count of chests or register as listeners. Initialize connects the class to the
 * grid, and until then it hears of nothing.
 */
#pragma once

#include "Application/Scripts/Chest/IChestController.h"
#include "Application/Scripts/ChestRewards/IChestRewardsController.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/Home/Scripts/Grid/GridController.h"
#include "Shared/Scripts/PlayerCharacter/IPlayerCharacterController.h"
#include "Utils/Values/ShortGuid.h"

#include <set>
#include <utility>
#include <vector>

namespace Corvalenta::Home
{
// Opens the blue chests that are hidden on the plot.
class ChestItemsController final : public Service,
                                   public IInitializable,
                                   private IItemInteractionHandler,
                                   private IItemPlayerColliderTriggerHandler
{
public:
    // Told when a hidden chest has been opened. No class listens yet.
    class IChestOpenedCallbackListener
    {
    public:
        // Awaited before the next listener is told and before the view returns to the character,
        // so a long task here keeps the input blocked.
        virtual Task<> ChestOpened(CancellationToken ct) = 0;

    protected:
        // Protected, so that a listener cannot be deleted through this interface. The controller
        // does not own its listeners.
        ~IChestOpenedCallbackListener() = default;
    };

    ChestItemsController(GridController& grid, Application::IUIBlockerController& uiBlocker,
                         Shared::IPlayerCharacterController& character, Application::IChestController& chests,
                         Application::IChestRewardsController& chestRewards)
        : _grid(grid), _uiBlocker(uiBlocker), _character(character), _chests(chests), _chestRewards(chestRewards)
    {
    }

    void Initialize() override;

    const ReadOnlyProperty<int>& ChestCount() const { return _chestCount; }
    // Keeps the address, so a listener must unregister before it is destroyed. One that registers
    // twice is told twice, and a single UnregisterListener removes both entries.
    void RegisterListener(IChestOpenedCallbackListener& listener) { _openChestListeners.push_back(&listener); }
    void UnregisterListener(IChestOpenedCallbackListener& listener) { std::erase(_openChestListeners, &listener); }

private:
    Task<> HandleItemInteraction(Utils::ShortGuid guid, CancellationToken ct) override;
    // Interacts with any item into whose trigger the player walks, not only with chests.
    Task<> OnTriggerEnter(Utils::ShortGuid guid, CancellationToken ct) override
    {
        return _grid.InteractWithItem(guid, std::move(ct));
    }
    void UpdateChestCount();

    GridController& _grid;
    Application::IUIBlockerController& _uiBlocker;
    Shared::IPlayerCharacterController& _character;
    Application::IChestController& _chests;
    Application::IChestRewardsController& _chestRewards;

    // Stays 0 until Initialize has counted the saved grid.
    Property<int> _chestCount{0};
    // Holds a chest from the start of its opening until that task ends.
    std::set<Utils::ShortGuid> _beingOpened;
    std::vector<IChestOpenedCallbackListener*> _openChestListeners;
};
}
