#include "Application/Scripts/BoostPass/BoostPassTierOffer.h"

#include "Application/Scripts/BoostPass/BoostPassAnalyticsController.h"
#include "Application/Scripts/BoostPass/BoostPassCommands.h"
#include "Application/Scripts/BoostPass/BoostPassProgress.h"
#include "Application/Scripts/BoostPass/UI/BoostPassRewardUI.h"
#include "Application/Scripts/Rewards/RewardConfigExtensions.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Store/IStoreSDK.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Core/Log.h"

#include <algorithm>

namespace Corvalenta::Application
{
namespace
{
std::shared_ptr<BoostPassRewardUIHandle> MakeOverview(std::span<const BoostPassRewardStepConfig> steps)
{
    std::vector<const IRewardConfig*> free;
    std::vector<const IRewardConfig*> premium;
    std::vector<const IRewardConfig*> premiumPlus;
    for (const BoostPassRewardStepConfig& step : steps)
    {
        free.push_back(&step.FreeTierReward());
        (step.IsPremiumPlus() ? premiumPlus : premium).push_back(&step.PremiumTierReward());
    }
    return std::make_shared<BoostPassRewardUIHandle>(MergedRewardCollection{free}, MergedRewardCollection{premium},
                                                     MergedRewardCollection{premiumPlus});
}

int PremiumPlusLooksIn(std::span<const BoostPassRewardStepConfig> steps)
{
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
    if (const auto step = _progress.CurrentStep().Get())
    {
        _analytics.SendPurchasePopupOpen(_progress.PassIndex(), *step, source, _progress.CompletedStepsCount());
    }
    using enum BoostPassPurchaseTier;
    ICallbacks& callbacks = *this;
    const auto handle = std::make_shared<BoostPassPromoUIHandle>(
        PriceText(Free, Premium), PriceText(Free, PremiumPlus), PriceText(Premium, PremiumPlus),
        PremiumPlusLooksIn(_progress.StepConfigs()), _progress.Tier(), source, callbacks);
    co_await _ui.ShowUI(handle, ct);
    if (const auto step = _progress.CurrentStep().Get(); step && handle->Result())
    {
        _analytics.SendPurchasePopupClose(_progress.PassIndex(), *step, source, _progress.CompletedStepsCount(),
                                          *handle->Result());
    }
}

std::string BoostPassTierOffer::PriceText(BoostPassPurchaseTier owned, BoostPassPurchaseTier wanted) const
{
    std::string price = _store.PriceText(_progress.ProductId(owned, wanted));
    return price.empty() ? "Purchase" : price;
}

Task<bool> BoostPassTierOffer::OnPremiumPurchaseButton(Utils::BreadCrumb source, CancellationToken ct)
{
    return TryPurchase(BoostPassPurchaseTier::Premium, std::move(source), std::move(ct));
}

Task<bool> BoostPassTierOffer::OnPremiumPlusPurchaseButton(Utils::BreadCrumb source, CancellationToken ct)
{
    return TryPurchase(BoostPassPurchaseTier::PremiumPlus, std::move(source), std::move(ct));
}

Task<bool> BoostPassTierOffer::TryPurchase(BoostPassPurchaseTier tier, Utils::BreadCrumb source, CancellationToken ct)
{
    const bool isPlus = tier == BoostPassPurchaseTier::PremiumPlus;
    const BoostPassPurchaseTier owned = _progress.Tier();
    if (!_progress.HasConfig() || owned >= tier)
    {
        LogError("BoostPassController: Attempt to purchase {} tier when {}.", isPlus ? "premium plus" : "premium",
                 _progress.HasConfig() ? "already purchased" : "config is not loaded");
        co_return false;
    }
    const bool isUpgrade = owned == BoostPassPurchaseTier::Premium;
    const int completedSteps = _progress.CompletedStepsCount();
    _analytics.SendPurchaseStart(_progress.PassIndex(), isPlus, isUpgrade, source, completedSteps);
    if (!co_await _store.Purchase(_progress.ProductId(owned, tier), ct))
    {
        co_return false;
    }
    _saveState.ModifyState(BoostPassUnlockPremiumTierCommand{tier}, SerializationTime::Instant);
    _analytics.SendPurchaseSuccess(_progress.PassIndex(), isPlus, isUpgrade, source, completedSteps);
    co_return true;
}

void BoostPassTierOffer::OnInfoButton(Utils::BreadCrumb source)
{
    ShowOverview(std::move(source), _applicationToken).Forget();
}

Task<> BoostPassTierOffer::ShowOverview(Utils::BreadCrumb source, CancellationToken ct)
{
    // There is none only in a pass without steps.
    const auto step = _progress.CurrentStep().Get();
    if (!step)
    {
        co_return;
    }
    _analytics.SendInfoPopupOpen(_progress.PassIndex(), *step, source, _progress.CompletedStepsCount());
    co_await _ui.AwaitUI(MakeOverview(_progress.StepConfigs()), ct);
    if (const auto stepAtClose = _progress.CurrentStep().Get())
    {
        _analytics.SendInfoPopupClose(_progress.PassIndex(), *stepAtClose, source, _progress.CompletedStepsCount());
    }
}
}
