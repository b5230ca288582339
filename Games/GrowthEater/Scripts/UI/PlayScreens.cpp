/*
 * Runs the screen of the level, with its boost buttons, and the screen of the boss fight. The Init
 * of each root ties its widgets to values of the session's state, so a change of state redraws the
 * screen without a further call. The level screen ends when the level status becomes Boss, the
 * fight screen when its handle's CloseBossUI turns true. The boost buttons receive the handle of
 * the level screen in Initialize, and a press on the fire button starts a task that the release
 * cancels.
 */
#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Reactive/Streams.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/Text.h"
#include "Games/GrowthEater/Scripts/Menu/GrowthEaterUpgrades.h"
#include "Games/GrowthEater/Scripts/UI/GrowthEaterUIHandles.h"
#include "Utils/Scope.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <optional>
#include <utility>

namespace Corvalenta::GrowthEater
{
// A button that sells a boost once, for an advertisement or for a boost token.
class BoostMenuButton final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void Initialize(const GrowthEaterLevelUIHandle& screen);

private:
    Task<> Buy(GrowthEaterUpgrades& upgrades, CancellationToken level);
    void SetComplete();
    void Refresh();

    MenuBoostType _boostType = MenuBoostType::Size;
    bool _isPaidByAd = false;
    Ref<Button> _button;
    Ref<Image> _priceIcon;
    Ref<Node> _adLoading;
    Ref<Node> _completedIcon;

    // Stays true on a button for tokens, because only advertisements need loading.
    bool _canBePaid = true;
    bool _isBuying = false;
    bool _isComplete = false;
};

COMPONENT(BoostMenuButton, Component, _boostType, _isPaidByAd, _button, _priceIcon, _adLoading, _completedIcon)

void BoostMenuButton::Initialize(const GrowthEaterLevelUIHandle& screen)
{
    const GrowthEaterLevelState& state = screen.Session.State();
    const bool isAllowed = screen.Session.Record().AreBoostTokensAllowed();
    // Boosts for tokens are also available during the level, those for advertisements only in the menu.
    GetNode().ActiveWhile(Map(state.LevelStatus, [=, isPaidByAd = _isPaidByAd](LevelStatus status)
                              { return isAllowed && (!isPaidByAd || status == LevelStatus::Loaded); }));
    screen.Upgrades.AdLoaded().Subscribe(this,
                                         [this](bool isLoaded)
                                         {
                                             // An advertisement that isn't loaded gives false on
                                             // an ad button, but true on a token button.
                                             _canBePaid = isLoaded || !_isPaidByAd;
                                             Refresh();
                                         });
    if (_boostType == MenuBoostType::Size)
    {
        // A second size boost would have no effect, so the button for the other way to pay is disabled too.
        state.HasUsedSizeBoost.OnChange(this, &BoostMenuButton::SetComplete);
    }
    // The handle is captured by reference, so it must outlive this subscription.
    _button->Clicked.Subscribe(this, [this, &screen] { Buy(screen.Upgrades, screen.LevelToken).Forget(); });
}

Task<> BoostMenuButton::Buy(GrowthEaterUpgrades& upgrades, CancellationToken level)
{
    // The exchange returns the old value: the first click gets false and goes on, a click during
    // the purchase gets true and leaves. So one button never runs two purchases at once.
    if (std::exchange(_isBuying, true))
    {
        co_return;
    }
    // Clears the flag on each way out, also after a refusal. It must stand below the check, or a
    // dropped second click would clear the flag of the purchase still running.
    const Utils::Scope end{[this] { _isBuying = false; }};
    Task<bool> purchase =
        _isPaidByAd ? upgrades.ShowMenuBoostAd(_boostType, level) : upgrades.UseBoostToken(_boostType, level);
    // After false nothing changes, so the player can try again.
    if (co_await std::move(purchase))
    {
        SetComplete();
    }
}

// Can run twice for one size boost, once from Buy and once from the change of HasUsedSizeBoost.
// That does no harm, as it only sets a flag and redraws.
void BoostMenuButton::SetComplete()
{
    _isComplete = true;
    Refresh();
}

// Derives all widgets from _isComplete and _canBePaid, with completion going first. An ad button
// that still loads has a grey price, the loading sign and no clicks; once complete, it hides both
// and shows the completed icon.
void BoostMenuButton::Refresh()
{
    _priceIcon->GetNode().SetActive(!_isComplete);
    _priceIcon->SetColor(_canBePaid ? Color::White : Color{0.5f, 0.5f, 0.5f, 1});
    _adLoading->SetActive(!_isComplete && !_canBePaid);
    _completedIcon->SetActive(_isComplete);
    _button->SetInteractable(!_isComplete && _canBePaid);
}

class GrowthEaterLevelUiRoot final : public Application::UIRoot<GrowthEaterLevelUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;
    bool HandleAndroidBackButton() override { return false; }

    Ref<Text> _coinsText;
    Ref<Text> _levelText;
    Ref<Text> _levelTimerText;
    Ref<Text> _sliderLevelText;
    Ref<Text> _sliderAttemptsText;
    Ref<Image> _bossIconImage;
    Ref<Image> _slider;
    Ref<Node> _sliderParent;
    Ref<Node> _timerParent;
};

COMPONENT(GrowthEaterLevelUiRoot, UIRoot, _coinsText, _levelText, _levelTimerText, _sliderLevelText,
          _sliderAttemptsText, _bossIconImage, _slider, _sliderParent, _timerParent)

void GrowthEaterLevelUiRoot::Init()
{
    const GrowthEaterSaveState& record = Handle().Session.Record();
    const GrowthEaterLevelConfig& level = Handle().Session.LevelConfig();
    const GrowthEaterLevelState& state = Handle().Session.State();

    _levelText->Set(fmt::format("Stage {}", record.Level));
    _coinsText->Follow(state.VisiblePlayerCoins);
    _timerParent->SetActive(!level.DisableTimer);
    _levelTimerText->Follow(state.LevelDurationLeft,
                            [](TimeSpan left)
                            {
                                // Rounded up, but less than a millisecond counts as nothing.
                                const int seconds = std::max(CeilToInt(std::floor(left.TotalMilliseconds()) / 1000), 0);
                                // With 61.2 seconds left the ceiling is 62, shown as 01 : 02. A
                                // time below zero shows as 00 : 00.
                                return fmt::format("0{} : {:02}", seconds / 60, seconds % 60);
                            });
    state.LevelStatus.Subscribe(this,
                                [this, &level](LevelStatus status)
                                {
                                    _levelText->GetNode().SetActive(status == LevelStatus::Loaded);
                                    _sliderParent->SetActive(status != LevelStatus::Loaded && !level.DisableBoss);
                                });

    _bossIconImage->SetIcon(level.BossIcon);
    // Read once, so the total must be final before Init runs. With a boss whose full hit points
    // are 200, 100 experience fills the bar to 0.5 * 0.9 + 0.1 = 0.55.
    const float goal = level.DisableBoss ? state.TotalSizeInLevel.Get() : static_cast<float>(state.BossMaxHp.Get());
    // The bar is a tenth full when nothing has been eaten yet.
    _slider->Fill(Map(level.DisableBoss ? state.TotalSizeCollected : state.TotalExperienceCollected,
                      [goal](float eaten) { return Clamp01(eaten / goal * 0.9f + 0.1f); }));
    _sliderLevelText->Set(record.Level);
    // The record counts from 0, the screen from 1. The LL constant widens the sum, so it can't
    // overflow an int.
    _sliderAttemptsText->Set(fmt::format("Attempts: {}", record.LevelAttempts + 1LL));
    for (BoostMenuButton* button : GetNode().GetAllBelow<BoostMenuButton>(Search::All))
    {
        button->Initialize(Handle());
    }
}

Task<> GrowthEaterLevelUiRoot::Idle(CancellationToken ct)
{
    co_await First(Handle().Session.State().LevelStatus,
                   [](LevelStatus status) { return status == LevelStatus::Boss; });
}

class GrowthEaterBossUiRoot final : public Application::UIRoot<GrowthEaterBossUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override
    {
        co_await WaitUntil([this] { return Handle().CloseBossUI; });
    }
    bool HandleAndroidBackButton() override { return false; }

    void OnFirePress();
    void OnFireRelease();
    void ShowFight();

    Ref<Image> _bossHpSlider;
    Ref<Text> _bossHpText;
    Ref<Text> _playerAmmunitionText;
    Ref<Button> _fireButton;
    Ref<Node> _fireInput;

    // Empty until the first press. Afterwards it keeps the last source even when that is
    // cancelled, so a second release merely cancels again.
    std::optional<CancellationSource> _firing; // also ends when the screen is destroyed
};

COMPONENT(GrowthEaterBossUiRoot, UIRoot, _bossHpSlider, _bossHpText, _playerAmmunitionText, _fireButton, _fireInput)

void GrowthEaterBossUiRoot::Init()
{
    // Hit points and ammunition share one handler, because either of them running out ends the
    // shooting.
    Handle().BossHp->Subscribe(this, &GrowthEaterBossUiRoot::ShowFight);
    Handle().Session.State().PlayerAmmunition.OnChange(this, &GrowthEaterBossUiRoot::ShowFight);
    _fireButton->Pressed.Subscribe(this, &GrowthEaterBossUiRoot::OnFirePress);
    _fireButton->Released.Subscribe(this, &GrowthEaterBossUiRoot::OnFireRelease);
}

void GrowthEaterBossUiRoot::ShowFight()
{
    const int hitPoints = Handle().BossHp->Get();
    const int ammunition = Handle().Session.State().PlayerAmmunition.Get();
    // The casts matter, as an integer division would give 0 for all but a full bar. 25 of 200 hit
    // points give 0.125, shown as 12.5%. BossMaxHp must not be 0.
    const float share = static_cast<float>(hitPoints) / static_cast<float>(Handle().BossMaxHp);
    _bossHpText->Set(fmt::format("{:.1f}%", share * 100));
    _bossHpSlider->SetFill(share);
    _playerAmmunitionText->Set(ammunition);
    // Nothing in this class shows the input again, so this ends the shooting for good.
    if (hitPoints < 1 || ammunition < 1)
    {
        // A button that is hidden under a finger never reports its release.
        _fireInput->SetActive(false);
        OnFireRelease();
    }
}

void GrowthEaterBossUiRoot::OnFirePress()
{
    // Stops the previous shooting first, so that at most one firing task has a live token.
    OnFireRelease();
    _firing = CancellationSource{DestructionToken()};
    Handle().Level.FireAtBoss(Handle().BossHp, _firing->Token()).Forget();
}

void GrowthEaterBossUiRoot::OnFireRelease()
{
    if (_firing)
    {
        _firing->Cancel();
    }
}
}
