/*
 * Holds what the pass's screen takes in and gives back. `BoostPassUIData` brings the observable
 * values, the steps and the controllers, and the handle adds the callbacks for the player's
 * actions and the way in which the screen ended. Controllers, keys and callbacks are held as
 * references, so their owners must keep them alive as long as the handle.
 */
#pragma once

#include "Application/Scripts/BoostPass/IBoostPassStep.h"
#include "Application/Scripts/UI/UIHandle.h"
#include "Application/Scripts/UniversalBottomMetaBar/TabExit.h"
#include "Utils/Values/BreadCrumb.h"

#include <memory>
#include <vector>

namespace Corvalenta::Application
{
class IHighlightController;
class ITweenedIconsController;
class TweenedIconsSourceKey;
class TweenedIconsTargetKey;

// The reference members have no defaults, so they must all be given on creation, and the struct
// cannot be assigned to afterwards.
struct BoostPassUIData
{
    ReadOnlyProperty<int> CurrentPoints;
    // Can be null, so test it before use, as the screen does.
    ReadOnlyProperty<std::shared_ptr<const IBoostPassStep>> CurrentStep;
    ReadOnlyProperty<int> CurrentPremiumCurrency;
    ReadOnlyProperty<int> CurrentBoostTokens;
    ReadOnlyProperty<BoostPassPurchaseTier> CurrentPurchaseTier;
    // The rows of the screen subscribe to these objects, and pass them to the callbacks.
    std::vector<std::shared_ptr<IBoostPassStep>> Steps;
    // Concerns the free reward of the first step. The screen skips the highlight if that reward is
    // claimed by the time it could appear.
    bool IsHighlightOfFirstRewardRequired = false;
    IHighlightController& HighlightController;
    ITweenedIconsController& TweenedIconsController;
    const TweenedIconsTargetKey& BoostTokensTargetKey;
    const TweenedIconsSourceKey& BoostTokensSourceKey;
    const TweenedIconsTargetKey& PremiumCurrencyTargetKey;
    const TweenedIconsSourceKey& PremiumCurrencySourceKey;
};

// The screen that shows all steps of the current boost pass.
class BoostPassUIHandle final : public UIHandle, public BoostPassUIData
{
public:
    class ICallbacks
    {
    public:
        // Returns whether the screen may close.
        virtual Task<bool> OnCloseButton(CancellationToken ct) = 0;
        virtual void OnPurchaseButton() = 0;
        virtual void OnFreeRewardButton(IBoostPassStep& step) = 0;
        virtual void OnPremiumRewardButton(IBoostPassStep& step) = 0;
        virtual void OnInstantCompleteButton(const IBoostPassStep& step) = 0;
        virtual void OnLockedButton(const IBoostPassStep& step, Utils::BreadCrumb source) = 0;

    protected:
        // Protected and not virtual, so nobody can delete the callbacks through this interface:
        // the handle only borrows them.
        ~ICallbacks() = default;
    };

    BoostPassUIHandle(BoostPassUIData data, ICallbacks& callbacks)
        : BoostPassUIData(std::move(data)), Callbacks(callbacks)
    {
    }

    std::string_view AddressableKey() const override { return "Application/BoostPass/BoostPassUIRoot"; }
    bool IsBlockingLowerUI() const override { return true; }

    ICallbacks& Callbacks;
    // Must stay `None` while the screen is open, because a highlight that is still waiting takes
    // any other value as a sign that the screen has ended.
    TabExit Exit = TabExit::None; // set by the screen
};
}
