/*
 * Declares the pet selection screen's controller and the handle through which the two exchange
 * data. The controller puts the pets and the current choice into the handle before it opens the
 * screen, and takes the final choice from the same handle afterwards.
 */
#pragma once

#include "Application/Scripts/Pets/IPetConfig.h"
#include "Application/Scripts/Pets/IPetsController.h"
#include "Application/Scripts/Pets/PetId.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UI/UIHandle.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Content/Asset.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Corvalenta::Home
{
class PetSelectionUIHandle final : public Application::UIHandle
{
public:
    std::string_view AddressableKey() const override { return "Home/PetSelectionUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    // Holds no null entries, since the controller filters out configs that did not load. The
    // screen relies on this.
    std::vector<Asset<Application::IPetConfig>> AvailablePets;
    // Ids as text; the screen compares them with the names of its button nodes.
    std::vector<std::string> NewPets;
    // The pet that the player has now. The screen changes it.
    Property<std::optional<Application::PetId>> SelectedPet;
};

// Lets the player choose a pet, or none. Closing the screen always saves the choice.
class PetSelectionController final : public Service
{
public:
    // Only references are stored, so the four services must outlive this controller.
    PetSelectionController(Application::IPetsController& ownedPets, Application::ISaveStateController& saveState,
                           Application::IUIController& ui, Application::IUIBlockerController& uiBlocker)
        : _ownedPets(ownedPets), _saveState(saveState), _ui(ui), _uiBlocker(uiBlocker)
    {
    }

    Task<> ShowPetSelectionUI(CancellationToken ct);

private:
    // Loads the configs of the owned pets and leaves out those that come back null.
    Task<std::vector<Asset<Application::IPetConfig>>> GetAvailablePets(CancellationToken ct);

    Application::IPetsController& _ownedPets;
    Application::ISaveStateController& _saveState;
    Application::IUIController& _ui;
    Application::IUIBlockerController& _uiBlocker;
};
}
