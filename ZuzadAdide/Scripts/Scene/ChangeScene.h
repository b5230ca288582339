#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta::ZuzadAdide
{
// Lets controls switch to another scene of the game, or begin the present one anew.
class ChangeScene final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;

    void Change();
    void ResetScene();

private:
    int _sceneToLoad = 0; // place among the game's scenes
};
}
