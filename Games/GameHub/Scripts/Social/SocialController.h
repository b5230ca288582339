/*
 * Ties the configured friends to the two screens of a visit: the list that returns a friend, and
 * the overlay that reports a like back to this class. It holds references to its services and no
 * state of its own, so one visit leaves nothing behind here for the next.
 */
#pragma once

#include "Application/Scripts/AddressableResources/IAddressableResourcesProvider.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Games/GameHub/Scripts/Analytics/GameHubAnalyticsController.h"
#include "Games/GameHub/Scripts/Model/Configs.h"
#include "Games/GameHub/Scripts/Model/HouseState.h"
#include "Games/GameHub/Scripts/Social/ISocialController.h"
#include "Games/GameHub/Scripts/Social/SocialUIs.h"

namespace Corvalenta::Application
{
class IGameUnlockingController;
class IHighlightController;
class IUIBlockerController;
class IUIController;
}

namespace Corvalenta::GameHub
{
/* `ICallbacks` is a private base, so other code cannot reach the like handler through this class.
   The overlay's handle holds a reference to it, so the controller must outlive each overlay that
   it opens. */
class SocialController final : public Service,
                               public ISocialController,
                               private VisitingSocialPlayerUIHandle::ICallbacks
{
public:
    SocialController(Application::IAddressableResourcesProvider<SocialConfig>& config, Application::IUIController& ui,
                     Application::IUIBlockerController& uiBlocker, Application::IGameUnlockingController& gameUnlocking,
                     Application::IHighlightController& highlights, GameHubAnalyticsController& analytics)
        : _config(config),
          _ui(ui),
          _uiBlocker(uiBlocker),
          _gameUnlocking(gameUnlocking),
          _highlights(highlights),
          _analytics(analytics)
    {
    }

    Task<const SocialPlayerConfig*> ShowAndSelectSocialPlayer(const HouseState& house, CancellationToken ct) override;
    Task<> OpenVisitingOverlayUIAndWaitUntilShown(const SocialPlayerConfig& host, CancellationToken ct) override;

private:
    void OnLikeButtonClicked(const SocialPlayerConfig& host) override
    {
        _analytics.SendVisitPlayerLike(host.DisplayName);
    }
    /* The result points to `player`, so pass an element of the configuration and not a temporary
       copy. */
    Task<SocialPlayerUIData> LoadUIDataFromPlayer(const SocialPlayerConfig& player, CancellationToken ct);

    Application::IAddressableResourcesProvider<SocialConfig>& _config;
    Application::IUIController& _ui;
    Application::IUIBlockerController& _uiBlocker;
    Application::IGameUnlockingController& _gameUnlocking;
    Application::IHighlightController& _highlights;
    GameHubAnalyticsController& _analytics;
};
}
