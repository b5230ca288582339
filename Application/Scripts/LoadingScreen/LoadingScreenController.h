#pragma once

#include "Application/Scripts/LoadingScreen/ILoadingScreenController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class ITargetFrameRateController;
class IUIBlockerController;

// Touches are blocked for as long as any of its tasks runs.
class LoadingScreenController final : public Service, public ILoadingScreenController
{
public:
    LoadingScreenController(ITargetFrameRateController& targetFrameRate, IUIBlockerController& uiBlocker)
        : _targetFrameRateController(targetFrameRate), _uiBlockerController(uiBlocker)
    {
    }

    Task<> ShowLoadingScreenWithGameInfo(const IGameInfo* gameInfo, CancellationToken ct) override;
    Task<> ShowLoadingScreen(LoadingScreenType type, CancellationToken ct) override;
    Task<> HideLoadingScreen(CancellationToken ct) override;
    void EnforceLoadingScreen() override;
    bool IsShown() const override;

private:
    ITargetFrameRateController& _targetFrameRateController;
    IUIBlockerController& _uiBlockerController;
};
}
