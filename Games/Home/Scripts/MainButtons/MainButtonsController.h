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
// Decides which of the main buttons are there, and what they open.
class MainButtonsController final : public Service, private MainButtonsUIHandle::ICallbacks
{
public:
    MainButtonsController(GridController& grid, ItemPlacement& placement, TransitionController& transitions,
                          PortalItemsController& portal, PetSelectionController& petSelection,
                          Application::IUIController& ui,
                          Application::IPlayerCharacterCustomizationController& customization,
                          Application::ISoftCurrencyController& coins, Application::IPremiumCurrencyController& gems,
                          Application::IHatsController& hats, Application::ISettingsController& settings,
                          Application::IPetsController& ownedPets, Application::IShopController& shop)
        : _grid(grid),
          _placement(placement),
          _transitions(transitions),
          _portal(portal),
          _petSelection(petSelection),
          _ui(ui),
          _customization(customization),
          _coins(coins),
          _gems(gems),
          _hats(hats),
          _settings(settings),
          _ownedPets(ownedPets),
          _shop(shop)
    {
    }

    // The shop and the way back to the games are there, or not, for the whole visit.
    ReadOnlyProperty<Application::UIState> ShowUI();

private:
    void OnCharacterCustomizationButtonClick() override;
    void OnPetSelectionButtonClick() override { _petSelection.ShowPetSelectionUI(DestructionToken()).Forget(); }
    void OnBackToGameButtonClick() override { _portal.ShowPortalItemsUI(DestructionToken()).Forget(); }
    void OnShopButtonClick() override { _shop.ShowShop("home", DestructionToken()).Forget(); }
    void OnSettingsButtonClick() override { _settings.ShowSettingsUI(DestructionToken()).Forget(); }

    GridController& _grid;
    ItemPlacement& _placement;
    TransitionController& _transitions;
    PortalItemsController& _portal;
    PetSelectionController& _petSelection;
    Application::IUIController& _ui;
    Application::IPlayerCharacterCustomizationController& _customization;
    Application::ISoftCurrencyController& _coins;
    Application::IPremiumCurrencyController& _gems;
    Application::IHatsController& _hats;
    Application::ISettingsController& _settings;
    Application::IPetsController& _ownedPets;
    Application::IShopController& _shop;
};
}
