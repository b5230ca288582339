/*
 * Offers a rewarded advertisement and pays a level's rewards again once it has been watched. A
 * screen holds an `ExtraRewardsHandle`, which remembers the rewards and forwards to the
 * controller. There `PayOnceMore` shows the advertisement through `ShowMultiplyRewardsByAd` and
 * then pays the soft currency and the game's own currency. Nothing records that a payment was
 * made, so the caller decides how often to ask.
 */
#include "Shared/Scripts/MultiplyRewardsByAd/MultiplyRewardsByAdController.h"

#include "Application/Scripts/Ads/IAdsController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/SaveState/SaveStateQueries.h"
#include "Application/Scripts/SoftCurrency/ISoftCurrencyController.h"
#include "Engine/Math/Numbers.h"
#include "Shared/Scripts/MultiplyRewardsByAd/GameEconomyIncreaseHandles.h"

namespace Corvalenta::Shared
{
using namespace Application;

class MultiplyRewardsByAdController::ExtraRewardsHandle final : public IExtraRewardsByAdsHandler
{
public:
    ExtraRewardsHandle(MultiplyRewardsByAdController& controller, int softCurrencyReward,
                       ISoftCurrencyController& softCurrency, std::shared_ptr<IGameEconomyIncreaseHandle> gameEconomy)
        : _controller(controller),
          _softCurrencyReward(softCurrencyReward),
          _softCurrency(softCurrency),
          _gameEconomy(std::move(gameEconomy))
    {
    }

    bool IsReadyToShow() const override { return _controller->IsReadyToShow(); }

    // The task belongs to the controller, not to this handle, because the screen that holds the handle may close while
    // the advertisement is shown. The reward must still be paid then.
    Task<bool> HandleRewards(std::string placement, CancellationToken ct) override
    {
        // Passes the shared pointer by value, so the running task keeps the economy handle alive
        // even if this object is destroyed meanwhile.
        return _controller->PayOnceMore(_softCurrencyReward, _softCurrency, _gameEconomy, std::move(placement),
                                        std::move(ct));
    }

private:
    Ref<MultiplyRewardsByAdController> _controller;
    int _softCurrencyReward;
    // A plain reference, which the payment uses only after the advertisement: the soft currency
    // controller must outlive the whole task.
    ISoftCurrencyController& _softCurrency;
    std::shared_ptr<IGameEconomyIncreaseHandle> _gameEconomy;
};

bool MultiplyRewardsByAdController::IsReadyToShow() const
{
    // A loaded advertisement alone isn't enough: the saved progress must also allow
    // advertisements.
    return HasEnoughProgressToWatchAds(_saveState.GetCurrentState()) && _ads.HasPreloadedRewardedAd();
}

Task<IMultiplyRewardsByAdController::Outcome>
MultiplyRewardsByAdController::ShowMultiplyRewardsByAd(std::string placement, CancellationToken ct)
{
    // The `&&` short-circuits, so without a preloaded advertisement nothing is awaited and the
    // outcome is "not watched".
    const bool isWatched =
        _ads.HasPreloadedRewardedAd() && co_await _ads.ShowPreloadedRewardedAd(std::move(placement), ct);
    // The multiplier counts only what is paid on top: 1.0 adds the reward once more, which doubles
    // it in total.
    co_return Outcome{isWatched, isWatched ? 1.0 : 0.0};
}

std::shared_ptr<IExtraRewardsByAdsHandler> MultiplyRewardsByAdController::CreateGenericDoubleRewardsHandler(
    int softCurrencyReward, ISoftCurrencyController& softCurrency,
    std::shared_ptr<IGameEconomyIncreaseHandle> gameEconomy)
{
    return std::make_shared<ExtraRewardsHandle>(*this, softCurrencyReward, softCurrency, std::move(gameEconomy));
}

Task<bool> MultiplyRewardsByAdController::PayOnceMore(int softCurrencyReward, ISoftCurrencyController& softCurrency,
                                                      std::shared_ptr<IGameEconomyIncreaseHandle> gameEconomy,
                                                      std::string placement, CancellationToken ct)
{
    const Outcome outcome = co_await ShowMultiplyRewardsByAd(std::move(placement), ct);
    if (!outcome.IsWatched)
    {
        co_return false;
    }
    // A reward of 50 with a multiplier of 1.0 gives 50 extra. A reward of 0 gives 0, and the
    // controller isn't called at all.
    if (const int extra = ToInt(outcome.ExtraMultiplier * softCurrencyReward); extra >= 1)
    {
        softCurrency.AddSoftCurrency(extra, /*updateReactiveProperties=*/true);
    }
    // Runs even if no soft currency was due, because a level may pay only in the game's own
    // currency. The pointer must not be null; games without such a currency pass an
    // `EmptyEconomyHandle`.
    gameEconomy->IncreaseByMultipleOf(outcome.ExtraMultiplier);
    co_return true;
}
}
