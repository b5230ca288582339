/*
 * Gathers what the main screen shows from several services into one handle, opens the screen with
 * it and returns the handle's state to the caller. What may change during the visit goes in as a
 * stream, while the number of platforms is read once.
 */
#include "Games/Home/Scripts/MainButtons/MainButtonsController.h"

#include "Engine/Reactive/Streams.h"

#include <memory>

namespace Corvalenta::Home
{
ReadOnlyProperty<Application::UIState> MainButtonsController::ShowUI()
{
    // Two platforms are not enough, the third one opens the shop and the way back.
    const bool hasUnlockedEnough = _grid.SavedGrid().GetPlatformsBuiltCount() > 2;
    const auto handle = std::make_shared<MainButtonsUIHandle>(MainButtonsUIHandle::Contents{
        .HasNewCustomizations = _hats.HasNewHats(),
        .IsPetSelectionAvailable =
            Map(_ownedPets.Pets().Count(), [this](int count) { return count > 0 && _ownedPets.ArePetsUnlocked(); }),
        .HasNewPets = _ownedPets.HasNewPets(),
        .IsShopOpen = hasUnlockedEnough,
        .IsBackToGameButtonAvailable =
            Map(_placement.IsInBuilderMode(), [=](bool isBuilding) { return hasUnlockedEnough && !isBuilding; }),
        .SoftCurrencyAmount = _coins.CurrentAmount(),
        .PremiumCurrencyAmount = _gems.CurrentAmount(),
        .IsPlayingIntroTransition = _transitions.IsPlayingIntroTransition(),
        .IsMapOpen = _transitions.IsMapOpen(),
        .Callbacks = *this});
    _ui.ShowUI(handle, DestructionToken()).Forget();
    return handle->State();
}

void MainButtonsController::OnCharacterCustomizationButtonClick()
{
    _customization.ShowPlayerCustomizationUI(_hats.HasNewHats(), DestructionToken()).Forget();
}
}
