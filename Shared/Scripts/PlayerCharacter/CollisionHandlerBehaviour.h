#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::Shared
{
class PlayerCharacterEngine;

// Beside the character's collider: tells the engine of the interaction points that it enters and leaves.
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
