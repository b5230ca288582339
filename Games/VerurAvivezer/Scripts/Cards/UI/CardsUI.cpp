/*
 * Fills and animates the cards screen of the main menu. Init shows the cards already owned and
 * then follows the list: an added card gets a display that appears after a delay, and a replaced
 * entry refreshes its display. Button presses leave through the handle's callbacks, and this code
 * itself changes neither the cards nor the currency. _cards links card indices to displays and
 * serves the sorting, the refresh and the forced first upgrade.
 */
#include "Games/VerurAvivezer/Scripts/Cards/UI/CardsUI.h"

#include "Application/Scripts/PremiumCurrency/IPremiumCurrencyController.h"
#include "Application/Scripts/PremiumCurrency/PremiumCurrencyDisplay.h"
#include "Application/Scripts/TweenedIcons/ITweenedIconsController.h"
#include "Application/Scripts/TweenedIcons/TweenedIconsUITarget.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Application/Scripts/UI/UIRootBase.h"
#include "Application/Scripts/UIBlocker/IUIBlock.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Slider.h"
#include "Engine/UI/Text.h"
#include "Games/VerurAvivezer/Scripts/Cards/UI/CardDisplays.h"
#include "Utils/Scope.h"

#include <algorithm>
#include <fmt/format.h>
#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace Corvalenta::VerurAvivezer
{
using namespace Application;

namespace
{
// Seconds after which the grid shows summoned cards. By then the popup with the result is open, which shows them first.
constexpr double SummonDelay = 2;

// Puts a sprite tag directly before the number, so the result needs a text that reads rich text.
std::string PriceInGems(int price)
{
    return fmt::format(R"(<sprite name="PC">{})", price);
}
}

class CardsUIRoot final : public UIRoot<CardsUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    struct GridCard
    {
        Ref<CardDisplayWithProgressAndButton> Display;
        int CardIndex = 0;
        CardRarity Rarity = CardRarity::Common;
    };

    void Init() override;
    Task<> Idle(CancellationToken ct) override
    {
        co_await First(Preparation().IsPreparationPhaseOver, std::identity{});
    }
    bool HandleAndroidBackButton() override { return false; }

    const PreparationState& Preparation() const { return Handle().Preparation; }
    void BindSummoning();
    void OnCurrentMainMenuSection(MainMenuSection section);
    void AddCard(const CardInventoryData& data, bool playAppearAnimation);
    Task<> AppearLater(Ref<Node> card, int position);
    Task<> UpdateCard(CardInventoryData before, CardInventoryData now);
    Task<> ForceUpgradableCardSelection();

    Ref<Node> _mainPanel;
    Ref<CardsMultipliersDisplay> _cardsMultipliersDisplay;
    Ref<PremiumCurrencyDisplay> _premiumCurrencyDisplay;
    Ref<Node> _cardsGrid;
    Ref<Node> _emptyHint;
    Template<CardDisplayWithProgressAndButton> _cardPrefab;
    Ref<Button> _singleSummonButton;
    Ref<Text> _singleSummonPrice;
    Ref<TweenedIconsUITarget> _singleSummonTarget;
    Ref<Button> _multiSummonButton;
    Ref<Text> _multiSummonPrice;
    Ref<TweenedIconsUITarget> _multiSummonTarget;
    Ref<Text> _summonLevel;
    Ref<Slider> _summonLevelProgress;
    Ref<Button> _summonInfoButton;

    // In the order in which the cards were added, not in that of the grid. A card is listed at
    // once, even while its display still waits to appear.
    std::vector<GridCard> _cards;
    // Kept so that the next change of section can complete an animation that is still running.
    TweenSlot _currentAppearAnimation;
    std::vector<Utils::Scope> _targets;
};

COMPONENT(CardsUIRoot, UIRootBase, _mainPanel, _cardsMultipliersDisplay, _premiumCurrencyDisplay, _cardsGrid,
          _emptyHint, _cardPrefab, _singleSummonButton, _singleSummonPrice, _singleSummonTarget, _multiSummonButton,
          _multiSummonPrice, _multiSummonTarget, _summonLevel, _summonLevelProgress, _summonInfoButton)

void CardsUIRoot::Init()
{
    const IPremiumCurrencyController& gems = Handle().PremiumCurrency;
    _premiumCurrencyDisplay->Setup(gems.CurrentAmount(), Handle().TweenedIcons, gems.GenericTweenedIconsTargetKey(),
                                   gems.GenericTweenedIconsSourceKey());
    _premiumCurrencyDisplay->OnPressed.Subscribe(this, [this] { Handle().Callbacks.OnPremiumCurrencyPressed(); });
    _cardsMultipliersDisplay->Setup(Preparation().CardsMultipliers);

    constexpr bool playAppearAnimation = true;
    // Cards owned at the start are shown at once; those added later go through AppearLater.
    for (const CardInventoryData& card : Handle().OwnedCards)
    {
        AddCard(card, !playAppearAnimation);
    }
    Handle().OwnedCards.Added.Subscribe(this, [this](int, const CardInventoryData& card)
                                        { AddCard(card, playAppearAnimation); });
    Handle().OwnedCards.Replaced.Subscribe(this,
                                           [this](int, const CardInventoryData& before, const CardInventoryData& now)
                                           { UpdateCard(before, now).Forget(); });
    Preparation().CurrentMainMenuSection.Subscribe(this, &CardsUIRoot::OnCurrentMainMenuSection);
    BindSummoning();
    Preparation().IsForcingFirstCardUpgrade.Subscribe(this,
                                                      [this](bool isForcing)
                                                      {
                                                          if (isForcing)
                                                          {
                                                              ForceUpgradableCardSelection().Forget();
                                                          }
                                                      });
}

void CardsUIRoot::BindSummoning()
{
    _targets.push_back(Handle().TweenedIcons.RegisterTarget(Handle().SingleSummonTargetKey, *_singleSummonTarget));
    _targets.push_back(Handle().TweenedIcons.RegisterTarget(Handle().MultiSummonTargetKey, *_multiSummonTarget));

    // The index starts at 0 and the shown level at 1, so index 4 reads as 5.
    _summonLevel->Follow(Preparation().SummonLevelIndex, [](int level) { return fmt::format("{}", level + 1); });
    Preparation().SummonGoal.Subscribe(this,
                                       [this](std::optional<int> goal)
                                       {
                                           // Without a goal, as at the last summoning level, the
                                           // slider is hidden; value_or(1) still gives it a range
                                           // that is not empty.
                                           _summonLevelProgress->GetNode().SetActive(goal.has_value());
                                           _summonLevelProgress->SetRange(0, static_cast<float>(goal.value_or(1)));
                                       });
    Preparation().SummonProgress.Subscribe(this, [this](int progress)
                                           { _summonLevelProgress->Set(static_cast<float>(progress)); });

    const CardSummoningConfig& summoning = Preparation().Config.Summoning;
    _singleSummonPrice->Set(PriceInGems(summoning.SingleSummonCost));
    _multiSummonPrice->Follow(Preparation().IsForcingFirstCardSummon, [&summoning](bool isFree)
                              { return isFree ? "FREE" : PriceInGems(summoning.MultiSummonCost); });
    _singleSummonButton->Clicked.Subscribe(this, [this] { Handle().Callbacks.OnSingleSummon(); });
    _multiSummonButton->Clicked.Subscribe(this, [this] { Handle().Callbacks.OnMultiSummon(); });
    _summonInfoButton->Clicked.Subscribe(this, [this] { Handle().Callbacks.OnSummonLevelInfo(); });
}

void CardsUIRoot::OnCurrentMainMenuSection(MainMenuSection section)
{
    // Ends a running appearance first, so that it does not scale the same cards as a new one.
    _currentAppearAnimation.Complete();
    if (section == MainMenuSection::Cards)
    {
        Sequence appearing(*this);
        for (int i = 0; i < _cardsGrid->ChildCount(); ++i)
        {
            // Each card starts 0.02 s after the one before: the card at index 10 grows from 0.2 s
            // to 0.45 s.
            appearing.Insert(0.02 * i, ScaleTo(_cardsGrid->Child(i), 1, 0.25).From(0).Eased(Ease::OutBack));
        }
        _currentAppearAnimation = appearing;
    }
    _mainPanel->SetActive(section == MainMenuSection::Cards);
}

// Creates the display of an owned card and lists it in _cards. An index without a config is
// skipped, and the hint for an empty grid then stays as it is.
void CardsUIRoot::AddCard(const CardInventoryData& data, bool playAppearAnimation)
{
    const CardConfig* const card = Preparation().Config.TryGetCard(data.CardIndex);
    if (!card)
    {
        return;
    }
    _emptyHint->SetActive(false);
    CardDisplayWithProgressAndButton& display = _cardPrefab.Instantiate(*_cardsGrid);
    display.GetNode().SetName(fmt::format("Card{}", data.CardIndex));
    display.Setup(*card, data.LevelIndex, data.Amount);
    // Copies the index, because data is a reference that may be gone when the card is pressed.
    display.CardSelected().Subscribe(this, [this, index = data.CardIndex] { Handle().Callbacks.OnCardSelect(index); });

    // Inserted after all cards that are rarer.
    const auto position = static_cast<int>(
        std::ranges::count_if(_cards, [&](const GridCard& other) { return other.Rarity > card->Rarity; }));
    // The position counts only strictly rarer cards, so the newest of equal rarity comes first:
    // with a legendary, an epic and a common card listed, another epic gets position 1.
    _cards.push_back({display, data.CardIndex, card->Rarity});
    playAppearAnimation ? AppearLater(display.GetNode(), position).Forget()
                        : display.GetNode().SetSiblingIndex(position);
}

// Hides the card by its scale, and after the delay moves it to its place and lets it grow. The
// coroutine outlives the call in AddCard, so it holds the Ref by value.
Task<> CardsUIRoot::AppearLater(Ref<Node> card, int position)
{
    card->SetLocalScale(0);
    co_await Delay(SummonDelay);
    card->SetSiblingIndex(position);
    ScaleTo(*card, 1, 0.15);
}

// Refreshes a display after its owned entry was replaced. The parameters are copies, because the
// caller's references need not last through the delay.
Task<> CardsUIRoot::UpdateCard(CardInventoryData before, CardInventoryData now)
{
    // A raised level shows at once, while extra copies wait for the summon popup: from level 2 to
    // 3 there is no wait, from 4 copies to 5 at the same level it is 2 s.
    co_await Delay(now.LevelIndex > before.LevelIndex ? 0 : SummonDelay);
    const auto shown = std::ranges::find(_cards, now.CardIndex, &GridCard::CardIndex);
    // The card may have been upgraded during the delay.
    const auto owned = std::ranges::find(Handle().OwnedCards, now.CardIndex, &CardInventoryData::CardIndex);
    // AddCard makes no display for a card without a config, so there may be none to refresh.
    if (shown != _cards.end())
    {
        shown->Display->SetProgress(owned->LevelIndex, owned->Amount);
    }
}

// Waits until a card can be upgraded, then has the player press it. Ends without a press if the
// forcing stops during the wait.
Task<> CardsUIRoot::ForceUpgradableCardSelection()
{
    // Searches anew on each call, because a card added during the wait can reallocate _cards and
    // invalidate a kept iterator.
    const auto findUpgradable = [this]
    { return std::ranges::find_if(_cards, [](const GridCard& card) { return card.Display->IsUpgradable().Get(); }); };
    {
        // The grid shows summoned copies with a delay. Until then input is blocked, so that the player cannot leave the
        // screen or open something above the highlighted card.
        const auto block = Services().UIBlocker.AddUIBlock(UIBlockType::Blocked);
        co_await WaitUntil(
            [&] { return !Preparation().IsForcingFirstCardUpgrade.Get() || findUpgradable() != _cards.end(); });
    }
    // The block has ended with its scope, before the player has to press the card. If the forcing
    // still holds, the wait ended because a card was found, so the iterator can be dereferenced.
    if (Preparation().IsForcingFirstCardUpgrade.Get())
    {
        co_await findUpgradable()->Display->ForcePress(Handle().Highlights);
    }
}
}
