#pragma once

#include "Engine/Scene/Component.h"

#include <string>
#include <vector>

namespace Corvalenta::Legacy
{
// Leads to other scenes. Developers begin the scene anew with R, and with Shift and R everything: the toolkit's files
// are set aside.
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
