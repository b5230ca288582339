/*
 * Runs the main menu and the cover that hides the lane. Clicks on the battle and age buttons go
 * straight to the callbacks of the handle, while labels, visible buttons and dots follow its
 * properties. Section changes, whether from a section button, the back button or an evolution, all
 * pass through `SetCurrentSection`, which updates the screen and then reports the section. The
 * cover's screen only hands its group to the mediator, which does the fading from then on.
 */
#include "Games/VerurAvivezer/Scripts/MainMenu/MainMenuUI.h"

#include "Application/Scripts/TweenedIcons/TweenedIconsUITarget.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Application/Scripts/UI/UIRootBase.h"
#include "Application/Scripts/UI/Utils/CurrencyDisplay.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Vector.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Streams.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UITweens.h"
#include "Games/VerurAvivezer/Scripts/GameCurrency/GameCurrencyTweenedIcon.h"
#include "Utils/Scope.h"

#include <fmt/format.h>
#include <functional>

namespace Corvalenta::VerurAvivezer
{
using namespace Application;

// One of the three buttons at the bottom, which select a section.
class SectionButton final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    const Event<>& Clicked() const { return Get<Button>()->Clicked; }

    // The state of the lock is also what `ShowDot` consults, so it has to be set before dots are
    // shown.
    void SetLocked(bool isLocked)
    {
        Get<Button>()->SetInteractable(!isLocked);
        _lock->SetActive(isLocked);
    }

    void SetCurrent(bool isCurrent) { _activeState->SetActive(isCurrent); }

    // While its section is open, the button gets no new dot. A dot that it has already stays until it is cleared.
    void ShowDot(bool isLit)
    {
        if (!isLit || !_activeState->IsSelfActive())
        {
            // A locked section gets no dot, even if one is requested. Clearing always gets this
            // far, because the condition above lets every call with `isLit` false through.
            _notificationDot->SetActive(isLit && !_lock->IsSelfActive());
        }
    }

private:
    Ref<Node> _activeState;
    Ref<Node> _lock;
    Ref<Node> _notificationDot;
};

COMPONENT(SectionButton, Component, _activeState, _lock, _notificationDot)

class MainMenuUIRoot final : public UIRoot<MainMenuUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    // Waits for the first true value of the property. `std::identity` hands the bool on unchanged
    // as the condition.
    Task<> Idle(CancellationToken ct) override
    {
        co_await First(Handle().Preparation.IsPreparationPhaseOver, std::identity{});
    }
    bool HandleAndroidBackButton() override;

    void BindSections();
    void SetCurrentSection(MainMenuSection section);

    Ref<Node> _battleButtons;
    Ref<Button> _startBattleButton;
    Ref<Button> _previousAgeButton;
    Ref<Button> _nextAgeButton;
    Ref<Text> _ageLabel;
    Ref<SectionButton> _progressionSectionButton;
    Ref<SectionButton> _battleSectionButton;
    Ref<SectionButton> _cardsSectionButton;
    Ref<CurrencyDisplay> _currencyDisplay;
    Vector2 _defaultCurrencyDisplayLocation{0};
    Vector2 _movedUpCurrencyDisplayLocation{0};
    Ref<DefaultTweenedIconsUISource> _gameCurrencySource;

    // `Init` does not call `SetCurrentSection`, so this value has to agree with the section that
    // the screen's template shows at first.
    MainMenuSection _currentSection = MainMenuSection::Battle;
    TweenSlot _walletMove;
    // Holds the registration of `_gameCurrencySource`, and is a member so that it lasts beyond
    // `Init`.
    Utils::Scope _source;
};

COMPONENT(MainMenuUIRoot, UIRootBase, _battleButtons, _startBattleButton, _previousAgeButton, _nextAgeButton, _ageLabel,
          _progressionSectionButton, _battleSectionButton, _cardsSectionButton, _currencyDisplay,
          _defaultCurrencyDisplayLocation, _movedUpCurrencyDisplayLocation, _gameCurrencySource)

void MainMenuUIRoot::Init()
{
    const PreparationState& preparation = Handle().Preparation;
    _currencyDisplay->SetupWithCustomAmountUntilFirstAnimation(preparation.GameCurrencyAmount, Handle().TweenedIcons,
                                                               GameCurrencyTweenedIcon::TARGET_KEY,
                                                               Handle().InitialGameCurrencyAmount);
    _source = Handle().TweenedIcons.RegisterSource(GameCurrencyTweenedIcon::SOURCE_KEY, *_gameCurrencySource);

    _startBattleButton->Clicked.Subscribe(this, [this] { Handle().Callbacks.OnStartBattleButtonPressed(); });
    _previousAgeButton->Clicked.Subscribe(this, [this] { Handle().Callbacks.OnPreviousAgeButtonPressed(); });
    _nextAgeButton->Clicked.Subscribe(this, [this] { Handle().Callbacks.OnNextAgeButtonPressed(); });
    _previousAgeButton->GetNode().ActiveWhile(preparation.HasPreviousAgeButton);
    _nextAgeButton->GetNode().ActiveWhile(preparation.HasNextAgeButton);
    // Indices count from 0, so index 0 is shown as "Age 1".
    _ageLabel->Follow(Handle().DisplayedAgeIndex, [](int index) { return fmt::format("Age {}", index + 1); });
    BindSections();
}

void MainMenuUIRoot::BindSections()
{
    _progressionSectionButton->Clicked().Subscribe(this, [this] { SetCurrentSection(MainMenuSection::Progression); });
    _battleSectionButton->Clicked().Subscribe(this, [this] { SetCurrentSection(MainMenuSection::Battle); });
    _cardsSectionButton->Clicked().Subscribe(this, [this] { SetCurrentSection(MainMenuSection::Cards); });
    // The locks are set before the subscription to the dots below, since `ShowDot` would otherwise
    // judge by an outdated lock. The battle section has neither a lock nor a dot.
    _progressionSectionButton->SetLocked(Handle().IsProgressionLocked);
    _cardsSectionButton->SetLocked(Handle().IsCardsLocked);
    Handle().CurrentActiveNotificationDots.Subscribe(
        this,
        [this](Dots dots)
        {
            // One button stands for a group of flags: any single flag of the group lights its dot,
            // and it is cleared when none is left.
            _progressionSectionButton->ShowDot(IsAnyOf(dots, Dots::UpgradesRelated));
            _cardsSectionButton->ShowDot(IsAnyOf(dots, Dots::CardsRelated));
        });
    // A second after the player has evolved, the menu returns to its battle section.
    Delayed(SkipCurrent(Handle().Preparation.PlayerAge), 1)
        .Subscribe(this, [this] { SetCurrentSection(MainMenuSection::Battle); });
}

// Does not check whether the section is open already, so the callback can receive the same section
// twice in a row.
void MainMenuUIRoot::SetCurrentSection(MainMenuSection section)
{
    const bool isBattle = section == MainMenuSection::Battle;
    _currentSection = section;
    _battleButtons->SetActive(isBattle);
    // The wallet has one place for the battle section and another for the other two, so a change
    // between progression and cards gives it the same destination again.
    _walletMove = AnchoredMoveTo(*_currencyDisplay->Get<UIElement>(),
                                 isBattle ? _defaultCurrencyDisplayLocation : _movedUpCurrencyDisplayLocation, 0.1);
    _progressionSectionButton->SetCurrent(section == MainMenuSection::Progression);
    _battleSectionButton->SetCurrent(isBattle);
    _cardsSectionButton->SetCurrent(section == MainMenuSection::Cards);
    // Comes last, so that if the callback leads to a change of the dots, `ShowDot` already finds
    // the right button marked as current.
    Handle().Callbacks.OnSectionButtonPressed(section);
}

// Outside the battle section, a press leads back there and counts as handled. In the battle
// section it returns false and leaves the press to the caller.
bool MainMenuUIRoot::HandleAndroidBackButton()
{
    if (_currentSection == MainMenuSection::Battle)
    {
        return false;
    }
    SetCurrentSection(MainMenuSection::Battle);
    return true;
}

// The cover is taken by value because a coroutine may still run after its caller has returned. A
// cover registered later does not affect a fade that has begun.
Task<> MainMenuBattleCoverUIMediator::Fade(Ref<UIGroup> cover, float opacity, CancellationToken ct)
{
    if (cover)
    {
        co_await FadeTo(*cover, opacity, 0.2).Eased(Ease::Linear);
    }
}

class MainMenuBattleCoverUIRoot final : public UIRoot<MainMenuBattleCoverUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override
    {
        // Made transparent before it is registered, so the lane stays visible until the mediator
        // is asked to show the cover.
        _fadeCanvasGroup->SetOpacity(0);
        Handle().Mediator.RegisterCover(*_fadeCanvasGroup);
    }

    Ref<UIGroup> _fadeCanvasGroup;
};

COMPONENT(MainMenuBattleCoverUIRoot, UIRootBase, _fadeCanvasGroup)
}
