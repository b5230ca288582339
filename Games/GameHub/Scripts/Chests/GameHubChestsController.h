/*
 * Declares the controller that shows unlock slots on the house's stands and answers the chest
 * overlay's buttons. One part of its state lasts as long as the service: the registered handlers,
 * the ad check and the failure count. The other part is filled by `SetupAfterSceneLoad` and
 * emptied when that call's token ends. Both the zones and the tutorial write the selected slot,
 * and the overlay observes it.
 */
#pragma once

#include "Application/Scripts/ChestUnlockSlots/IChestUnlockSlotsController.h"
#include "Engine/Core/Ref.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Reactive/Subscription.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/GameHub/Scripts/Ads/AdAvailability.h"
#include "Games/GameHub/Scripts/Chests/ChestSlotBehaviour.h"
#include "Games/GameHub/Scripts/Chests/IGameHubChestsController.h"
#include "Games/GameHub/Scripts/IGameHubEngine.h"
#include "Shared/Scripts/Chests/ChestSlotOverlayUI.h"

#include <vector>

namespace Corvalenta::Application
{
class IAdsController;
class IHapticsController;
class IHighlightController;
class ISaveStateController;
class ISoundsController;
class ITimeController;
class IUIBlockerController;
class IUIController;
}

namespace Corvalenta::Shared
{
class ICameraController;
}

namespace Corvalenta::GameHub
{
// The overlay's callbacks are inherited privately, so only this class can hand itself to the UI as
// their receiver.
class GameHubChestsController final : public Service,
                                      public IGameHubChestsController,
                                      private Shared::ChestSlotOverlayUIHandle::ICallbacks
{
public:
    GameHubChestsController(Application::IChestUnlockSlotsController& unlockSlots, Application::ITimeController& time,
                            Application::IUIBlockerController& uiBlocker, Shared::ICameraController& cameras,
                            Application::IUIController& ui, Application::IHighlightController& highlights,
                            Application::IHapticsController& haptics, Application::ISaveStateController& saveState,
                            Application::IAdsController& ads, Application::ISoundsController& sounds)
        : _unlockSlots(unlockSlots),
          _time(time),
          _uiBlocker(uiBlocker),
          _cameras(cameras),
          _ui(ui),
          _highlights(highlights),
          _haptics(haptics),
          _saveState(saveState),
          _sounds(sounds),
          _adAvailability(ads, saveState)
    {
    }

    // Relies on the map from setup, so it is false before a house is loaded and after it is left.
    bool HasAnySpawnedChests() const override { return FirstSlotWithChest() != nullptr; }
    void SetupAfterSceneLoad(IGameHubEngine& engine, CancellationToken ct) override;
    void RegisterChestOpenCallbackHandler(IGameHubChestsOpenCallbackHandler& handler) override
    {
        // Stores a bare pointer with no way to unregister: a handler must live as long as chests
        // can be opened.
        _chestOpenHandlers.push_back(&handler);
    }
    Task<> OpenOverlayUIAndWaitUntilShown(CancellationToken ct) override;
    Task<> TrySpawnPendingChests(CancellationToken ct) override;
    Task<> WaitUntilAnyChestIsSelected(CancellationToken ct) override;
    Task<> TryShowFirstChestTutorial(CancellationToken ct) override;

private:
    using Slot = Application::IChestUnlockSlotHandle;

    // Starts the unlocking and returns at once. The task is bound to this service's life, not to
    // the overlay's.
    void OnStartOpen(Slot& slot) override;
    void OnOpenNow(Slot& slot) override;
    // Clears the selection though the player may still stand in the zone. Entering again selects
    // the chest anew.
    void OnClose(Slot& slot) override { _selectedSlot.Set(nullptr); }
    Task<bool> OnWatchAd(Slot& slot, CancellationToken ct) override;

    void OnPlayerInTriggerZone(Slot& slot, bool isInside);
    void SelectWherePlayerStands();
    // Runs the handlers after a failed attempt too, but not if the slot has no stand.
    Task<> Open(Slot& slot, CancellationToken ct);
    // The first slot with a stand and a chest. Null if there is none.
    Slot* FirstSlotWithChest() const;
    Ref<ChestSlotBehaviour> StandOf(const Slot& slot) const;

    // The controllers are held by reference and must outlive this service.
    Application::IChestUnlockSlotsController& _unlockSlots;
    Application::ITimeController& _time;
    Application::IUIBlockerController& _uiBlocker;
    Shared::ICameraController& _cameras;
    Application::IUIController& _ui;
    Application::IHighlightController& _highlights;
    Application::IHapticsController& _haptics;
    Application::ISaveStateController& _saveState;
    Application::ISoundsController& _sounds;

    AdAvailability _adAvailability;
    std::vector<IGameHubChestsOpenCallbackHandler*> _chestOpenHandlers;
    // True only while the tutorial waits for the player to tap the open button.
    Property<bool> _isOpenButtonHighlightRequired{false};
    Property<bool> _isPreparingForFirstChestTutorial{false}; // keeps the chests' boxes visible while input is blocked
    // Never reset. Only a change matters: the tutorial compares it with the value from the start
    // of its wait.
    int _failedOpenings = 0;

    // The following belong to the house that is shown now.
    std::vector<Shared::ChestSlotPlace> _chestSlotMap;
    // Null while no chest is selected. The pointer belongs to the slots controller's handles and
    // is not owned here.
    Property<Slot*> _selectedSlot;
    // Holds the cleanup for the current house. Each setup replaces it.
    CancelRegistration _runEnd;
};
}
