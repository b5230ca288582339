/*
 * Declares the service that covers the world during loading and uncovers it again. It stores
 * nothing about the cover itself: each call looks for it in the scenes, and IsShown gets its
 * answer there too. The frame rate and input controllers are held by reference and have to outlive
 * the service.
 */
#pragma once

#include "Application/Scripts/LoadingScreen/ILoadingScreenController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class ITargetFrameRateController;
class IUIBlockerController;

// Shows and hides the loading cover. All touches are blocked while one of these tasks runs.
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
