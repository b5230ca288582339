/*
 * Turns the trigger events of the character's collider into calls that add or remove interaction
 * points on the character engine. `SetupCharacterEngine` must come first, as events are ignored
 * until then.
 */
#include "Shared/Scripts/PlayerCharacter/CollisionHandlerBehaviour.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Physics/Collider.h"
#include "Shared/Scripts/PlayerCharacter/CharacterInterActionPoint.h"
#include "Shared/Scripts/PlayerCharacter/PlayerCharacterEngine.h"

namespace Corvalenta::Shared
{
REGISTER(CollisionHandlerBehaviour)

void CollisionHandlerBehaviour::SetupCharacterEngine(PlayerCharacterEngine& playerCharacterEngine)
{
    _playerCharacterEngine = playerCharacterEngine;
}

void CollisionHandlerBehaviour::OnTriggerEnter(Collider& other)
{
    // Triggers also fire for colliders that have nothing to do with seats, so the component is
    // looked up on the other collider and anything without it is skipped.
    if (auto* const point = other.Get<CharacterInterActionPoint>(); point && _playerCharacterEngine)
    {
        _playerCharacterEngine->AddInteractionPoint(*point);
    }
}

void CollisionHandlerBehaviour::OnTriggerExit(Collider& other)
{
    if (auto* const point = other.Get<CharacterInterActionPoint>(); point && _playerCharacterEngine)
    {
        _playerCharacterEngine->RemoveInteractionPoint(*point);
    }
}
}
