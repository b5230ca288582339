/*
 * Lets this game's headers name shell and shared interfaces without including their headers. Each
 * class is declared in its own namespace first, then brought into VerurAvivezer by a
 * using-declaration, so a new name needs both lines. The types stay incomplete here, which is
 * enough for references and pointers. A source file that calls their methods includes the full
 * header, as VerurAvivezerController.cpp does for IUIController.
 */
#pragma once

// Shorter names for the interfaces of the shell and the game kit that this game's headers use.

namespace Corvalenta::Application
{
class IAdsController;
class IAnalyticsController;
class IApplicationPauseController;
class IBoostTokensController;
class IHapticsController;
class IHighlightController;
class IInterstitialAdsController;
class ILoadingScreenController;
class IMissionSystemController;
class IPremiumCurrencyController;
class ISaveStateController;
class IShopConnectedPremiumCurrencyController;
class ISoundsController;
class ITargetFrameRateController;
class ITweenedIconsController;
class IUIBlockerController;
class IUIController;
class TweenedIconsSourceKey;
class TweenedIconsTargetKey;
}

namespace Corvalenta::Shared
{
// These need a block of their own, because a declaration in the wrong namespace would create a
// different, unrelated class.
class ISceneEnginesController;
class IScenesController;
class IUniversalMetaController;
}

namespace Corvalenta::VerurAvivezer
{
using Application::IAdsController;
using Application::IAnalyticsController;
using Application::IApplicationPauseController;
using Application::IBoostTokensController;
using Application::IHapticsController;
using Application::IHighlightController;
using Application::IInterstitialAdsController;
using Application::ILoadingScreenController;
using Application::IMissionSystemController;
using Application::IPremiumCurrencyController;
using Application::ISaveStateController;
using Application::IShopConnectedPremiumCurrencyController;
using Application::ISoundsController;
using Application::ITargetFrameRateController;
using Application::ITweenedIconsController;
using Application::IUIBlockerController;
using Application::IUIController;
using Application::TweenedIconsSourceKey;
using Application::TweenedIconsTargetKey;
using Shared::ISceneEnginesController;
using Shared::IScenesController;
using Shared::IUniversalMetaController;
}
