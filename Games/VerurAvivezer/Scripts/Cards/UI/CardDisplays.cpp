/*
 * Fills the widgets that show cards and bonuses. Each richer card display passes the card on to a
 * simpler one on its node and adds its own part, such as a tag or a progress bar. Levels and
 * amounts travel as properties, so one Setup is enough, and later changes redraw the texts and the
 * bar by themselves.
 */
#include "Games/VerurAvivezer/Scripts/Cards/UI/CardDisplays.h"

#include "Application/Scripts/Highlight/IHighlightController.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Reactive/Streams.h"
#include "Utils/Scope.h"
#include "Utils/Values/CompactNumber.h"

#include <fmt/format.h>

namespace Corvalenta::VerurAvivezer
{
using namespace Application;

std::string LevelText(int levelIndex)
{
    // Adds a `long long`, so that even the largest int does not overflow.
    return fmt::format("Level {}", levelIndex + 1LL);
}

COMPONENT(CardDisplay, Component, _image, _level, _rareIndicator, _epicIndicator, _legendaryIndicator)

void CardDisplay::Setup(const CardConfig& card, const ReadOnlyProperty<int>& levelIndex)
{
    _image->SetPicture(card.Sprite);
    _level->Follow(levelIndex, LevelText);
    _rareIndicator->SetActive(card.Rarity == CardRarity::Rare);
    _epicIndicator->SetActive(card.Rarity == CardRarity::Epic);
    _legendaryIndicator->SetActive(card.Rarity == CardRarity::Legendary);
}

COMPONENT(CardDisplayWithNewTag, Component, _newTag, _animator)

void CardDisplayWithNewTag::Setup(const CardConfig& card, const ReadOnlyProperty<int>& levelIndex, bool isNew)
{
    _newTag->SetActive(isNew);
    Get<CardDisplay>()->Setup(card, levelIndex);
}

COMPONENT(CardDisplayWithProgress, Component, _cardProgressLabel, _cardProgressSlider, _progressbarNormalColor,
          _progressbarFullColor, _progressBarFullDisplay)

void CardDisplayWithProgress::Setup(const CardConfig& card, const ReadOnlyProperty<int>& levelIndex,
                                    const ReadOnlyProperty<int>& inventoryAmount)
{
    Get<CardDisplay>()->Setup(card, levelIndex);
    // Redraws when either value changes. The lambda keeps a reference to `card`, which must
    // therefore outlive the subscription.
    CombineLatest([](int level, int amount) { return std::pair(level, amount); }, levelIndex, inventoryAmount)
        .Subscribe(this, [this, &card](std::pair<int, int> now) { UpdateProgress(card, now.first, now.second); });
}

void CardDisplayWithProgress::UpdateProgress(const CardConfig& card, int levelIndex, int inventoryAmount)
{
    // With `>=`, a level above the maximum from a damaged save also counts as the maximum.
    const bool isAtMaximum = levelIndex >= card.MaxLevelIndex;
    const bool isUpgradable = card.CanUpgrade(levelIndex, inventoryAmount);
    const int required = card.GetRequiredAmountForUpgrade(levelIndex);
    _cardProgressLabel->Set(isAtMaximum ? "Max Level" : fmt::format("{}/{}", inventoryAmount, required));
    // The maximum is tested first, so `required` is not used as a divisor there. Otherwise 3
    // copies of 4 fill 0.75 of the bar, and an upgradable card with 6 of 4 stays at 1.
    _cardProgressSlider->SetFill(isAtMaximum    ? 0
                                 : isUpgradable ? 1
                                                : static_cast<float>(inventoryAmount) / static_cast<float>(required));
    _cardProgressSlider->SetColor(isUpgradable ? _progressbarFullColor : _progressbarNormalColor);
    _progressBarFullDisplay->SetActive(isUpgradable);
    _isUpgradable.Set(isUpgradable);
}

COMPONENT(CardDisplayWithProgressAndButton, Component, _button, _highlightArea)

void CardDisplayWithProgressAndButton::Setup(const CardConfig& card, int levelIndex, int inventoryAmount)
{
    // Set before the display subscribes, so that its first drawing already has the real numbers.
    SetProgress(levelIndex, inventoryAmount);
    Get<CardDisplayWithProgress>()->Setup(card, _levelIndex, _inventoryAmount);
}

void CardDisplayWithProgressAndButton::SetProgress(int levelIndex, int inventoryAmount)
{
    _levelIndex.Set(levelIndex);
    _inventoryAmount.Set(inventoryAmount);
}

Task<> CardDisplayWithProgressAndButton::ForcePress(IHighlightController& highlights)
{
    // Removes the highlight on every way out, also if waiting for the click is cut short.
    const Utils::Scope highlighted([&highlights] { highlights.RemoveHighlight(); });
    // Not awaited, because the click has to be awaited while the highlight is showing.
    highlights.Highlight(DestructionToken(), {_highlightArea}).Forget();
    co_await FirstClick(_button);
}

COMPONENT(CardsMultipliersDisplay, Component, _damageMultiplier, _healthMultiplier)

void CardsMultipliersDisplay::Setup(const ReactiveCardsMultipliers& multipliers)
{
    const auto compact = [](float multiplier) { return Utils::ToCompactNumber(multiplier); };
    _damageMultiplier->Follow(multipliers.AllUnitDamageMultiplier, compact);
    _healthMultiplier->Follow(multipliers.AllUnitHealthMultiplier, compact);
}
}
