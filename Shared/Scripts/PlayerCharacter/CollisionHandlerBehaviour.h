#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::Shared
{
class PlayerCharacterEngine;

// Tells the `PlayerCharacterEngine` which interaction points the character enters and leaves. Belongs on the same node
// as the character's collider.
class CollisionHandlerBehaviour final : public Component
{
public:
    void SetupCharacterEngine(PlayerCharacterEngine& playerCharacterEngine);

    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;

private:
    Ref<PlayerCharacterEngine> _playerCharacterEngine;
};
}
