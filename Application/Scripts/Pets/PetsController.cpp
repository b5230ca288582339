/*
 * Keeps the player's pets in the save state and mirrors them in reactive properties for the
 * screens. Initialize fills the mirrors from the record. After that, each change is first applied
 * to the record as a command, then reported or copied to the mirrors as needed.
 */
#include "Application/Scripts/Pets/PetsController.h"

#include "Application/Scripts/AnalyticsSDK/IRemoteConfigController.h"
#include "Application/Scripts/AnalyticsSDK/RemoteConfigKeys.h"
#include "Application/Scripts/Pets/PetsAnalyticsController.h"
#include "Application/Scripts/Pets/PetsCommands.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"

namespace Corvalenta::Application
{
namespace
{
// The value of all entries in `_ownedPets`, of which only the keys have a meaning.
constexpr bool NoMeaning = false;
}

void PetsController::Initialize()
{
    for (const std::string& id : *Record().UnlockedPets)
    {
        _ownedPets.Set(PetId{id}, NoMeaning);
    }
    UpdateHasNewPets();
    _primaryPet.Set(Record().CurrentPrimaryPet.transform([](const std::string& id) { return PetId{id}; }));
}

const PetsSaveState& PetsController::Record() const
{
    return *_saveState.GetCurrentState().PetsSaveState;
}

void PetsController::UpdateHasNewPets()
{
    _hasNewPets.Set(!Record().NewPets->empty());
}

bool PetsController::ArePetsUnlocked() const
{
    return Record().IsUnlocked;
}

void PetsController::AddPet(const PetId& petId, bool isNewPet)
{
    _saveState.ModifyState(UnlockPetCommand{petId, isNewPet});
    // The map still shows the state before the command, so it tells whether the pet is really new.
    // A pet that is added twice is reported once.
    if (!_ownedPets.Contains(petId))
    {
        // An id without text is reported, but kept out of the map.
        if (petId.Value)
        {
            _ownedPets.Set(petId, NoMeaning);
        }
        _analytics.SendPetAdded(petId);
    }
    UpdateHasNewPets();
}

void PetsController::SetPrimaryPet(std::optional<PetId> petToSetPrimary)
{
    _saveState.ModifyState(SetPrimaryPetCommand{petToSetPrimary});
    _analytics.SendPrimaryPetSelected(petToSetPrimary);
    // Comes last because it moves the argument away, which both calls above still read.
    _primaryPet.Set(std::move(petToSetPrimary));
}

void PetsController::ClearNewPets()
{
    _saveState.ModifyState(ClearNewPetsCommand{});
    UpdateHasNewPets();
}

void PetsController::TryUnlockingPetsFeature()
{
    if (!ArePetsUnlocked())
    {
        // Without a remote value the feature is unlocked. If the value is false, the record stays
        // locked and the next call asks again.
        const bool isAllowed = _remoteConfig.GetBooleanValue(RemoteConfigKeys::AllowPetUnlock).value_or(true);
        _saveState.ModifyState(SetPetsUnlocked{isAllowed});
        _analytics.SendPetsUnlocked(); // even if they stay locked
    }
}
}
