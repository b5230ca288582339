/*
 * Carries what the merge town's screen needs from outside: the scene's engine, values that can be
 * watched but not set from here, and services. Whoever opens the screen fills in everything
 * through the constructor, and the screen then reads the public members directly. What the player
 * does goes back the other way, through the callbacks.
 */
#pragma once

#include "Application/Scripts/UI/UIHandle.h"
#include "Engine/Core/Ref.h"
#include "Engine/Reactive/Property.h"

#include <string>

namespace Corvalenta::Application
{
class IHighlightController;
}

namespace Corvalenta::TownMerge
{
class ITownMergeEngine;
struct TownMergeConfig;

class TownMergeUIHandle final : public Application::UIHandle
{
public:
    class ICallbacks
    {
    public:
        // True if an advertisement was ready and the player has watched it.
        virtual Task<bool> ShowRewardedAd(std::string adPlacement) = 0;
        // Called when a higher screen starts or stops blocking this one.
        virtual void OnIsBlockedByLowerUIChanged(bool isBlocked) = 0;
        // `isForced` is true if the tutorial about boost tokens has asked for this click.
        virtual void OnWorkerButtonClicked(bool isForced) = 0;

    protected:
        // Protected and not virtual: code outside can't delete an object through this interface,
        // so whoever implements it keeps the ownership.
        ~ICallbacks() = default;
    };

    // The last three arguments are kept as references and not copied, so they must outlive the
    // handle. The others come by value and are moved into the members.
    TownMergeUIHandle(Ref<ITownMergeEngine> sceneEngine, ReadOnlyProperty<bool> rewardedAdAvailable,
                      ReadOnlyProperty<int> premiumGiftCost, ReadOnlyProperty<bool> showWorkerButton,
                      ReadOnlyProperty<bool> isBoostTokenTutorialRequired,
                      Application::IHighlightController& highlightController, const TownMergeConfig& config,
                      ICallbacks& callbacks)
        : SceneEngine(std::move(sceneEngine)),
          RewardedAdAvailable(std::move(rewardedAdAvailable)),
          PremiumGiftCost(std::move(premiumGiftCost)),
          ShowWorkerButton(std::move(showWorkerButton)),
          IsBoostTokenTutorialRequired(std::move(isBoostTokenTutorialRequired)),
          HighlightController(highlightController),
          Config(config),
          Callbacks(callbacks)
    {
    }

    std::string_view AddressableKey() const override { return "TownMergeGameUIRoot"; }
    bool IsBlockingLowerUI() const override { return false; }

    const Ref<ITownMergeEngine> SceneEngine;
    const ReadOnlyProperty<bool> RewardedAdAvailable;
    const ReadOnlyProperty<int> PremiumGiftCost;
    const ReadOnlyProperty<bool> ShowWorkerButton;
    const ReadOnlyProperty<bool> IsBoostTokenTutorialRequired;
    Application::IHighlightController& HighlightController;
    const TownMergeConfig& Config;
    ICallbacks& Callbacks;
};
}
