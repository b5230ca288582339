#pragma once

#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class IBoostTokensController;
class IMissionSystemController;

// Counts spent tokens for the missions that ask for them.
class BoostTokensMissionSystemController final : public Service, public IInitializable
{
public:
    static constexpr const char* MissionType = "use-boost-tokens";

    BoostTokensMissionSystemController(IBoostTokensController& boostTokens, IMissionSystemController& missions)
        : _boostTokens(boostTokens), _missions(missions)
    {
    }

    void Initialize() override;

private:
    IBoostTokensController& _boostTokens;
    IMissionSystemController& _missions;
};
}
