#pragma once

#include "Application/Scripts/Highlight/HighlightController.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Task.h"

#include <memory>

namespace Corvalenta::Application
{
class IAvatarsController;
class IBoostPassController;
class IBoostTokensController;
class IGameInfoProvider;
class IGameSelectionController;
class IHatsController;
class IInterstitialAdsController;
class IMissionRoadController;
class IMissionSystemController;
class IPremiumCurrencyController;
class IPremiumIAPBundleController;
class ITargetFrameRateController;
class ITweenedIconsController;
class IUIController;
}

namespace Corvalenta::Shared
{
class MetaScreenFlows;
class MetaScreenState;
class UniversalMetaUIHandle;

// Opens the meta screen, and connects it to everything that it shows.
class MetaScreen final : public Service
{
public:
    struct Services
    {
        MetaScreenState& State;
        MetaScreenFlows& Flows;
        Application::IUIController& UI;
        Application::IGameSelectionController& GameSelection;
        Application::IMissionSystemController& MissionSystem;
        Application::IMissionRoadController& MissionRoad;
        Application::IBoostPassController& BoostPass;
        Application::IBoostTokensController& BoostTokens;
        Application::IPremiumCurrencyController& PremiumCurrency;
        Application::IPremiumIAPBundleController& Bundles;
        Application::IInterstitialAdsController& InterstitialAds;
        Application::IHatsController& Hats;
        Application::IAvatarsController& Avatars;
        Application::ITargetFrameRateController& FrameRates;
        Application::IGameInfoProvider& GameInfos;
        Application::ITweenedIconsController& TweenedIcons;
    };

    explicit MetaScreen(Services services);

    // Returns when the screen is shown. The screen stays until `ct` is cancelled or the game ends.
    Task<> Open(ReadOnlyProperty<bool> isInFocusMode, CancellationToken ct);

private:
    std::shared_ptr<UniversalMetaUIHandle> MakeHandle(ReadOnlyProperty<bool> isInFocusMode) const;
    Task<> Show(std::shared_ptr<UniversalMetaUIHandle> handle, CancellationToken ct);

    Services _services;
    // With the game's controller, the screen and the game's lessons would remove each other's highlights.
    Owned<Application::HighlightController> _highlights;
};
}
