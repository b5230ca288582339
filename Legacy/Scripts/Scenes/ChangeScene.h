#pragma once

#include "Engine/Scene/Component.h"

#include <string>
#include <vector>

namespace Corvalenta::Legacy
{
// Loads other scenes. Developers can press R to restart the scene, and Shift and R to reset the player's progress too
// (`SaveSystem::SetAllAside`).
class ChangeScene final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;

    void ResetScene();
    void ChangeToIndex(int index);
    void LoadSceneByName(std::string name);

private:
    std::vector<std::string> _scenes;
};
}
