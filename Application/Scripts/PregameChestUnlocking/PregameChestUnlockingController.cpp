/*
 * Goes through the chests left in the save state before the game starts. The loading screen gives
 * way to a backdrop, the chests are offered one after the other on top of it, and the loading
 * screen returns at the end. Without chests, no screen is touched.
 */
#include "Application/Scripts/PregameChestUnlocking/PregameChestUnlockingController.h"

#include "Application/Scripts/Chest/ChestSaveState.h"
#include "Application/Scripts/ChestUnlockSlots/IChestUnlockSlotsController.h"
#include "Application/Scripts/LoadingScreen/ILoadingScreenController.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Startup/PregameUI.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Utils/Scope.h"

namespace Corvalenta::Application
{
Task<> PregameChestUnlockingController::HandleShowingAllPendingChests(CancellationToken ct)
{
    // A copy: every choice takes a chest out of the record.
    const std::vector<ChestSaveState> chests = *_saveState.GetCurrentState().RewardChests;
    if (chests.empty())
    {
        co_return;
    }
    CancellationSource offers{ct};
    // Closes the backdrop on every way out, also when one of the awaits below throws. It is
    // declared after the source, so it runs while the source still exists.
    const Utils::Scope closeBackdrop{[&offers] { offers.Cancel(); }};
    const auto backdrop = std::make_shared<PregameUIHandle>();
    _ui.ShowUI(backdrop, offers.Token()).Forget();
    // The backdrop has to be visible before the loading screen goes, or the player would see what
    // lies behind.
    co_await backdrop->WaitUntilShown(ct);
    co_await _loadingScreen.HideLoadingScreen(ct);
    for (const ChestSaveState& chest : chests)
    {
        co_await _slots.OpenUIForChoice(ChestId::FromText(chest.Guid),
                                        chest.ConfigType.value_or(ChestConfigTypes::Default), "startup",
                                        offers.Token());
    }
    // Covers the backdrop again before leaving the method closes it.
    co_await _loadingScreen.ShowLoadingScreen(LoadingScreenType::Primary, ct);
}
}
