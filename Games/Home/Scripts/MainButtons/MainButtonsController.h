/*
 * Connects the buttons of the main screen with the services behind them. `ShowUI` hands this
 * object to the screen as its callbacks, and each click comes back through one of the private
 * overrides. An override starts the task of another screen and returns without waiting for it.
 * Each of these tasks gets the service's destruction token, which ties it to the life of this
 * object.
 */
#pragma once

#include "Application/Scripts/CharacterVisuals/IPlayerCharacterCustomizationController.h"
#include "Application/Scripts/Hats/IHatsController.h"
#include "Application/Scripts/Pets/IPetsController.h"
#include "Application/Scripts/PremiumCurrency/IPremiumCurrencyController.h"
#include "Application/Scripts/Settings/ISettingsController.h"
#include "Application/Scripts/Shop/IShopController.h"
#include "Application/Scripts/SoftCurrency/ISoftCurrencyController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UI/UIHandle.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Games/Home/Scripts/Cameras/TransitionController.h"
#include "Games/Home/Scripts/Grid/GridController.h"
#include "Games/Home/Scripts/Grid/ItemPlacement.h"
#include "Games/Home/Scripts/MainButtons/MainButtonsUI.h"
#include "Games/Home/Scripts/Pets/PetSelection.h"
#include "Games/Home/Scripts/Portal/PortalItemsController.h"
#include "Utils/Values/BreadCrumb.h"

namespace Corvalenta::Home
{
// Decides which of the main buttons are visible, and opens what they lead to.
class MainButtonsController final : public Service, private MainButtonsUIHandle::ICallbacks
{
public:
    // Only references are kept, so the arguments must outlive this object.
    MainButtonsController(Application::IUIController& ui, ItemPlacement& placement,
                          Application::IPlayerCharacterCustomizationController& customization,
                          PetSelectionController& petSelection, Application::ISoftCurrencyController& coins,
                          Application::IPremiumCurrencyController& gems, Application::IHatsController& hats,
                          Application::ISettingsController& settings, GridController& grid,
                          Application::IShopController& shop, TransitionController& transitions,
                          Application::IPetsController& ownedPets, PortalItemsController& portal)
        : _ui(ui),
          _placement(placement),
          _customization(customization),
          _petSelection(petSelection),
          _coins(coins),
          _gems(gems),
          _hats(hats),
          _settings(settings),
          _grid(grid),
          _shop(shop),
          _transitions(transitions),
          _ownedPets(ownedPets),
          _portal(portal)
    {
    }

    // Whether there is a shop, and whether there is a way back to the games, is decided here for the whole visit.
    ReadOnlyProperty<Application::UIState> ShowUI();

private:
    // These overrides are private, as is the base class: they can be reached through `ICallbacks`,
    // which only this class itself can hand out.
    void OnCharacterCustomizationButtonClick() override;
    void OnPetSelectionButtonClick() override { _petSelection.ShowPetSelectionUI(DestructionToken()).Forget(); }
    // The click does not leave the home by itself, it only opens the UI of the portal items.
    void OnBackToGameButtonClick() override { _portal.ShowPortalItemsUI(DestructionToken()).Forget(); }
    // Two buttons lead here, the one for the shop and the one for buying premium currency.
    void OnShopButtonClick() override { _shop.ShowShop("home", DestructionToken()).Forget(); }
    void OnSettingsButtonClick() override { _settings.ShowSettingsUI(DestructionToken()).Forget(); }

    Application::IUIController& _ui;
    ItemPlacement& _placement;
    Application::IPlayerCharacterCustomizationController& _customization;
    PetSelectionController& _petSelection;
    Application::ISoftCurrencyController& _coins;
    Application::IPremiumCurrencyController& _gems;
    // Its `HasNewHats` feeds both the notification at the customization button and the
    // customization screen.
    Application::IHatsController& _hats;
    Application::ISettingsController& _settings;
    // Asked once in each call of `ShowUI`, for the number of platforms built.
    GridController& _grid;
    Application::IShopController& _shop;
    TransitionController& _transitions;
    // Tells whether there are pets to choose from and whether some are new, while `_petSelection`
    // opens the screen for choosing.
    Application::IPetsController& _ownedPets;
    PortalItemsController& _portal;
};
}
