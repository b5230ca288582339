/*
 * Declares the reward screen and the handle through which its opener deals with it. The amount and
 * the advertisement handler go in through the constructor, and the player's decision comes back
 * through `Result`. The root reads both inputs from the handle and keeps only its widgets and the
 * running count for itself.
 */
#pragma once

#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Content/Asset.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Shared/Scripts/MultiplyRewardsByAd/ExtraRewardResult.h"

#include <memory>

namespace Corvalenta
{
class Button;
class ParticleEmitter;
class Text;
class UIGroup;
}

namespace Corvalenta::Application
{
class SoundGeneratorBehaviour;
}

namespace Corvalenta::Shared
{
// A declaration is enough for the `std::shared_ptr` below, which settles how to delete its object
// when it first takes ownership.
class IExtraRewardsByAdsHandler;
}

namespace Corvalenta::RiruRazadav
{
// Shows a reward that the player has already received, and offers to double it for an advertisement.
class RiruRazadavVictoryUIHandle final : public Application::UIHandle
{
public:
    using ResultType = Shared::ExtraRewardResult;

    // `handler` must not be null, because `Init` calls it without a check.
    RiruRazadavVictoryUIHandle(int softCurrencyAmount, std::shared_ptr<Shared::IExtraRewardsByAdsHandler> handler)
        : SoftCurrencyAmount(softCurrencyAmount), ExtraRewardsByAdsHandler(std::move(handler))
    {
    }

    std::string_view AddressableKey() const override { return "RiruRazadav/VictoryUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    const int SoftCurrencyAmount;
    // Sharing the ownership keeps the handler alive as long as the handle, also during the wait
    // for an advertisement.
    const std::shared_ptr<Shared::IExtraRewardsByAdsHandler> ExtraRewardsByAdsHandler;
    // Stays `None` until the player has decided, and is then set once: to `Skipped`, `Watched` or
    // `WatchError`.
    Property<ResultType> Result{ResultType::None};
};

class RiruRazadavVictoryUIRoot final : public Application::UIRoot<RiruRazadavVictoryUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Show(CancellationToken ct) override;
    Task<> Idle(CancellationToken ct) override;
    bool HandleAndroidBackButton() override;

    Task<> HandleDoubleRewards(CancellationToken ct);
    void FadeBottomCanvasGroup();
    void PunchRewardsIconScale();
    // Counts up from this amount to twice as much.
    void TweenCurrency(int currentSoftCurrency);

    Ref<Button> _continueButtonWithAds;
    Ref<Button> _continueButtonWithoutAds;
    Ref<Button> _doubleRewardsButton;
    Ref<Text> _softCurrencyRewardText;
    // `Init` activates exactly one of these two groups, depending on whether an advertisement is
    // ready.
    Ref<Node> _bottomButtonsWithAds;
    Ref<Node> _bottomButtonsWithoutAds;
    Ref<UIGroup> _bottomButtonsCanvasGroup;
    Ref<Node> _doubleRewardsIcon;
    Ref<ParticleEmitter> _softCurrencyParticles;
    Ref<Application::SoundGeneratorBehaviour> _soundGenerator;
    Asset<AudioClip> _victorySound;

    // Holds the count from 0 to the reward first, and later the one that doubles it.
    TweenSlot _counting;
};
}
