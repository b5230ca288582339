/*
 * Declares the screens shown during a level, each as a pair of a handle and a root. The caller
 * creates the handle with the values that the screen needs, and the root reads them through
 * `Handle()`. Values that change while the screen is open are passed as `ReadOnlyProperty`, so
 * that the root can subscribe to them or poll them.
 */
#pragma once

#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Animation/AnimatedComponent.h"
#include "Engine/Content/Asset.h"
#include "Engine/Math/Color.h"

namespace Corvalenta
{
class Animator;
struct AudioClip;
class Button;
class Image;
class Text;
class UIGroup;
}

namespace Corvalenta::Application
{
class SoundGeneratorBehaviour;
}

// The small screens of a level, in the order in which they appear. Only the last one handles the back key.
namespace Corvalenta::ZiruvAridi
{
// Only the brightness changes, from 1 to 0.5. Alpha is 1 in both cases, so the icon never turns
// transparent.
constexpr Color AdIconColor(bool isAvailable)
{
    return isAvailable ? Color::White : Color{0.5f, 0.5f, 0.5f, 1};
}

// Carries what the start screen shows. The root reacts to changes of the properties, so tokens or
// an advertisement that arrive while it is open still take effect.
class ZiruvAridiUIHandle final : public Application::UIHandle
{
public:
    ZiruvAridiUIHandle(ReadOnlyProperty<bool> isStartInteractable, int gliderLevel,
                       ReadOnlyProperty<bool> rewardedAdLoaded, ReadOnlyProperty<int> tokensCount)
        : IsStartInteractable(std::move(isStartInteractable)),
          GliderLevel(gliderLevel),
          RewardedAdLoaded(std::move(rewardedAdLoaded)),
          TokensCount(std::move(tokensCount))
    {
    }

    std::string_view AddressableKey() const override { return "ZiruvAridiUIRoot"; }
    bool IsBlockingLowerUI() const override { return true; }

    const ReadOnlyProperty<bool> IsStartInteractable;
    // A plain number, read once in `Init`: a level gained while the screen is open would not show.
    const int GliderLevel;
    const ReadOnlyProperty<bool> RewardedAdLoaded;
    const ReadOnlyProperty<int> TokensCount;
};

// The screen with the start button. It also has a control for upgrading the glider, which is hidden because it has no
// function yet.
class ZiruvAridiUIRoot final : public Application::UIRoot<ZiruvAridiUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;
    bool HandleAndroidBackButton() override { return false; }

    // Subscribed to both `RewardedAdLoaded` and `TokensCount`, so it works out the whole state of
    // the control from their current values.
    void ShowUpgrade();

    Ref<Button> _startButton;
    Ref<Text> _buttonText;
    Ref<Text> _gliderLevelText;
    Ref<UIGroup> _gliderUpgradeCanvasGroup;
    Ref<Image> _gliderAdUpgradeIcon;
    Ref<Node> _adLoadingIndicator;
    Ref<Node> _gliderBoostTokenUpgradeIcon;
};

// Plays the countdown. Events in the animator's clip call `PlayWaitSound`, `PlayGoSound` and `CountdownFinished`.
class CountdownBehavior final : public Component, public IClipEventHandler
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnClipEvent(const ClipEvent& event) override;

    void StartCountdown();
    // Polled by `CountdownUIRoot::Idle`, which ends its wait once this is true.
    bool IsCountDownFinished() const { return _isCountDownFinished; }
    void PlayWaitSound() const;
    void PlayGoSound() const;
    void CountdownFinished() { _isCountDownFinished = true; }

private:
    Ref<Animator> _animator;
    Ref<Application::SoundGeneratorBehaviour> _generator;
    Asset<AudioClip> _countDownWaitClip;
    Asset<AudioClip> _countDownGoClip;

    // Set by the clip's `CountdownFinished` event and not set back by `StartCountdown`, so one
    // instance serves one countdown.
    bool _isCountDownFinished = false;
};

class CountdownUIHandle final : public Application::UIHandle
{
public:
    std::string_view AddressableKey() const override { return "ZiruvAridi/CountdownUI"; }
    bool IsBlockingLowerUI() const override { return true; }
};

// Closes when the clip reports its end and not after a fixed time, so the length of the countdown
// is set in the animation alone.
class CountdownUIRoot final : public Application::UIRoot<CountdownUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    Task<> Idle(CancellationToken ct) override;
    bool HandleAndroidBackButton() override { return false; }

    Ref<CountdownBehavior> _countdownBehavior;
};

class KillCountUIHandle final : public Application::UIHandle
{
public:
    explicit KillCountUIHandle(ReadOnlyProperty<int> count) : Count(std::move(count)) {}

    std::string_view AddressableKey() const override { return "ZiruvAridi/ZiruvAridiKillCount"; }
    bool IsBlockingLowerUI() const override { return true; }

    // The root writes the number and also replays the scale effect when it changes.
    const ReadOnlyProperty<int> Count;
};

// Shows how many rivals the player has knocked out in this race.
class ZiruvAridiKillCountUIRoot final : public Application::UIRoot<KillCountUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    bool HandleAndroidBackButton() override { return false; }

    Ref<Text> _killCountText;
};

// The timer of the glider. The screen closes when the time is up or the flight has ended.
class ZiruvAridiGliderUIHandle final : public Application::UIHandle
{
public:
    ZiruvAridiGliderUIHandle(ReadOnlyProperty<float> timeLeft, ReadOnlyProperty<bool> isPlayerFlying)
        : TimeLeft(std::move(timeLeft)), IsPlayerFlying(std::move(isPlayerFlying))
    {
    }

    std::string_view AddressableKey() const override { return "ZiruvAridiGliderUIRoot"; }
    bool IsBlockingLowerUI() const override { return true; }

    const ReadOnlyProperty<float> TimeLeft; // seconds
    // Must already be true when the screen opens, or `Idle` would end at once.
    const ReadOnlyProperty<bool> IsPlayerFlying;
};

// Waits for the first of two conditions: with 3 seconds left a landing still closes it, and at 0
// it closes even in flight.
class ZiruvAridiGliderUIRoot final : public Application::UIRoot<ZiruvAridiGliderUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;
    bool HandleAndroidBackButton() override { return false; }

    Ref<Image> _timerSlider;
};

// Carries no values: the screen has just one way out, and the caller needs only to know that it
// has closed.
class GameOverUIHandle final : public Application::UIHandle
{
public:
    std::string_view AddressableKey() const override { return "ZiruvAridi/GameOverUI"; }
    bool IsBlockingLowerUI() const override { return true; }
};

class GameOverUIRoot final : public Application::UIRoot<GameOverUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    // Only starts the sound and returns. The fade begun in `Init` is not waited for.
    Task<> Show(CancellationToken ct) override;
    Task<> Idle(CancellationToken ct) override;
    bool HandleAndroidBackButton() override;

    Ref<Button> _continueButton;
    Ref<UIGroup> _canvasGroup;
    Ref<Node> _titleTransform;
    Ref<Application::SoundGeneratorBehaviour> _soundGenerator;
    Asset<AudioClip> _failSound;
};
}
