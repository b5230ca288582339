#pragma once

#include "Application/Scripts/Pets/IPetConfig.h"
#include "Application/Scripts/Pets/IPetsController.h"
#include "Application/Scripts/Pets/PetId.h"
#include "Engine/Content/Asset.h"
#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Vector.h"
#include "Engine/Navigation/NavigationSurface.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/Home/Scripts/Grid/GridConfigs.h"
#include "Games/Home/Scripts/Grid/SectionPurchase.h"
#include "Games/Home/Scripts/Pets/PetBehaviour.h"
#include "Shared/Scripts/PlayerCharacter/IPlayerCharacterController.h"
#include "Shared/Scripts/SceneEngines/ISceneEnginesController.h"

#include <optional>

namespace Corvalenta::Home
{
// The player's pet in the scene.
class PetsEngine final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Replaces the current pet. The new one appears where the player stands, or at the spawn location if there is no
    // player.
    void SpawnMainPet(Asset<Application::IPetConfig> config, Node* player);
    void RemoveMainPet();
    // Null if there is no pet, or while its model is loading.
    PetBehaviour* MainPet() const { return _mainPet.Get(); }
    // Nothing in the game calls `GetCurrentPetPosition` and `BuildNavMesh`.
    std::optional<Vector3> GetCurrentPetPosition() const;
    void BuildNavMesh() { UpdateNavMesh(); }
    void UpdateNavMesh() { _navMesh->Rebuild(); }

private:
    Task<> Spawn(Asset<Application::IPetConfig> config, Vector3 position, Ref<Node> player, CancellationToken ct);

    Ref<NavigationSurface> _navMesh;
    Ref<Node> _petSpawnLocation;
    Template<PetBehaviour> _petPrefab;
    Template<Node> _petAppearEffect;
    Template<Node> _petDestroyEffect;

    Ref<PetBehaviour> _mainPet;
    CancellationSource _loading;
};

// Shows the pet that the player has chosen.
class PetsController final : public Service, public IInitializable, private ISectionUnlockListener
{
public:
    PetsController(Application::IPetsController& ownedPets, Shared::IPlayerCharacterController& character,
                   Shared::ISceneEnginesController& sceneEngines, SectionPurchase& purchase)
        : _ownedPets(ownedPets), _character(character), _sceneEngines(sceneEngines), _purchase(purchase)
    {
    }

    void Initialize() override { _purchase.RegisterSectionUnlockListener(*this); }
    // Must be called after all items have been shown, because the pet walks around them.
    void Setup();

private:
    Task<> PostSectionUnlock(const GridSectionConfig& section, CancellationToken ct) override;
    void OnPrimaryPetChange(const std::optional<Application::PetId>& petId);
    void OnCurrentInteractionPointChange(const Ref<Shared::ICharacterInterActionPoint>& point);
    Task<> LoadAndSpawnPet(Application::PetId petId, CancellationToken ct);

    Application::IPetsController& _ownedPets;
    Shared::IPlayerCharacterController& _character;
    Shared::ISceneEnginesController& _sceneEngines;
    SectionPurchase& _purchase;

    Ref<PetsEngine> _engine;
    CancellationSource _currentPrimaryPetLoading;
};
}
