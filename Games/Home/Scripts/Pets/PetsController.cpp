/*
 * Keeps the pet in the scene in step with the player's choice. A change of the primary pet makes
 * `PetsController` load the config and pass it to `PetsEngine`, which loads the visuals and
 * creates the pet. Both stages have their own cancellation source, and a new choice cancels both.
 * The controller also tells the pet when the character takes or leaves an interaction point.
 */
#include "Games/Home/Scripts/Pets/PetsController.h"

#include "Application/Scripts/Pets/IPetVisuals.h"

#include <utility>

namespace Corvalenta::Home
{
COMPONENT(PetsEngine, Component, _navMesh, _petSpawnLocation, _petPrefab, _petAppearEffect, _petDestroyEffect)

std::optional<Vector3> PetsEngine::GetCurrentPetPosition() const
{
    return _mainPet ? std::optional(_mainPet->GetNode().Position()) : std::nullopt;
}

void PetsEngine::SpawnMainPet(Asset<Application::IPetConfig> config, Node* player)
{
    RemoveMainPet();
    // Fixed before the visuals load, so the pet appears where the effect played, even if the
    // player has moved on.
    const Vector3 position = player ? player->Position() : _petSpawnLocation->Position();
    // The token must be taken after `RemoveMainPet`, which cancels the previous source and puts a
    // new one in its place.
    Spawn(std::move(config), position, player, _loading.Token()).Forget();
    _petAppearEffect.Instantiate(GetNode(), {position});
}

Task<> PetsEngine::Spawn(Asset<Application::IPetConfig> config, Vector3 position, Ref<Node> player,
                         CancellationToken ct)
{
    if (const Asset<Application::IPetVisualsPrefab> visuals = co_await config->LoadPetVisuals(ct))
    {
        _mainPet = _petPrefab.Instantiate(GetNode(), {position});
        _mainPet->Begin(*visuals, player.Get());
    }
}

void PetsEngine::RemoveMainPet()
{
    // Done even when there is no pet yet, since one may still be loading and would otherwise
    // appear later.
    std::exchange(_loading, {}).Cancel();
    if (_mainPet)
    {
        _petDestroyEffect.Instantiate(GetNode(), {_mainPet->GetNode().Position()});
        Destroy(_mainPet->GetNode());
    }
}

void PetsController::Setup()
{
    _engine = _sceneEngines.RequireEngineAtSceneRoot<PetsEngine>();
    // The surface is built before the subscriptions that can bring a pet into the scene.
    _engine->UpdateNavMesh();
    _ownedPets.PrimaryPet().Subscribe(this, &PetsController::OnPrimaryPetChange);
    _character.CurrentInteractionPoint().Subscribe(this, &PetsController::OnCurrentInteractionPointChange);
}

Task<> PetsController::PostSectionUnlock(const GridSectionConfig& section, CancellationToken ct)
{
    _engine->UpdateNavMesh();
    return {};
}

void PetsController::OnPrimaryPetChange(const std::optional<Application::PetId>& petId)
{
    std::exchange(_currentPrimaryPetLoading, {}).Cancel();
    _engine->RemoveMainPet();
    if (petId)
    {
        LoadAndSpawnPet(*petId, _currentPrimaryPetLoading.Token()).Forget();
    }
}

Task<> PetsController::LoadAndSpawnPet(Application::PetId petId, CancellationToken ct)
{
    if (Asset<Application::IPetConfig> config = co_await _ownedPets.GetPetConfig(petId, ct))
    {
        _engine->SpawnMainPet(std::move(config), _character.GetCharacterTransform());
    }
}

void PetsController::OnCurrentInteractionPointChange(const Ref<Shared::ICharacterInterActionPoint>& point)
{
    if (PetBehaviour* const pet = _engine->MainPet())
    {
        // A null point means that the character has left its place.
        point ? pet->CheckForCharacterPointsNearby(*point) : pet->LeavePlayerPoint();
    }
}
}
