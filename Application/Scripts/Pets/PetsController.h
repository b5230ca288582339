/*
 * Declares the service behind the pets feature. Screens read its reactive members and call its
 * methods to change something, while the saved record remains the source of truth. The reactive
 * members do not follow the record by themselves: the methods that run commands also have to
 * update them.
 */
#pragma once

#include "Application/Scripts/AddressableResources/LabelledConfigs.h"
#include "Application/Scripts/Pets/IPetConfig.h"
#include "Application/Scripts/Pets/IPetsController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class IRemoteConfigController;
class ISaveStateController;
class PetsAnalyticsController;
struct PetsSaveState;

class PetsController final : public Service, public IPetsController, public IInitializable
{
public:
    PetsController(ISaveStateController& saveState, PetsAnalyticsController& analytics,
                   IRemoteConfigController& remoteConfig)
        : _saveState(saveState), _analytics(analytics), _remoteConfig(remoteConfig)
    {
    }

    /* Has to run before the reactive members are read, as they do not reflect the saved pets until
       then. */
    void Initialize() override;

    bool ArePetsUnlocked() const override;
    const ReactiveMap<PetId, bool>& Pets() const override { return _ownedPets; }
    const ReadOnlyProperty<bool>& HasNewPets() const override { return _hasNewPets; }
    const ReadOnlyProperty<std::optional<PetId>>& PrimaryPet() const override { return _primaryPet; }

    Task<Asset<IPetConfig>> GetPetConfig(PetId petId, CancellationToken ct) override
    {
        return _configs.Get(petId.Value, ct);
    }
    Task<std::vector<Asset<IPetConfig>>> GetAllPetConfigs(CancellationToken ct) override { return _configs.GetAll(ct); }

    void AddPet(const PetId& petId, bool isNewPet) override;
    void SetPrimaryPet(std::optional<PetId> petToSetPrimary) override;
    void ClearNewPets() override;
    void TryUnlockingPetsFeature() override;

private:
    /* Looks the record up anew on each call, so it shows the commands applied so far. */
    const PetsSaveState& Record() const;
    /* Has to follow each command that touches the list of new pets, or HasNewPets goes stale. */
    void UpdateHasNewPets();

    ISaveStateController& _saveState;
    PetsAnalyticsController& _analytics;
    IRemoteConfigController& _remoteConfig;

    LabelledConfigs<IPetConfig> _configs{"PetConfig"};
    ReactiveMap<PetId, bool> _ownedPets;
    Property<bool> _hasNewPets;
    /* Empty while no pet is chosen. */
    Property<std::optional<PetId>> _primaryPet;
};
}
