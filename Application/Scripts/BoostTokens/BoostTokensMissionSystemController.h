/*
 * Links two services that do not know each other: it listens to one for spent tokens and passes
 * the amount to the other.
 */
#pragma once

#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class IBoostTokensController;
class IMissionSystemController;

// Advances the missions that ask for spending boost tokens.
class BoostTokensMissionSystemController final : public Service, public IInitializable
{
public:
    static constexpr const char* MissionType = "use-boost-tokens";

    BoostTokensMissionSystemController(IBoostTokensController& boostTokens, IMissionSystemController& missions)
        : _boostTokens(boostTokens), _missions(missions)
    {
    }

    // Tokens spent before this call are not counted, since it makes the subscription.
    void Initialize() override;

private:
    IBoostTokensController& _boostTokens;
    IMissionSystemController& _missions;
};
}
