/*
 * Implements three popups: the details of a card with its upgrade button, the rates of a summoning
 * level, and the cards just summoned. Each takes its data from its handle, fills its widgets in
 * Init and stays in Idle until the close button is clicked. The details popup does not change the
 * card itself: a click goes to the handle's callbacks, and the new level and amount come back
 * through the handle's properties, which the displays follow.
 */
#include "Games/VerurAvivezer/Scripts/Cards/UI/CardPopups.h"

#include "Application/Scripts/Highlight/IHighlightController.h"
#include "Application/Scripts/Sounds/ISoundsController.h"
#include "Application/Scripts/UI/UIRoot.h"
#include "Application/Scripts/UI/UIRootBase.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Content/Asset.h"
#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Fields/EnumType.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Color.h"
#include "Engine/Math/Vector.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIElement.h"
#include "Games/VerurAvivezer/Scripts/Cards/UI/CardDisplays.h"
#include "Utils/Scene/ScopedValue.h"
#include "Utils/Scope.h"
#include "Utils/Values/CompactNumber.h"
#include "Utils/Values/Precision.h"

#include <algorithm>
#include <string>

namespace Corvalenta::VerurAvivezer
{
using namespace Application;

// Shows one effect of a card, with its current value and the value after the next upgrade.
class CardUpgradeEffectDisplay final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void Setup(const CardEffectConfig& effect, const ReadOnlyProperty<int>& levelIndex, int maxLevelIndex)
    {
        _effectName->Set(effect.DisplayName);
        levelIndex.Subscribe(this,
                             [this, &effect, maxLevelIndex](int saved)
                             {
                                 // The same limit as in the calculation of the bonuses, so the
                                 // current value shown is the one in effect.
                                 const int level = std::min(saved, maxLevelIndex);
                                 _currentValue->Set(Utils::ToCompactNumber(effect.GetMultiplier(level)));
                                 _nextValue->Set(Utils::ToCompactNumber(effect.GetMultiplier(level + 1)));
                                 _withUpgrade->SetActive(level < maxLevelIndex);
                             });
    }

private:
    Ref<Text> _effectName;
    Ref<Text> _currentValue;
    Ref<Text> _nextValue;
    Ref<Node> _withUpgrade;
};

COMPONENT(CardUpgradeEffectDisplay, Component, _effectName, _currentValue, _nextValue, _withUpgrade)

class CardInfoUIRoot final : public UIRoot<CardInfoUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;
    Task<> RemoveHighlightOnUpgrade(CancellationToken ct);
    void PlayUpgradeEffect();

    Ref<Button> _closeButton;
    Ref<Button> _upgradeButton;
    Ref<CardDisplayWithProgress> _cardDisplay;
    Ref<Text> _cardName;
    Ref<Text> _cardRarity;
    Ref<Text> _cardDescription;
    Template<CardUpgradeEffectDisplay> _effectPrefab;
    Ref<Node> _cardUpgradeEffectContainer;
    Ref<UIElement> _highlightArea;
    // Indexed by the numeric value of the card's rarity, so the colors must be in the order of
    // that enum. With too few of them, `at` throws.
    std::vector<Color> _rarityColors;
    Ref<ParticleEmitter> _upgradeParticle;
    Asset<AudioClip> _upgradeSound;

    // True only while Idle waits for the forced upgrade. It is passed on with each upgrade click,
    // so that the analytics can tell forced upgrades from others.
    Property<bool> _isForcingUpgrade;
    TweenSlot _punches;
};

COMPONENT(CardInfoUIRoot, UIRootBase, _closeButton, _upgradeButton, _cardDisplay, _cardName, _cardRarity,
          _cardDescription, _effectPrefab, _cardUpgradeEffectContainer, _highlightArea, _rarityColors, _upgradeParticle,
          _upgradeSound)

void CardInfoUIRoot::Init()
{
    const CardConfig& card = Handle().Card;
    _cardDisplay->Setup(card, Handle().LevelIndex, Handle().InventoryAmount);
    _cardName->Set(card.DisplayName);
    _cardRarity->Set(std::string(EnumName(card.Rarity)));
    _cardRarity->SetColor(_rarityColors.at(static_cast<std::size_t>(card.Rarity)));
    _cardDescription->Set(card.Description);
    // `card` comes from the handle and is captured by reference, so it has to stay valid as long
    // as the popup can be clicked.
    _upgradeButton->Clicked.Subscribe(
        this, [this, &card] { Handle().Callbacks.OnUpgradeButton(Handle().CardIndex, card, _isForcingUpgrade); });
    _upgradeButton->Clicked.Subscribe(this, &CardInfoUIRoot::PlayUpgradeEffect);
    for (const auto& effect : card.Effects)
    {
        _effectPrefab.Instantiate(*_cardUpgradeEffectContainer).Setup(*effect, Handle().LevelIndex, card.MaxLevelIndex);
    }
    // The same flag that marks the progress bar as full, so the button and the bar switch
    // together.
    _upgradeButton->InteractableWhile(_cardDisplay->IsUpgradable());
}

Task<> CardInfoUIRoot::Idle(CancellationToken ct)
{
    if (Handle().ForceUpgrade)
    {
        // Ends with this block, so further upgrades in the same popup do not count as forced.
        const Utils::Scope forcing = Utils::ScopedValue(_isForcingUpgrade, true);
        // Runs both at once: one shows the highlight, the other removes it on the first upgrade
        // click. A click on the close button is awaited only after both have finished.
        co_await WhenAll(Handle().Highlights.Highlight(ct, {_highlightArea}), RemoveHighlightOnUpgrade(ct));
    }
    co_await FirstClick(_closeButton);
}

Task<> CardInfoUIRoot::RemoveHighlightOnUpgrade(CancellationToken ct)
{
    co_await FirstClick(_upgradeButton);
    Handle().Highlights.RemoveHighlight();
}

void CardInfoUIRoot::PlayUpgradeEffect()
{
    Services().Sounds.Play(_upgradeSound, 1, 1, ISoundsController::Source::FX2);
    _upgradeParticle->Emit(50);
    // Ends punches still running from a quick earlier click, so that the new ones start from the
    // normal scale.
    _punches.Complete();
    // The effects follow the card with an overlap: the card's punch runs from 0 to 0.5, theirs
    // from 0.1 to 0.6.
    _punches = Sequence(*this)
                   .Append(PunchScale(*_cardDisplay, Vector3(0.2f), 0.5, 3))
                   .Insert(0.1, PunchScale(*_cardUpgradeEffectContainer, Vector3(0.2f), 0.5, 3));
}

class CardSummonInfoUIRoot final : public UIRoot<CardSummonInfoUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override
    {
        const CardSummoningLevelConfig& level = Handle().SummoningLevelConfig;
        _levelLabel->Set(LevelText(Handle().CurrentLevelIndex));
        // The weights are passed on as they are, without dividing them by their sum.
        _commonRateLabel->Set(Utils::AsPercentageString(level.CommonWeight, 1));
        _rareRateLabel->Set(Utils::AsPercentageString(level.RareWeight, 1));
        _epicRateLabel->Set(Utils::AsPercentageString(level.EpicWeight, 1));
        _legendaryRateLabel->Set(Utils::AsPercentageString(level.LegendaryWeight, 1));
    }

    Task<> Idle(CancellationToken ct) override { co_await FirstClick(_closeButton); }

    Ref<Button> _closeButton;
    Ref<Text> _levelLabel;
    Ref<Text> _commonRateLabel;
    Ref<Text> _rareRateLabel;
    Ref<Text> _epicRateLabel;
    Ref<Text> _legendaryRateLabel;
};

COMPONENT(CardSummonInfoUIRoot, UIRootBase, _closeButton, _levelLabel, _commonRateLabel, _rareRateLabel, _epicRateLabel,
          _legendaryRateLabel)

class CardSummonResultUIRoot final : public UIRoot<CardSummonResultUIHandle>
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    void Init() override
    {
        const ReadOnlyProperty<int> firstLevel(0); // of each new copy, even if the player's own card has a higher one
        for (const SummonResult& result : Handle().Reward)
        {
            CardDisplayWithNewTag& card = _cardPrefab.Instantiate(*_cardContainer);
            card.Setup(*result.Card, firstLevel, result.IsNew);
            // Invisible until DisplayCards reaches it.
            card.GetNode().SetLocalScale(0);
            _cards.emplace_back(card);
        }
        // Started after the loop, as it walks through `_cards` across its waits, and not awaited,
        // so that the player can close the screen while cards are still appearing.
        DisplayCards().Forget();
    }

    Task<> Idle(CancellationToken ct) override { co_await FirstClick(_closeButton); }

    Task<> DisplayCards()
    {
        float pitch = 1;
        for (const Ref<CardDisplayWithNewTag>& card : _cards)
        {
            card->GetNode().SetLocalScale(1);
            // Not awaited: at 0.5 it outlasts the pause of 0.1 below, so the punches of
            // neighboring cards overlap.
            PunchScale(*card, Vector3(0.4f), 0.5, 6);
            card->PlayAppearAnimation();
            // The pitch is raised before playing, so the first card sounds at 1.05 and the tenth
            // at 1.5.
            Services().Sounds.Play(_cardSound, pitch += 0.05f, 1, ISoundsController::Source::FX2);
            co_await Delay(0.1);
        }
    }

    Ref<Button> _closeButton;
    Template<CardDisplayWithNewTag> _cardPrefab;
    Ref<Node> _cardContainer;
    Asset<AudioClip> _cardSound;

    // In the order of the draw, which is also the order of appearance.
    std::vector<Ref<CardDisplayWithNewTag>> _cards;
};

COMPONENT(CardSummonResultUIRoot, UIRootBase, _closeButton, _cardPrefab, _cardContainer, _cardSound)
}
