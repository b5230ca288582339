/*
 * Shows the player's units, upgrades and next age in two tabs and keeps them in step with the
 * preparation state. A press goes out through the callbacks of the handle, and what it changes
 * comes back through the subscribed properties, which redraw the offers and start the sound and
 * effects. Nothing here changes coins, levels or ages itself. `Init` makes the subscriptions, and
 * `Idle` holds the screen open. Both tabs sit in one container that slides sideways, and the tab
 * that has slid out of view is deactivated.
 */
#include "Games/VerurAvivezer/Scripts/Progression/UI/ProgressionUI.h"

#include "Application/Scripts/PremiumCurrency/IPremiumCurrencyController.h"
#include "Application/Scripts/PremiumCurrency/PremiumCurrencyDisplay.h"
#include "Application/Scripts/Sounds/ISoundsController.h"
#include "Application/Scripts/TargetFrameRate/ITargetFrameRateController.h"
#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"
#include "Application/Scripts/TweenedIcons/TweenedIconsUITarget.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Application/Scripts/UI/UIRootBase.h"
#include "Application/Scripts/UIBlocker/IUIBlock.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Content/Asset.h"
#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Reactive/Streams.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Tweens/Tween.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIElement.h"
#include "Games/VerurAvivezer/Scripts/Cards/UI/CardDisplays.h"
#include "Games/VerurAvivezer/Scripts/GameCurrency/GameCurrencyTweenedIcon.h"
#include "Games/VerurAvivezer/Scripts/Progression/UI/ProgressionDisplays.h"
#include "Utils/Scope.h"
#include "Utils/Values/CompactNumber.h"

#include <functional>
#include <vector>

namespace Corvalenta::VerurAvivezer
{
using namespace Application;

class ProgressionUIRoot final : public UIRoot<ProgressionUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override
    {
        // `std::identity` uses the flag itself as the condition, so the wait ends once the flag is
        // true.
        co_await First(Preparation().IsPreparationPhaseOver, std::identity{});
    }

    enum class Tab
    {
        Upgrades,
        Evolution
    };

    const PreparationState& Preparation() const { return Handle().Preparation; }
    void BindButtons();
    void BindOffers();
    void RegisterCoinTargets();
    void ShowOffers();
    void ShowNextAge(const AgeConfig* next);
    void Celebrate(UpgradeRow* row = nullptr);

    void OnCurrentMainMenuSection(MainMenuSection section);
    void OnTabButton(Tab tab);
    Task<> SlideToTab(Tab tab);
    void MarkTab(Tab tab);
    // Moves the tabs to the left by `offset` times the width of the screen.
    void SetTabsOffset(float offset) { _tabsContainer->SetAnchors({{-offset, 0}, {1 - offset, 1}}); }

    // Switched on and off with the section in place of the whole screen, which stays open and
    // subscribed while another section is selected.
    Ref<Node> _mainPanel;
    Ref<CardsMultipliersDisplay> _cardsMultipliersDisplay;
    Ref<PremiumCurrencyDisplay> _premiumCurrencyDisplay;
    Ref<Button> _upgradeTabButton;
    Ref<Button> _evolutionTabButton;
    Ref<Node> _upgradeTabActiveState;
    Ref<Node> _evolutionTabActiveState;
    Ref<UIElement> _tabsContainer;
    Ref<Node> _evolutionNotificationDot;
    Ref<Node> _evolutionTabButtonLock;
    Ref<Node> _upgradeTab;
    Ref<ProgressionUnitSlotDisplay> _firstUnitSlotDisplay;
    Ref<ProgressionUnitSlotDisplay> _secondUnitSlotDisplay;
    Ref<ProgressionUnitSlotDisplay> _thirdUnitSlotDisplay;
    Ref<UpgradeRow> _foodProductionRow;
    Ref<UpgradeRow> _baseHealthRow;
    Ref<Node> _evolutionTab;
    Ref<PriceButton> _evolveAgeButton;
    Ref<Text> _currentAgeName;
    Ref<Text> _nextAgeName;
    Ref<Image> _currentAgeIcon;
    Ref<Image> _nextAgeIcon;
    Ref<SquadDisplay> _nextAgeSquad;
    Ref<Node> _evolutionDefaultPanel;
    Ref<Node> _evolutionMaxAgePanel;
    Asset<AudioClip> _purchaseSound;

    // Keeps the registrations of the coin targets for as long as the screen exists.
    std::vector<Utils::Scope> _targets;
    // The slide between the tabs. It is kept so that leaving the section can complete it early.
    TweenSlot _slide;
};

// Lists the references and assets of the screen. `_targets` and `_slide` are not among them, as
// they are filled while the screen runs.
COMPONENT(ProgressionUIRoot, UIRootBase, _mainPanel, _cardsMultipliersDisplay, _premiumCurrencyDisplay,
          _upgradeTabButton, _evolutionTabButton, _upgradeTabActiveState, _evolutionTabActiveState, _tabsContainer,
          _evolutionNotificationDot, _evolutionTabButtonLock, _upgradeTab, _firstUnitSlotDisplay,
          _secondUnitSlotDisplay, _thirdUnitSlotDisplay, _foodProductionRow, _baseHealthRow, _evolutionTab,
          _evolveAgeButton, _currentAgeName, _nextAgeName, _currentAgeIcon, _nextAgeIcon, _nextAgeSquad,
          _evolutionDefaultPanel, _evolutionMaxAgePanel, _purchaseSound)

void ProgressionUIRoot::Init()
{
    const IPremiumCurrencyController& gems = Handle().PremiumCurrency;
    _premiumCurrencyDisplay->Setup(gems.CurrentAmount(), Handle().TweenedIcons, gems.GenericTweenedIconsTargetKey(),
                                   gems.GenericTweenedIconsSourceKey());
    _cardsMultipliersDisplay->Setup(Preparation().CardsMultipliers);
    // `IsEvolutionUnlocked` is a plain value, not a property. The lock and the button are
    // therefore set once, when the screen opens.
    _evolutionTabButton->SetInteractable(Handle().IsEvolutionUnlocked);
    _evolutionTabButtonLock->SetActive(!Handle().IsEvolutionUnlocked);
    _evolutionNotificationDot->ActiveWhile(
        Map(Handle().CurrentNotificationDots, [](Dots dots) { return Is(dots, Dots::AgeEvolution); }));
    // `Subscribe` also delivers the current value, so this call sets the panel's first visibility
    // too.
    Preparation().CurrentMainMenuSection.Subscribe(this, &ProgressionUIRoot::OnCurrentMainMenuSection);
    // A second after the player has evolved, the upgrades of the new age are shown.
    Delayed(SkipCurrent(Preparation().PlayerAge), 1).Subscribe(this, [this] { OnTabButton(Tab::Upgrades); });
    BindButtons();
    BindOffers();
    RegisterCoinTargets();
}

void ProgressionUIRoot::BindButtons()
{
    // Capturing this reference by reference binds the lambdas to the callbacks object and not to
    // the local name, so they stay valid after the method returns. The object itself has to
    // outlive the subscriptions.
    ProgressionUIHandle::ICallbacks& callbacks = Handle().Callbacks;
    _premiumCurrencyDisplay->OnPressed.Subscribe(this, [&callbacks] { callbacks.OnPremiumCurrencyPressed(); });
    _upgradeTabButton->Clicked.Subscribe(this, [this] { OnTabButton(Tab::Upgrades); });
    _evolutionTabButton->Clicked.Subscribe(this, [this] { OnTabButton(Tab::Evolution); });
    // The first slot has no purchase subscription, because `ShowOffers` always shows its unit as
    // unlocked.
    _secondUnitSlotDisplay->Purchase().Subscribe(this, [&callbacks] { callbacks.OnPurchaseSecondUnitButton(); });
    _thirdUnitSlotDisplay->Purchase().Subscribe(this, [&callbacks] { callbacks.OnPurchaseThirdUnitButton(); });
    _firstUnitSlotDisplay->Info().Subscribe(this, [&callbacks] { callbacks.OnUnitInfoButton(0); });
    _secondUnitSlotDisplay->Info().Subscribe(this, [&callbacks] { callbacks.OnUnitInfoButton(1); });
    _thirdUnitSlotDisplay->Info().Subscribe(this, [&callbacks] { callbacks.OnUnitInfoButton(2); });
    _foodProductionRow->Upgrade().Subscribe(this, [&callbacks] { callbacks.OnUpgradeFoodProductionButton(); });
    _baseHealthRow->Upgrade().Subscribe(this, [&callbacks] { callbacks.OnUpgradeBaseHealthButton(); });
    _evolveAgeButton->GetButton().Clicked.Subscribe(this, [&callbacks] { callbacks.OnEvolveAgeButton(); });
}

void ProgressionUIRoot::BindOffers()
{
    const PreparationState& state = Preparation();
    const ReactiveCardsMultipliers& cards = state.CardsMultipliers;
    // Subscribes `ShowOffers` to each value passed in. A purchase that changes both the coins and
    // a level may run it twice, which does no harm, as it rebuilds the offers from the state each
    // time.
    const auto showOnChange = [this](const auto&... values)
    { (values.OnChange(this, &ProgressionUIRoot::ShowOffers), ...); };
    showOnChange(state.PlayerAge, state.GameCurrencyAmount, state.FoodProductionLevelIndex, state.BaseHealthLevelIndex,
                 state.HasUnlockedSecondUnit, state.HasUnlockedThirdUnit, cards.AllUnitDamageMultiplier,
                 cards.AllUnitHealthMultiplier, cards.BaseHealthMultiplier, cards.FoodProductionMultiplier);
    // `OnChange` does not report the current values, so the first display needs its own call.
    // `NextPlayerAge` uses `Subscribe` and needs none.
    ShowOffers();
    state.NextPlayerAge.Subscribe(this, &ProgressionUIRoot::ShowNextAge);
    // The celebrations hang on `OnChange`, so that opening the screen with levels and units from
    // earlier does not play the sound.
    state.FoodProductionLevelIndex.OnChange(this, [this] { Celebrate(_foodProductionRow.Get()); });
    state.BaseHealthLevelIndex.OnChange(this, [this] { Celebrate(_baseHealthRow.Get()); });
    state.HasUnlockedSecondUnit.OnChange(this, [this] { Celebrate(); });
    state.HasUnlockedThirdUnit.OnChange(this, [this] { Celebrate(); });
}

// `row` is null for a unit, whose slot plays its own unlock animation during `UpdateDisplay`. The
// sound is the same for units and upgrades.
void ProgressionUIRoot::Celebrate(UpgradeRow* row)
{
    Services().Sounds.Play(_purchaseSound, 1, 1, ISoundsController::Source::FX2);
    if (row)
    {
        row->PlayUpgradeAnimation();
    }
}

void ProgressionUIRoot::RegisterCoinTargets()
{
    const auto add = [this](const TweenedIconsTargetKey& key, const Component& offer)
    {
        // The scene needs a `TweenedIconsUITarget` below the node of each offer, because the
        // search result is dereferenced directly.
        _targets.push_back(
            Handle().TweenedIcons.RegisterTarget(key, *offer.GetNode().GetBelow<TweenedIconsUITarget>(Search::All)));
    };
    add(GameCurrencyTweenedIcon::FOOD_PRODUCTION_TARGET_KEY, *_foodProductionRow);
    add(GameCurrencyTweenedIcon::BASE_HEALTH_TARGET_KEY, *_baseHealthRow);
    add(GameCurrencyTweenedIcon::PURCHASE_SECOND_UNIT_TARGET_KEY, *_secondUnitSlotDisplay);
    add(GameCurrencyTweenedIcon::PURCHASE_THIRD_UNIT_TARGET_KEY, *_thirdUnitSlotDisplay);
}

// Reads everything from the state again, so it does not matter which property changed. `PlayerAge`
// must not be null here.
void ProgressionUIRoot::ShowOffers()
{
    const PreparationState& state = Preparation();
    const ReactiveCardsMultipliers& cards = state.CardsMultipliers;
    const AgeConfig& age = *state.PlayerAge.Get();
    const int coins = state.GameCurrencyAmount;

    // The food production keeps its fraction: 0.5 with a multiplier of 1.5 goes to the row as
    // 0.75.
    const float food =
        age.GetFoodProductionAtLevel(state.FoodProductionLevelIndex) * cards.FoodProductionMultiplier.Get();
    _foodProductionRow->Show(Utils::ToCompactNumber(food),
                             age.GetFoodProductionUpgradeCost(state.FoodProductionLevelIndex), coins);
    // The base's health is rounded down to whole points before it is formatted: 25 with a
    // multiplier of 1.5 is 37.5 and shows as 37.
    const int baseHealth =
        FloorToInt(age.GetBaseHealthAtLevel(state.BaseHealthLevelIndex) * cards.BaseHealthMultiplier.Get());
    _baseHealthRow->Show(Utils::ToCompactNumber(baseHealth), age.GetBaseHealthUpgradeCost(state.BaseHealthLevelIndex),
                         coins);

    // Sets only the price. Whether the button can be pressed depends on there being a next age,
    // and is decided in `ShowNextAge`.
    _evolveAgeButton->Show(age.EvolutionCost, coins);
    _currentAgeName->Set(age.DisplayName);
    _currentAgeIcon->SetPicture(age.Icon);

    const float damage = cards.AllUnitDamageMultiplier;
    const float health = cards.AllUnitHealthMultiplier;
    constexpr int free = 0;
    // The first unit comes with the age. Passing it as unlocked hides its purchase button, so the
    // price of 0 is never seen, and its unlock animation never plays.
    _firstUnitSlotDisplay->UpdateDisplay(*age.FirstUnit, damage, health, free, /*isUnlocked=*/true, coins);
    _secondUnitSlotDisplay->UpdateDisplay(*age.SecondUnit, damage, health, age.SecondUnitPurchaseCost,
                                          state.HasUnlockedSecondUnit, coins);
    _thirdUnitSlotDisplay->UpdateDisplay(*age.ThirdUnit, damage, health, age.ThirdUnitPurchaseCost,
                                         state.HasUnlockedThirdUnit, coins);
}

// `next` is null when there is no further age. The panel for the maximum age then replaces the
// default one, the evolve button is disabled, and the squad keeps its last content.
void ProgressionUIRoot::ShowNextAge(const AgeConfig* next)
{
    _nextAgeIcon->SetPicture(next ? next->Icon : "");
    _nextAgeName->Set(next ? next->DisplayName : "");
    _currentAgeIcon->GetNode().SetActive(next != nullptr);
    _evolveAgeButton->GetButton().SetInteractable(next != nullptr);
    _evolutionDefaultPanel->SetActive(next != nullptr);
    _evolutionMaxAgePanel->SetActive(next == nullptr);
    if (next)
    {
        _nextAgeSquad->Show(next->Units(), TroopUnitDisplay::Direction::FacingRight);
    }
}

void ProgressionUIRoot::OnCurrentMainMenuSection(MainMenuSection section)
{
    _mainPanel->SetActive(section == MainMenuSection::Progression);
    if (section != MainMenuSection::Progression)
    {
        // Completing has to come before the reset. A slide to the evolution tab ends by
        // deactivating the upgrade tab, and `MarkTab` below activates it again. If the slide ran
        // on after the reset, it would hide the upgrade tab and move the container away.
        _slide.Complete();
        MarkTab(Tab::Upgrades);
        SetTabsOffset(0);
        _evolutionTab->SetActive(false);
    }
}

// Also runs without a press, a second after an evolution. The slide goes on by itself, so the
// callback hears of the new tab when the slide starts and not when it ends.
void ProgressionUIRoot::OnTabButton(Tab tab)
{
    SlideToTab(tab).Forget();
    Handle().Callbacks.OnIsInEvolutionTab(tab == Tab::Evolution);
}

// Activates the content of the marked tab but leaves the other one as it is, since both have to be
// visible during a slide. The end of the slide or the reset of the section deactivates the other.
void ProgressionUIRoot::MarkTab(Tab tab)
{
    const bool isEvolution = tab == Tab::Evolution;
    _upgradeTabActiveState->SetActive(!isEvolution);
    _evolutionTabActiveState->SetActive(isEvolution);
    (isEvolution ? _evolutionTab : _upgradeTab)->SetActive(true);
}

Task<> ProgressionUIRoot::SlideToTab(Tab tab)
{
    const bool isEvolution = tab == Tab::Evolution;
    // Both scopes live in the coroutine until the slide has ended, so the high frame rate and the
    // block on input last exactly as long as the `co_await` below.
    const auto fluent = Services().FrameRates.AddTarget(FrameRate::High);
    const auto block = Services().UIBlocker.AddUIBlock(UIBlockType::Blocked);
    MarkTab(tab);
    // Starts from where the container is now. The left anchor is the negative offset: at offset
    // 0.5 it is -0.5, and the minus sign turns it back into 0.5. The evolution tab is at offset 1
    // and the upgrade tab at 0. Choosing the tab that is already shown slides from 0 to 0 or from
    // 1 to 1, and deactivates a tab that is already inactive.
    _slide = TweenValue<float>(
                 *this, [this] { return -_tabsContainer->GetAnchors().Min.x; },
                 [this](float offset) { SetTabsOffset(offset); }, isEvolution ? 1 : 0, 0.15)
                 .OnDone([this, isEvolution] { (isEvolution ? _upgradeTab : _evolutionTab)->SetActive(false); });
    co_await _slide.Get();
}
}
