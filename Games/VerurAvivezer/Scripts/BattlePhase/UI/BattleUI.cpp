/*
 * Draws the battle and its pause popup. `BattleUIRoot` reads the shared battle state and never
 * writes to it: properties drive the counters, boosts and visibility, while presses go out through
 * the two callback interfaces of the handle. What a press changes comes back to the screen through
 * the same properties. `PausePopupUIRoot` instead waits for a single answer and returns it as its
 * result.
 */
#include "Games/VerurAvivezer/Scripts/BattlePhase/UI/BattleUI.h"

#include "Application/Scripts/TweenedIcons/TweenedIconsUITarget.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Application/Scripts/UI/UIRootBase.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/Sequence.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UITweens.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/UI/BattleButtons.h"
#include "Games/VerurAvivezer/Scripts/GameCurrency/GameCurrencyTweenedIcon.h"
#include "Utils/Scope.h"
#include "Utils/Values/CompactNumber.h"
#include "Utils/Values/TimerText.h"

#include <cmath>
#include <functional>
#include <string>
#include <vector>

namespace Corvalenta::VerurAvivezer
{
using namespace Application;

// The screen stays up for as long as the battle state says that its UI is open. Subscriptions are
// made once, in `Init`, with this object as their owner.
class BattleUIRoot final : public UIRoot<BattleUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    // Waits for `IsBattleUIOpen` to become false; the end of this task is the end of the screen's
    // idle phase.
    Task<> Idle(CancellationToken ct) override { co_await First(Battle().IsBattleUIOpen, std::logical_not<>{}); }
    // The back button is reported as not handled, so it neither pauses nor leaves the battle from
    // here.
    bool HandleAndroidBackButton() override { return false; }

    const BattleState& Battle() const { return *Handle().Battle; }
    void BindCounters();
    void BindBoosts();
    void BindButtons();
    void ShowTroopBoosts();
    void ShowTroopBoost(BattleBoostButtonBehaviour& button, const TimedBoost& boost);
    void ShowBattleSpeed(std::optional<TimeSpan> left);
    void ShowWaveText(const std::optional<std::string>& text);

    Ref<UIElement> _highlightRectForAirDropTutorial;
    Ref<Text> _waveText;
    Ref<UIGroup> _waveTextBG;
    // Seconds for which the text stays fully visible between its two fades.
    float _waveTextDisplayTime = 3;
    Ref<Text> _foodCountText;
    Ref<Image> _foodSlider;
    Ref<Text> _coinCountText;
    Ref<Text> _timeLeftCounter;
    Ref<Button> _pauseButton;
    Ref<TweenedIconsUITarget> _gameCurrencyTarget;
    Ref<Node> _boostsParent;
    // The position in this list is the index into the units of the handle.
    std::vector<Ref<UnitSummonButton>> _spawnUnitButtons;
    Ref<BattleBoostButtonBehaviour> _troopSpeedBoostButton;
    Ref<BattleBoostButtonBehaviour> _troopDamageBoostButton;
    Ref<BattleBoostButtonBehaviour> _resurrectionBoostButton;
    Ref<Button> _extraFoodButton;
    Ref<Text> _extraFoodText;
    Ref<Node> _battleSpeedWholeTreeParent;
    Ref<Node> _battleSpeedOffParent;
    Ref<Node> _battleSpeedOnParent;
    Ref<Button> _battleSpeedButton;

    // Keeps the coin counter registered as the target of flying coins for as long as this screen
    // holds the scope.
    Utils::Scope _coinTarget;
    TweenSlot _announcement;
};

COMPONENT(BattleUIRoot, UIRootBase, _highlightRectForAirDropTutorial, _waveText, _waveTextBG, _waveTextDisplayTime,
          _foodCountText, _foodSlider, _coinCountText, _timeLeftCounter, _pauseButton, _gameCurrencyTarget,
          _boostsParent, _spawnUnitButtons, _troopSpeedBoostButton, _troopDamageBoostButton, _resurrectionBoostButton,
          _extraFoodButton, _extraFoodText, _battleSpeedWholeTreeParent, _battleSpeedOffParent, _battleSpeedOnParent,
          _battleSpeedButton)

void BattleUIRoot::Init()
{
    Handle().HighlightRect = _highlightRectForAirDropTutorial;
    _coinTarget = Handle().TweenedIcons.RegisterTarget(GameCurrencyTweenedIcon::TARGET_KEY, *_gameCurrencyTarget);
    BindCounters();
    BindBoosts();
    BindButtons();
    Battle().WaveText.Subscribe(this, &BattleUIRoot::ShowWaveText);
}

void BattleUIRoot::BindCounters()
{
    Battle().FoodBarCount.Subscribe(this,
                                    [this](float food)
                                    {
                                        // The bar shows the progress towards the next whole unit
                                        // of food, and the text shows the whole ones: 7.25 food
                                        // gives a bar of 0.25 and the number 7.
                                        _foodSlider->SetFill(food - std::floor(food));
                                        _foodCountText->Set(FloorToInt(food));
                                    });
    _coinCountText->Follow(Battle().CoinCount, [](int coins) { return Utils::ToCompactNumber(coins); });
    _extraFoodText->Set(Handle().FoodForRewardedAd);
    Handle().BattleSpeedBoostLeft.Subscribe(this, &BattleUIRoot::ShowBattleSpeed);
}

void BattleUIRoot::BindBoosts()
{
    Battle().HasGottenFreeBoosts.Subscribe(
        this,
        [this](bool hasBoosts)
        {
            // A coarse choice for all three buttons. Changes of the durations and troop counts
            // refine it to active or not useable.
            for (const auto& button : {_resurrectionBoostButton, _troopDamageBoostButton, _troopSpeedBoostButton})
            {
                hasBoosts ? button->SetReady() : button->SetLocked();
            }
        });
    // The handler reads the whole boost again, because the bar needs the maximum duration as well
    // as the time left.
    Battle().SpeedBoost.Duration.Subscribe(this,
                                           [this] { ShowTroopBoost(*_troopSpeedBoostButton, Battle().SpeedBoost); });
    Battle().DamageBoost.Duration.Subscribe(this,
                                            [this] { ShowTroopBoost(*_troopDamageBoostButton, Battle().DamageBoost); });
    // Boosts for speed and damage need living troops, so the first spawn and the last death can
    // change both buttons.
    Battle().AlivePlayerTroops.Count().Subscribe(this, &BattleUIRoot::ShowTroopBoosts);
    Battle().DeadPlayerTroops.Count().Subscribe(this,
                                                [this](int dead)
                                                {
                                                    // Without this check, a death would unlock the
                                                    // button before the boosts were received.
                                                    if (Battle().HasGottenFreeBoosts.Get())
                                                    {
                                                        // Resurrection depends on the dead, not on the
                                                        // living: it is ready as soon as one troop has
                                                        // fallen.
                                                        dead < 1 ? _resurrectionBoostButton->SetNotUseable()
                                                                 : _resurrectionBoostButton->SetReady();
                                                    }
                                                });
}

void BattleUIRoot::BindButtons()
{
    _extraFoodButton->GetNode().ActiveWhile(Battle().ShowRewardedAdForFood);
    _battleSpeedWholeTreeParent->ActiveWhile(Battle().ShowRewardedAdForGameSpeed);
    _pauseButton->GetNode().ActiveWhile(Battle().ShowPauseButton);
    _boostsParent->ActiveWhile(Battle().ShowBoostButtons);

    for (std::size_t slot = 0; slot < _spawnUnitButtons.size(); ++slot)
    {
        UnitSummonButton& button = *_spawnUnitButtons[slot];
        // `at` throws if the scene has more buttons than the handle has units, which is three. A
        // null unit is one that is not unlocked, and its button is hidden without being set up.
        const TroopData* const unit = Handle().Units.at(slot);
        button.GetNode().SetActive(unit != nullptr);
        if (unit)
        {
            button.Setup(*unit, Battle().FoodBarCount);
            // The lambda keeps the pointer, so the unit data must outlive the subscription. The
            // returned bool is ignored: a refused press has no effect on the screen.
            button.GetButton().Clicked.Subscribe(this, [this, unit] { Handle().Callbacks.OnSpawnButtonPress(*unit); });
        }
    }

    // The lambdas refer to the callbacks object itself, not to this local name, so they stay valid
    // after the function returns while that object lives.
    BattleUIHandle::IAidCallbacks& aids = Handle().Aids;
    _pauseButton->Clicked.Subscribe(this, [&aids] { aids.OnPauseButtonClicked(); });
    _extraFoodButton->Clicked.Subscribe(this, [&aids] { aids.OnExtraFoodPressed(); });
    _battleSpeedButton->Clicked.Subscribe(this, [&aids] { aids.OnBattleSpeedPressed(); });
    _troopDamageBoostButton->GetButton().Clicked.Subscribe(this, [&aids] { aids.OnTroopDamageBoostPressed(); });
    _troopSpeedBoostButton->GetButton().Clicked.Subscribe(this, [&aids] { aids.OnTroopSpeedBoostPressed(); });
    _resurrectionBoostButton->GetButton().Clicked.Subscribe(this, [&aids] { aids.OnResurrectionBoostButtonPressed(); });
}

void BattleUIRoot::ShowTroopBoosts()
{
    ShowTroopBoost(*_troopSpeedBoostButton, Battle().SpeedBoost);
    ShowTroopBoost(*_troopDamageBoostButton, Battle().DamageBoost);
}

// Picks the state in order of priority: locked boosts stay untouched, a running boost shows its
// time, and otherwise the button is ready only if a troop is alive. A boost thus stays visible as
// active even when the last troop dies.
void BattleUIRoot::ShowTroopBoost(BattleBoostButtonBehaviour& button, const TimedBoost& boost)
{
    if (!Battle().HasGottenFreeBoosts.Get())
    {
        return;
    }
    if (const std::optional<TimeSpan> left = boost.Duration.Get())
    {
        // If no maximum is known, the time left stands in for it, which gives a full bar.
        button.SetActive(*left, boost.MaximumDuration->value_or(*left));
    }
    else
    {
        Battle().AlivePlayerTroops.IsEmpty() ? button.SetNotUseable() : button.SetReady();
    }
}

// An empty `left` means that no speed boost is running; the timer is then hidden along with the
// node for the running state.
void BattleUIRoot::ShowBattleSpeed(std::optional<TimeSpan> left)
{
    _battleSpeedOnParent->SetActive(left.has_value());
    _battleSpeedOffParent->SetActive(!left);
    _timeLeftCounter->GetNode().SetActive(left.has_value());
    if (left)
    {
        _timeLeftCounter->Set(Utils::ToShortenedTimerString(*left));
    }
}

void BattleUIRoot::ShowWaveText(const std::optional<std::string>& text)
{
    // An empty text hides the banner at once, without a fade.
    _waveTextBG->GetNode().SetActive(text.has_value());
    if (text)
    {
        _waveText->Set(*text);
        Sequence fades(*this);
        // Starts from transparent whatever the previous announcement left behind. With the default
        // display time, the whole run takes 0.5 + 3 + 1 = 4.5 seconds before the callback reports
        // the end.
        fades.Append(FadeTo(*_waveTextBG, 1, 0.5).From(0))
            .AppendInterval(_waveTextDisplayTime)
            .Append(FadeTo(*_waveTextBG, 0, 1))
            .AppendCall([this] { Handle().Callbacks.OnWaveTextFaded(); });
        _announcement = fades;
    }
}

// Buttons only record an answer; the waiting task notices it and closes the popup with it.
class PausePopupUIRoot final : public UIRootWithResult<PausePopupUIHandle, PausePopupUIHandle::Response>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    using Response = PausePopupUIHandle::Response;

    void Init() override
    {
        _resumeButton->Clicked.Subscribe(this, [this] { _result = Response::Resume; });
        _exitButton->Clicked.Subscribe(this, [this] { _result = Response::Exit; });
    }

    Task<Response> IdleWithResult(CancellationToken ct) override
    {
        co_await WaitUntil([this] { return _result || Handle().WinningSide.Get(); });
        // A recorded answer wins over the end of the battle: if Exit was pressed, Exit is returned
        // even when a side has won in the meantime.
        co_return _result.value_or(Response::Resume);
    }

    bool HandleAndroidBackButton() override
    {
        // Takes the same path as a press on the resume button, so both give the same answer.
        // Returning true marks the back button as handled.
        _resumeButton->Click();
        return true;
    }

    Ref<Button> _resumeButton;
    Ref<Button> _exitButton;

    // Empty until a button is pressed.
    std::optional<Response> _result;
};

COMPONENT(PausePopupUIRoot, UIRootBase, _resumeButton, _exitButton)
}
