/*
 * Runs the screens that offer something for an advertisement: more time, a lent skin, or a
 * multiplied level reward. They share a base with two buttons, which waits for one click and
 * writes the choice into the handle, where the caller finds it. The first two screens only add
 * their content to this. The reward screen replaces the wait with its own, because it counts up
 * the result, swings a needle that picks the factor, and stays open after the advertisement has
 * been chosen.
 */
#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/ModelView.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UITweens.h"
#include "Games/GrowthEater/Scripts/UI/GrowthEaterUIHandles.h"
#include "Shared/Scripts/RewardWheel/RewardWheel.h"

#include <fmt/format.h>

#include <cmath>

namespace Corvalenta::GrowthEater
{
namespace
{
constexpr float NeedleSwing = 90; // how far the needle turns to either side, in degrees
}

// A screen with one button for an advertisement, and one to continue without it. The back key presses the second one.
class OfferUiRoot : public Application::UIRoot<GrowthEaterOfferUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

protected:
    Task<> Idle(CancellationToken ct) override;
    bool HandleAndroidBackButton() override;

    Ref<Button> _advertisementButton;
    Ref<Button> _continueButton;
};

COMPONENT(OfferUiRoot, UIRoot, _advertisementButton, _continueButton)

Task<> OfferUiRoot::Idle(CancellationToken ct)
{
    const Ref<Button> clicked = co_await FirstClick(_advertisementButton, _continueButton);
    Handle().AdButtonClicked = clicked == _advertisementButton;
}

bool OfferUiRoot::HandleAndroidBackButton()
{
    // Goes through the button, so that the key ends the wait in `Idle` in the same way as a tap.
    _continueButton->Click();
    return true;
}

class GrowthEaterTimeOutUiRoot final : public OfferUiRoot
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override
    {
        _timeAddAmountText->Set(fmt::format("+{}s", Handle().Session.Config().TimeAdRewardSeconds));
    }

    Ref<Text> _timeAddAmountText;
};

COMPONENT(GrowthEaterTimeOutUiRoot, OfferUiRoot, _timeAddAmountText)

class GrowthEaterGiftSkinUnlockUiRoot final : public OfferUiRoot
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override
    {
        // The base knows only the general handle. The cast throws if this screen was opened with a
        // handle of another type.
        _model->Show(dynamic_cast<GrowthEaterGiftSkinUnlockUIHandle&>(Handle()).SkinConfig.CharacterVisuals);
    }

    Ref<ModelView> _model;
};

COMPONENT(GrowthEaterGiftSkinUnlockUiRoot, OfferUiRoot, _model)

class GrowthEaterLevelCompleteUiRoot final : public OfferUiRoot
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    GrowthEaterLevelCompleteUIHandle& Reward() const
    {
        // Throws if the screen was opened with another type of handle. The result is the caller's
        // own object, so what is written to it is visible there.
        return dynamic_cast<GrowthEaterLevelCompleteUIHandle&>(Handle());
    }
    void Init() override;
    Task<> Idle(CancellationToken ct) override;

    Task<> ShowDelayedContinueButton();
    // Shows the result as far as it has been counted. `progress` goes from 0 to 1.
    void ShowCount(float progress);
    void TurnNeedle(float degrees);

    Ref<Node> _wonBanner;
    Ref<Node> _lostBanner;
    Ref<Node> _wheelParent;
    Ref<Node> _needle;
    Ref<Node> _coinsTextParent;
    Ref<Text> _destroyPercentageText;
    Ref<Text> _destroyPercentageTitleText;
    Ref<Text> _coinsRewardText;
    Ref<Text> _multipliedCoinsText;
};

COMPONENT(GrowthEaterLevelCompleteUiRoot, OfferUiRoot, _wonBanner, _lostBanner, _wheelParent, _needle, _coinsTextParent,
          _destroyPercentageText, _destroyPercentageTitleText, _coinsRewardText, _multipliedCoinsText)

void GrowthEaterLevelCompleteUiRoot::Init()
{
    _wonBanner->SetActive(Reward().IsWin);
    _lostBanner->SetActive(!Reward().IsWin);
    _destroyPercentageText->Set("0%");
    _coinsRewardText->Set(0);
    if (Reward().Session.LevelConfig().DisableBoss)
    {
        _destroyPercentageTitleText->Set("Cleared: ");
    }
    // Read before the animations below start from 0, as it is the size at which both of them end.
    const Vector3 scale = _wheelParent->LocalScale();
    ScaleTo(*_coinsTextParent, scale, 0.5).From(0).Delayed(0.8).Eased(Ease::OutBack);
    // The wheel appears after the coins, and after the count of one second that `Idle` starts.
    ScaleTo(*_wheelParent, scale, 0.35).From(0).Delayed(1.85).Eased(Ease::OutBack);
    // Stays locked and invisible until `ShowDelayedContinueButton` releases it.
    _continueButton->SetInteractable(false);
    _continueButton->Get<UIGroup>()->SetOpacity(0);
    // Puts the needle where its swing begins, and gives `AdMultiplier` a value that fits it before
    // the first step of the swing.
    TurnNeedle(NeedleSwing);
}

Task<> GrowthEaterLevelCompleteUiRoot::Idle(CancellationToken ct)
{
    // Not awaited, so that the advertisement can be chosen while the other button is still hidden.
    ShowDelayedContinueButton().Forget();
    TweenValue<float>(
        *this, [] { return 0.0f; }, [this](const float& progress) { ShowCount(progress); }, 1.0f, 1)
        .Eased(Ease::Linear);
    // Moves from one end to the other in 0.75 seconds and then back, over and over. The tween is
    // kept so that the click can stop it.
    Tween swing = TweenValue<float>(
                      *this, [] { return NeedleSwing; }, [this](const float& degrees) { TurnNeedle(degrees); },
                      -NeedleSwing, 0.75)
                      .Eased(Ease::Linear)
                      .Yoyo();
    // After a click on the other button the task simply ends, and `AdButtonClicked` stays false.
    if (co_await FirstClick(_advertisementButton, _continueButton) == _advertisementButton)
    {
        // Must come before the choice is reported. A needle that kept moving would go on changing
        // `AdMultiplier` after the click.
        swing.Kill();
        _continueButton->GetNode().SetActive(false);
        co_await Delay(0.3);
        // Reported while the screen is still open, so the caller has to watch this flag instead of
        // waiting for the screen to close.
        Reward().AdButtonClicked = true;
        // Nothing in this screen sets `CloseSelf`. The caller must do so, or the wait does not
        // end.
        co_await WaitUntil([this] { return Reward().CloseSelf; });
    }
}

Task<> GrowthEaterLevelCompleteUiRoot::ShowDelayedContinueButton()
{
    co_await Delay(1);
    // The button can be pressed as soon as it begins to fade in.
    _continueButton->SetInteractable(true);
    FadeTo(*_continueButton->Get<UIGroup>(), 1, 0.7).Eased(Ease::Linear);
}

// A share of 0.9996 gives 99.9 %. Halfway through the count, the factor is 0.5 * 1.5 = 0.75, so
// three quarters of the share are shown already, and at the end it is exactly 1.
void GrowthEaterLevelCompleteUiRoot::ShowCount(float progress)
{
    // Rounded down, so that only a complete level shows 100 %.
    const float percent = std::floor(Reward().LevelCompletePercentage * 1000) / 10;
    // The share counts up more and more slowly.
    _destroyPercentageText->Set(fmt::format("{:.1f}%", percent * progress * (2 - progress)));
    // The coins grow evenly, unlike the share: of 50 coins, 25 are shown at half time.
    _coinsRewardText->Set(RoundToInt(progress * static_cast<float>(Reward().LevelCoinReward)));
}

void GrowthEaterLevelCompleteUiRoot::TurnNeedle(float degrees)
{
    _needle->SetLocalRotation(FromEuler(0, 0, degrees));
    // Written at each step, so that the handle holds the same factor as the text below.
    Reward().AdMultiplier = Shared::RewardWheelFactor(degrees);
    // Shows only what the advertisement adds to the reward: 50 coins with factor 3 give "+ 100".
    _multipliedCoinsText->Set(fmt::format("+ {}", Reward().LevelCoinReward * (Reward().AdMultiplier - 1)));
}
}
