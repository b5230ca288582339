/*
 * Declares the service that offers leftover chests to the player. It has no state of its own, only
 * references to the controllers for screens, saved data, chest slots and the loading screen, all
 * of which have to outlive it and any task it has started.
 */
#pragma once

#include "Application/Scripts/PregameChestUnlocking/IPregameChestUnlockingController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class IChestUnlockSlotsController;
class ILoadingScreenController;
class ISaveStateController;
class IUIController;

class PregameChestUnlockingController final : public Service, public IPregameChestUnlockingController
{
public:
    PregameChestUnlockingController(IUIController& ui, ISaveStateController& saveState,
                                    IChestUnlockSlotsController& slots, ILoadingScreenController& loadingScreen)
        : _ui(ui), _saveState(saveState), _slots(slots), _loadingScreen(loadingScreen)
    {
    }

    Task<> HandleShowingAllPendingChests(CancellationToken ct) override;

private:
    IUIController& _ui;
    ISaveStateController& _saveState;
    IChestUnlockSlotsController& _slots;
    ILoadingScreenController& _loadingScreen;
};
}
