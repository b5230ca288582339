#pragma once

#include "Engine/Content/Asset.h"
#include "Engine/Scene/Component.h"
#include "Games/DodorEvovuv/Scripts/Gameplay/Configs.h"

namespace Corvalenta
{
class VirtualCamera;
}

namespace Corvalenta::Shared
{
class ICameraController;
}

namespace Corvalenta::DodorEvovuv
{
// The prices and rewards of a round, and its first camera. Belongs on a root node of the scene.
class GameplayEngine final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    const RewardsDataConfig& RewardConfig() const { return *_rewardsDataConfig; }
    const UpgradesDataConfig& UpgradesConfig() const { return *_upgradesDataConfig; }
    void ActivateStartCamera(Shared::ICameraController& cameraController);

private:
    Asset<RewardsDataConfig> _rewardsDataConfig;
    Asset<UpgradesDataConfig> _upgradesDataConfig;
    Ref<VirtualCamera> _startCamera;
};
}
