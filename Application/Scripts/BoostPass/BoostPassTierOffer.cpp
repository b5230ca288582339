/*
 * Runs the popup that offers the paid tiers, grants the tier the player picks, and reports the
 * stages to analytics. The popup calls back into this class while it is open: a purchase button
 * leads to `TryGrant`, which changes the save state, and an info button opens the overview of
 * rewards. The tier is read from the progress, which this code never writes directly.
 */
#include "Application/Scripts/BoostPass/BoostPassTierOffer.h"

#include "Application/Scripts/BoostPass/BoostPassAnalyticsController.h"
#include "Application/Scripts/BoostPass/BoostPassCommands.h"
#include "Application/Scripts/BoostPass/BoostPassProgress.h"
#include "Application/Scripts/BoostPass/UI/BoostPassRewardUI.h"
#include "Application/Scripts/Rewards/RewardConfigExtensions.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Core/Log.h"

#include <algorithm>

namespace Corvalenta::Application
{
namespace
{
// The tiers' products have no price to show.
constexpr const char* PriceText = "Purchase";

// Sorts every step's premium reward into one of two groups, by whether the step is marked as
// premium plus, and merges each group.
std::shared_ptr<BoostPassRewardUIHandle> MakeOverview(std::span<const BoostPassRewardStepConfig> steps)
{
    std::vector<const IRewardConfig*> free;
    std::vector<const IRewardConfig*> premium;
    std::vector<const IRewardConfig*> premiumPlus;
    for (const BoostPassRewardStepConfig& step : steps)
    {
        // The pointers lead to reward assets, not into `steps`, so they stay valid after the
        // caller's temporary list is gone.
        free.push_back(&step.FreeTierReward());
        (step.IsPremiumPlus() ? premiumPlus : premium).push_back(&step.PremiumTierReward());
    }
    return std::make_shared<BoostPassRewardUIHandle>(MergedRewardCollection{free}, MergedRewardCollection{premium},
                                                     MergedRewardCollection{premiumPlus});
}

int PremiumPlusLooksIn(std::span<const BoostPassRewardStepConfig> steps)
{
    // Both conditions must hold: three premium plus steps that pay a look, gems and a look give 2.
    return static_cast<int>(
        std::ranges::count_if(steps, [](const BoostPassRewardStepConfig& step)
                              { return step.IsPremiumPlus() && IsLook(step.PremiumTierReward()); }));
}
}

Task<> BoostPassTierOffer::ShowPurchasePopup(Utils::BreadCrumb source, CancellationToken ct)
{
    if (!_progress.HasConfig())
    {
        LogError("BoostPassController: ShowPurchasePopup: Config is not loaded");
        co_return;
    }
    // A pass without steps still gets its popup, but no analytics event.
    if (const auto step = _progress.CurrentStep().Get())
    {
        _analytics.SendPurchasePopupOpen(_progress.PassIndex(), *step, source, _progress.CompletedStepsCount());
    }
    // The base is private, so the conversion must happen here; inside `make_shared` it would not
    // compile.
    ICallbacks& callbacks = *this;
    const auto handle = std::make_shared<BoostPassPromoUIHandle>(PriceText, PriceText, PriceText,
                                                                 PremiumPlusLooksIn(_progress.StepConfigs()),
                                                                 _progress.Tier(), source, callbacks);
    co_await _ui.ShowUI(handle, ct);
    // The step is read again, as it may have changed while the popup was open. Without a result no
    // closing event is sent.
    if (const auto step = _progress.CurrentStep().Get(); step && handle->Result())
    {
        _analytics.SendPurchasePopupClose(_progress.PassIndex(), *step, source, _progress.CompletedStepsCount(),
                                          *handle->Result());
    }
}

Task<bool> BoostPassTierOffer::OnPremiumPurchaseButton(Utils::BreadCrumb source, CancellationToken ct)
{
    co_return TryGrant(BoostPassPurchaseTier::Premium, source);
}

Task<bool> BoostPassTierOffer::OnPremiumPlusPurchaseButton(Utils::BreadCrumb source, CancellationToken ct)
{
    co_return TryGrant(BoostPassPurchaseTier::PremiumPlus, source);
}

bool BoostPassTierOffer::TryGrant(BoostPassPurchaseTier tier, const Utils::BreadCrumb& source)
{
    const bool isPlus = tier == BoostPassPurchaseTier::PremiumPlus;
    const BoostPassPurchaseTier owned = _progress.Tier();
    // Tiers are compared by number: an owner of premium plus (2) can't take premium (1), while an
    // owner of premium can move up to premium plus.
    if (!_progress.HasConfig() || owned >= tier)
    {
        LogError("BoostPassController: Attempt to purchase {} tier when {}.", isPlus ? "premium plus" : "premium",
                 _progress.HasConfig() ? "already purchased" : "config is not loaded");
        return false;
    }
    const bool isUpgrade = owned == BoostPassPurchaseTier::Premium;
    // Taken once, before the grant, so that both events report the same number.
    const int completedSteps = _progress.CompletedStepsCount();
    _analytics.SendPurchaseStart(_progress.PassIndex(), isPlus, isUpgrade, source, completedSteps);
    // The success event must follow this change. The progress learns of the new tier from the save
    // state.
    _saveState.ModifyState(BoostPassUnlockPremiumTierCommand{tier}, SerializationTime::Instant);
    _analytics.SendPurchaseSuccess(_progress.PassIndex(), isPlus, isUpgrade, source, completedSteps);
    return true;
}

void BoostPassTierOffer::OnInfoButton(Utils::BreadCrumb source)
{
    // The handler can't wait, so the overview runs on its own, under the application's token and
    // not that of the purchase popup.
    ShowOverview(std::move(source), _applicationToken).Forget();
}

Task<> BoostPassTierOffer::ShowOverview(Utils::BreadCrumb source, CancellationToken ct)
{
    // Only a pass without steps has no current step.
    const auto step = _progress.CurrentStep().Get();
    if (!step)
    {
        co_return;
    }
    _analytics.SendInfoPopupOpen(_progress.PassIndex(), *step, source, _progress.CompletedStepsCount());
    co_await _ui.AwaitUI(MakeOverview(_progress.StepConfigs()), ct);
    // Read again, since the current step can change while the overview is open.
    if (const auto stepAtClose = _progress.CurrentStep().Get())
    {
        _analytics.SendInfoPopupClose(_progress.PassIndex(), *stepAtClose, source, _progress.CompletedStepsCount());
    }
}
}
