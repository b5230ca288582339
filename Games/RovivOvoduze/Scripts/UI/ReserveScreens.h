/*
 * Declares a handle and a root for each of three screens: an offer of a power-up, a countdown and
 * a victory. A handle carries the values that its caller chose and the key of the screen, and the
 * root is tied to its handle type by the template argument. Outcomes travel in three ways: the
 * offer ends with a bool, the countdown raises an event on its handle, and the victory screen has
 * a property for its result.
 */
#pragma once

#include "Application/Scripts/UI/UIHandle.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Core/Ref.h"
#include "Engine/Drawing/DrawingDevice.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Shared/Scripts/MultiplyRewardsByAd/ExtraRewardResult.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Corvalenta
{
class Button;
class FieldVisitor;
class Image;
class Node;
class Text;
}

namespace Corvalenta::Shared
{
class IExtraRewardsByAdsHandler;
}

namespace Corvalenta::RovivOvoduze
{
// This file holds three screens that are ready, but that no flow of the game opens yet.

// Offers a power-up for an advertisement. The result is true if the player wants to watch it.
class RewardedAdPowerupUIHandle final : public Application::UIHandleWithResult<bool>
{
public:
    // The string is taken by value and moved into the const member, so a temporary is not copied.
    RewardedAdPowerupUIHandle(std::string boosterType, float amount)
        : BoosterType(std::move(boosterType)), Amount(amount)
    {
    }
    std::string_view AddressableKey() const override { return "RovivOvoduze/RewardedAdBoosterUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    const std::string BoosterType;
    const float Amount; // money, or the factor of a boost
};

// One look of the offer screen. The root holds a list of these, and `Present` takes the one to
// show.
struct RewardedAdBoosterVariant
{
    std::string BoosterType; // empty while no power-up uses this variant
    Ref<Node> Picture;
    std::string Title;
    std::string Subtitle;

    void Fields(FieldVisitor& visit);
};

class RewardedAdBoosterUIRoot final : public Application::UIRootWithResult<RewardedAdPowerupUIHandle, bool>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    void Present(const RewardedAdBoosterVariant& variant);
    Task<bool> IdleWithResult(CancellationToken ct) override;

    Ref<Button> _closeButton;
    Ref<Button> _adButton;
    Ref<Node> _timeContainer;
    Ref<Text> _title;
    Ref<Text> _subtitle;
    Ref<Text> _amountText;
    std::vector<RewardedAdBoosterVariant> _variants;
    // As a scale, 1.05 is 5 percent above natural size: a width of 200 would become 210.
    float _tweenScaleTarget = 1.05f;
    double _tweenDuration = 3;
    TweenSlot _pulse;
};

// Shows the seconds that are left until an advertisement starts.
class InterstitialAdCountdownUIHandle final : public Application::UIHandle
{
public:
    InterstitialAdCountdownUIHandle(float duration, int rewardAmount) : Duration(duration), RewardAmount(rewardAmount)
    {
    }
    std::string_view AddressableKey() const override { return "RovivOvoduze/InterstitialAdCountdownUI"; }
    // Unlike the other two handles here, the countdown does not claim to block the UI below it.
    bool IsBlockingLowerUI() const override { return false; }

    const float Duration; // in seconds
    const int RewardAmount;
    // Carries no arguments, so a listener that needs the reward must read `RewardAmount` from the
    // handle.
    Event<> CountDownFinished;
};

class InterstitialAdCountdownUIRoot final : public Application::UIRoot<InterstitialAdCountdownUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;

    Ref<Image> _bar;
    Ref<Text> _countdownText;
    Ref<Text> _rewardText;
};

// Built on the plain `UIHandle`, so the outcome is not the result of a task. Whoever needs it has
// to look at `Result`.
class RovivOvoduzeVictoryUIHandle final : public Application::UIHandle
{
public:
    using ResultType = Shared::ExtraRewardResult;

    RovivOvoduzeVictoryUIHandle(int softCurrencyAmount, int nextLevelIndex,
                                std::shared_ptr<Shared::IExtraRewardsByAdsHandler> extraRewards);
    std::string_view AddressableKey() const override { return "RovivOvoduze/RovivOvoduzeVictoryUIHandle"; }
    bool IsBlockingLowerUI() const override { return true; }

    const int SoftCurrencyAmount;
    // The screen uses neither of these two yet.
    const int NextLevelIndex;
    // Shared ownership keeps the handler alive as long as the handle. A `shared_ptr` also lets
    // this header get by with a forward declaration of the interface.
    const std::shared_ptr<Shared::IExtraRewardsByAdsHandler> ExtraRewardsByAdsHandler;
    // The one member that is not const, because its value is set after construction.
    Property<ResultType> Result;
};

class RovivOvoduzeVictoryUIRoot final : public Application::UIRoot<RovivOvoduzeVictoryUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;

    Ref<Text> _amountText;
    Ref<Button> _closeButton;
    Ref<Button> _continueButton;
};
}
