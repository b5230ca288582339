#pragma once

#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/GameHub/Scripts/Model/Configs.h"
#include "Games/GameHub/Scripts/Model/HouseState.h"

namespace Corvalenta::GameHub
{
// The friends whose houses can be visited. Nothing of a visit is saved.
class ISocialController
{
public:
    // Lists those who have no more rooms than the player. Null if he chose none, or there is no configuration.
    virtual Task<const SocialPlayerConfig*> ShowAndSelectSocialPlayer(const HouseState& house,
                                                                      CancellationToken ct) = 0;
    // The screen stays until `ct` ends.
    virtual Task<> OpenVisitingOverlayUIAndWaitUntilShown(const SocialPlayerConfig& host, CancellationToken ct) = 0;

protected:
    ~ISocialController() = default;
};
}
