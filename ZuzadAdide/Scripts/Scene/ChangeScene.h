#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::ZuzadAdide
{
// Loads another scene of the game, or restarts the current one. As the game has a single scene, nothing calls `Change`.
class ChangeScene final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;

    void Change();
    void ResetScene();

private:
    int _sceneToLoad = 0; // index in the list of the game's scenes
};
}
