#pragma once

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
class IHighlightController;
class IInterstitialAdsController;
class IMissionRoadController;
class IMissionSystemController;
class IPremiumCurrencyController;
class IPremiumIAPBundleController;
class ITweenedIconsController;
class IUIController;
}

namespace Corvalenta::Shared
{
class MetaScreenFlows;
class MetaScreenState;
class UniversalMetaUIHandle;

// Opens the meta screen, with all that it shows.
class MetaScreen final : public Service
{
public:
    MetaScreen(MetaScreenState& state, MetaScreenFlows& flows, Application::IUIController& ui,
               Application::IGameSelectionController& gameSelection,
               Application::IMissionSystemController& missionSystem, Application::IMissionRoadController& missionRoad,
               Application::IBoostPassController& boostPass, Application::IBoostTokensController& boostTokens,
               Application::IPremiumCurrencyController& premiumCurrency,
               Application::IPremiumIAPBundleController& bundles,
               Application::IInterstitialAdsController& interstitialAds, Application::IHatsController& hats,
               Application::IAvatarsController& avatars, Application::IHighlightController& highlights,
               Application::IGameInfoProvider& gameInfos, Application::ITweenedIconsController& tweenedIcons);

    // Done when it is shown. It stays until `ct` or the game ends.
    Task<> Open(ReadOnlyProperty<bool> isInFocusMode, CancellationToken ct);

private:
    std::shared_ptr<UniversalMetaUIHandle> MakeHandle(ReadOnlyProperty<bool> isInFocusMode) const;
    Task<> Show(std::shared_ptr<UniversalMetaUIHandle> handle, CancellationToken ct);

    MetaScreenState& _state;
    MetaScreenFlows& _flows;
    Application::IUIController& _ui;
    Application::IGameSelectionController& _gameSelection;
    Application::IMissionSystemController& _missionSystem;
    Application::IMissionRoadController& _missionRoad;
    Application::IBoostPassController& _boostPass;
    Application::IBoostTokensController& _boostTokens;
    Application::IPremiumCurrencyController& _premiumCurrency;
    Application::IPremiumIAPBundleController& _bundles;
    Application::IInterstitialAdsController& _interstitialAds;
    Application::IHatsController& _hats;
    Application::IAvatarsController& _avatars;
    Application::IHighlightController& _highlights;
    Application::IGameInfoProvider& _gameInfos;
    Application::ITweenedIconsController& _tweenedIcons;
};
}
