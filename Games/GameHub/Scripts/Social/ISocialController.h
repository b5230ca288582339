#pragma once

#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/GameHub/Scripts/Model/Configs.h"
#include "Games/GameHub/Scripts/Model/HouseState.h"

namespace Corvalenta::GameHub
{
// The friends whose houses the player can visit. Visits are not saved.
class ISocialController
{
public:
    // Lists the friends who have no more rooms than the player. Returns the one that the player chose. Null if none was
    // chosen, or if the configuration is missing.
    virtual Task<const SocialPlayerConfig*> ShowAndSelectSocialPlayer(const HouseState& house,
                                                                      CancellationToken ct) = 0;
    // The screen stays open until `ct` ends.
    virtual Task<> OpenVisitingOverlayUIAndWaitUntilShown(const SocialPlayerConfig& host, CancellationToken ct) = 0;

protected:
    ~ISocialController() = default;
};
}
