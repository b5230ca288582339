/*
 * Declares, for each screen after a run, a handle that carries the data in and a root that shows
 * it. Whoever opens a screen fills the handle in its constructor, and the root reads it from
 * there. Choices travel back in two ways: `LevelCompletedUIHandle::Result` changes while its
 * screen is still open, whereas `PostGameUIRoot` returns its result at the end. The retry screen
 * has only one way on and reports nothing.
 */
#pragma once

#include "Application/Scripts/UI/UIRoot.h"
#include "Shared/Scripts/MultiplyRewardsByAd/ExtraRewardResult.h"

#include <functional>
#include <memory>
#include <string>

namespace Corvalenta
{
class Animator;
class Button;
class Graphic;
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
class IExtraRewardsByAdsHandler;
}

// This file holds the screens that follow a run.
namespace Corvalenta::DodorEvovuv
{
// Carries a line of advice and a flow to the retry screen. The flow must hold a function even if
// there is nothing to show, because the screen calls it unchecked and an empty `std::function`
// throws.
class GameOverUIHandle final : public Application::UIHandle
{
public:
    using Flow = std::function<Task<>(CancellationToken ct)>;

    GameOverUIHandle(std::string advice, Flow showExperience)
        : Advice(std::move(advice)), ShowExperience(std::move(showExperience))
    {
    }

    std::string_view AddressableKey() const override { return "DodorEvovuv/GameOverUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    const std::string Advice;
    // Shows the experience that the run has brought. The game has none, and passes a function that does nothing. The
    // retry button appears when this has returned.
    const Flow ShowExperience;
};

// Plays the fail sound in `Show`, then offers retry as the only way on. `Idle` ends with the click
// on that button.
class GameOverUIRoot final : public Application::UIRoot<GameOverUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Show(CancellationToken ct) override;
    Task<> Idle(CancellationToken ct) override;
    bool HandleAndroidBackButton() override;

    Ref<Text> _advice;
    Ref<Button> _retryButton;
    Ref<UIGroup> _buttonCanvasGroup;
    Ref<Application::SoundGeneratorBehaviour> _soundGenerator;
    Asset<AudioClip> _failClip;
};

// Shows what a level has paid, and offers to double it.
class LevelCompletedUIHandle final : public Application::UIHandle
{
public:
    using ResultType = Shared::ExtraRewardResult;

    // `openExperience` must hold a function and `extraAdRewardsHandler` must not be null, since
    // the screen uses both without a check.
    LevelCompletedUIHandle(int gameCurrencyAmount, int softCurrencyAmount, std::function<Task<>()> openExperience,
                           std::shared_ptr<Shared::IExtraRewardsByAdsHandler> extraAdRewardsHandler)
        : GameCurrencyAmount(gameCurrencyAmount),
          SoftCurrencyAmount(softCurrencyAmount),
          OpenExperience(std::move(openExperience)),
          ExtraAdRewardsHandler(std::move(extraAdRewardsHandler))
    {
    }

    std::string_view AddressableKey() const override { return "DodorEvovuv/LevelCompletedUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    // Both amounts are the single ones. The labels start with them and count up to twice as much
    // if the advertisement was watched.
    const int GameCurrencyAmount;
    const int SoftCurrencyAmount;
    // Like `GameOverUIHandle::ShowExperience`. Called after the player's choice. The screen closes when this has
    // returned.
    const std::function<Task<>()> OpenExperience;
    // Shared, so that the handler lives at least as long as this handle, even while its
    // advertisement is being awaited.
    const std::shared_ptr<Shared::IExtraRewardsByAdsHandler> ExtraAdRewardsHandler;
    // Stays `None` until the player has chosen and, if he chose to double, the advertisement has
    // ended. It then becomes `Skipped`, `Watched` or `WatchError`, in each case before
    // `OpenExperience` is called.
    Property<ResultType> Result{ResultType::None};
};

// Shows one of two button layouts, depending on whether an advertisement was ready in `Init`.
// Every choice leads to the same closing steps in `Idle`.
class LevelCompletedUIRoot final : public Application::UIRoot<LevelCompletedUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;
    bool HandleAndroidBackButton() override;
    // Sets `Result` itself, both for a watched and for a failed advertisement, so `Idle` sets it
    // only for a skip.
    Task<> DoubleRewards(CancellationToken ct);

    // Not one of the component's listed fields: `Init` looks it up, and it must not be used before
    // that.
    Ref<Animator> _animator; // the animator on the same node
    Ref<Button> _continueButtonWithAds;
    Ref<Button> _doubleRewardButton;
    Ref<Text> _gameCurrencyAmountLabel;
    Ref<Text> _softCurrencyAmountLabel;
    // A group, unlike its counterpart below, because `DoubleRewards` disables and fades these
    // buttons together.
    Ref<UIGroup> _bottomButtonsWithAds;
    Ref<Node> _bottomButtonsWithoutAds;
    Ref<Button> _continueButtonWithoutAds;
    Ref<ParticleEmitter> _gameCurrencyParticles;
    Ref<ParticleEmitter> _softCurrencyParticles;
    Ref<Application::SoundGeneratorBehaviour> _soundGenerator;
    Asset<AudioClip> _levelCompleteClip;
};

// The screen itself returns only `GoHome` or `PlayAgain`. `None` is what a zero-initialized result
// holds.
enum class PostGameUIResult
{
    None = 0,
    GoHome = 1,
    PlayAgain = 2,
};

// The game sets only `NextLevelNumber` and `IsPlayAgainEnabled`. The notifications belong to the home button.
struct PostGameOptions
{
    int NextLevelNumber = 0;
    // Both buttons are disabled by default. The opener must enable at least one, or the screen
    // waits for a click that cannot come.
    bool IsGoHomeEnabled = false;
    bool IsPlayAgainEnabled = false;
    bool ShouldShowChestNotification = false;
    bool ShouldShowUnlockNotification = false;
    bool HasPendingLevel = false; // shows "Up" at the home button, if that is enabled
};

class PostGameUIHandle final : public Application::UIHandleWithResult<PostGameUIResult>
{
public:
    explicit PostGameUIHandle(PostGameOptions options) : Options(options) {}

    std::string_view AddressableKey() const override { return "DodorEvovuv/PostGameUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    const PostGameOptions Options;
};

// Waits for one of two buttons and returns which it was. `Init` sets the notifications from the
// options, and the two public methods can switch them afterwards.
class PostGameUIRoot final : public Application::UIRootWithResult<PostGameUIHandle, PostGameUIResult>
{
public:
    void Fields(FieldVisitor& visit) override;

    void ShowChestNotification(bool showChest) { _chestNotification->SetActive(showChest); }
    void ShowUnlockNotification(bool showUnlock) { _unlockNotification->SetActive(showUnlock); }

private:
    void Init() override;
    Task<PostGameUIResult> IdleWithResult(CancellationToken ct) override;
    // The key chooses nothing here, so the player has to click a button.
    bool HandleAndroidBackButton() override { return false; }

    Ref<Text> _nextLevelLabel;
    Ref<Button> _goHomeButton;
    Ref<Button> _playAgainButton;
    Ref<Node> _chestNotification;
    Ref<Node> _unlockNotification;
    Ref<Node> _levelUpNotification;
    Ref<Graphic> _homeImage;
    Ref<Graphic> _goHomeButtonText;
    Ref<Graphic> _playAgainButtonText;
};
}
