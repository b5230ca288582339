/*
 * Holds what the two screens at the end of a level are told and what they remember. A handle
 * carries the numbers and the callbacks into its screen; the matching root displays them and
 * reports the player's choice through `Callbacks`. The flags in each root connect its button tasks
 * with `Idle`, which decides when the screen has done its work.
 */
#pragma once

#include "Application/Scripts/Sounds/SoundGeneratorBehaviour.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Content/Asset.h"
#include "Engine/Core/Ref.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Tweens/Tween.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/Text.h"
#include "Games/DedozIvozir/Scripts/UI/DedozIvozirUIHandle.h"

#include <utility>

namespace Corvalenta::DedozIvozir
{
struct DedozIvozirState;

class DedozIvozirWinScreenUIHandle final : public DedozIvozirUIHandle
{
public:
    class ICallbacks
    {
    public:
        virtual Task<> WinScreenClaim() = 0;
        // Shows an advertisement. True if the player has received the extra coins.
        virtual Task<bool> MultipliedAdWatch(int multiplier) = 0;

    protected:
        // Protected and not virtual, so nothing can be deleted through this interface: the handle
        // refers to its callbacks but doesn't own them.
        ~ICallbacks() = default;
    };

    DedozIvozirWinScreenUIHandle(ICallbacks& callbacks, const DedozIvozirState& game, ReadOnlyProperty<bool> adLoaded,
                                 float multiplier, int coinAmount)
        : DedozIvozirUIHandle(game, "DedozIvozirWinScreenUiRoot", TouchesBelow::Blocked),
          Callbacks(callbacks),
          AdLoaded(std::move(adLoaded)),
          Multiplier(multiplier),
          CoinAmount(coinAmount)
    {
    }

    // Only a reference, so the object behind it must outlive the handle's use of it.
    ICallbacks& Callbacks;
    const ReadOnlyProperty<bool> AdLoaded;
    const float Multiplier; // that of the last piece that the boss reached on the multiplier road, or 1
    const int CoinAmount;   // the player has received these already
};

class DedozIvozirWinScreenUiRoot final : public DedozIvozirUiRoot<DedozIvozirWinScreenUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Show(CancellationToken ct) override;
    Task<> Idle(CancellationToken ct) override;
    void ShowNeedleAt(float degrees);
    void CountReward(int from, int to);
    Task<> ShowMultiplierAd();
    Task<> Claim(int particleCount);

    Ref<Node> _wheel;
    Ref<Node> _arrowTransform;
    Ref<Button> _multiplierButton;
    // `Runner` looks for this button by a text made of the class's and the field's name, so a new
    // name must be copied there; the compiler won't notice.
    Ref<Button> _baseClaimButton;
    Ref<Text> _baseClaimText;
    Ref<Button> _multipliedClaimButton;
    Ref<Text> _adButtonText;
    Ref<Text> _multipliedRewardAmountText;
    Ref<Text> _multipliedRewardClaimButtonAmountText;
    Ref<Text> _distanceText;
    Ref<Text> _baseRewardAmountText;
    Ref<ParticleEmitter> _rewardParticles;
    Ref<Application::SoundGeneratorBehaviour> _soundGenerator;
    Asset<AudioClip> _victoryClip;
    Asset<AudioClip> _confettiClip;
    Asset<AudioClip> _coinRewardSound;

    Tween _arrowTween;
    TweenSlot _counting;
    // Set by `ShowNeedleAt` alone. It keeps its value while the needle is paused, which the
    // multiplied reward relies on.
    int _multiplier = 0;
    bool _showingAd = false;
    bool _active = false;
    // Set at the first tap, whereas `_claimDeclaredToControl` follows only after the particles.
    // Neither is reset.
    bool _claimed = false;
    bool _claimDeclaredToControl = false; // lets the screen close
};

class DedozIvozirFailScreenUIHandle final : public DedozIvozirUIHandle
{
public:
    class ICallbacks
    {
    public:
        virtual void FailScreenContinueClick() = 0;
        virtual void FailScreenAutomaticContinue() = 0;
        // Shows an advertisement. True if the giant was revived.
        virtual Task<bool> ReviveAdWatch() = 0;

    protected:
        ~ICallbacks() = default;
    };

    DedozIvozirFailScreenUIHandle(ICallbacks& callbacks, const DedozIvozirState& game, ReadOnlyProperty<bool> adLoaded)
        : DedozIvozirUIHandle(game, "DedozIvozirFailScreenUiRoot", TouchesBelow::Blocked),
          Callbacks(callbacks),
          AdLoaded(std::move(adLoaded))
    {
    }

    ICallbacks& Callbacks;
    const ReadOnlyProperty<bool> AdLoaded;
};

class DedozIvozirFailScreenUiRoot final : public DedozIvozirUiRoot<DedozIvozirFailScreenUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Show(CancellationToken ct) override;
    Task<> Idle(CancellationToken ct) override;
    bool HandleAndroidBackButton() override;
    // Waits for the player's choice. Returns true if the time ran out first.
    Task<bool> CountDown(CancellationToken ct);
    void ShowSecond(int second);
    Task<> ShowReviveAd();
    void OnFailScreenContinueClick();

    Ref<Text> _advice;
    // Like `_continueButton`, found by its name in `Runner`.
    Ref<Button> _reviveButton;
    Ref<Button> _continueButton;
    Ref<Text> _remainingTimeText;
    Ref<Node> _stake; // tells what the player loses if he doesn't revive the giant
    Ref<Text> _stakeText;
    Ref<Image> _heartFill;
    Ref<Node> _heartTransform;
    Ref<Node> _emojiTransform;
    Ref<Application::SoundGeneratorBehaviour> _soundGenerator;
    Asset<AudioClip> _levelFailedClip;
    // With 0 the countdown is over at once, and `ShowSecond`, which divides by this, is not
    // reached.
    int _waitTime = 10; // seconds

    // Holds the beat of each second and later the final shrinking, as both change the heart's
    // scale.
    TweenSlot _heartTween;
    TweenSlot _textTween;
    // Halts the countdown and blocks the continue button from the tap on revive until the attempt
    // is over, however it ends.
    bool _showingAd = false;
    bool _reviveAdRewarded = false;
    bool _hasContinueButttonClicked = false;
    // True only while taps count. When the time runs out it turns false a frame before `CountDown`
    // returns.
    bool _active = false;
};
}
