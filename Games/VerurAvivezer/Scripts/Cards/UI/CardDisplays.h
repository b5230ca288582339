/*
 * Declares the widgets for cards, from the plain picture to the pressable card with a progress
 * bar, and one for the overall bonuses. The card widgets are layered: a fuller one finds a simpler
 * one on its own node and calls its Setup, so those components have to sit together. Call Setup
 * before relying on what a display shows or reports.
 */
#pragma once

#include "Engine/Animation/Animator.h"
#include "Engine/Core/Ref.h"
#include "Engine/Math/Color.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Scene/Component.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Task.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIElement.h"
#include "Games/VerurAvivezer/Scripts/Cards/ReactiveCardsMultipliers.h"
#include "Games/VerurAvivezer/Scripts/Config/CardConfig.h"
#include "Games/VerurAvivezer/Scripts/Shell.h"

#include <string>

namespace Corvalenta::VerurAvivezer
{
// Shows a card's picture, level and rarity. The other displays of a card use the `CardDisplay` on their own node.
class CardDisplay final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void Setup(const CardConfig& card, const ReadOnlyProperty<int>& levelIndex);

private:
    Ref<Image> _image;
    Ref<Text> _level;
    Ref<Node> _rareIndicator;
    Ref<Node> _epicIndicator;
    Ref<Node> _legendaryIndicator;
};

class CardDisplayWithNewTag final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void Setup(const CardConfig& card, const ReadOnlyProperty<int>& levelIndex, bool isNew);
    // The animator needs a trigger of this name. DisplayCards calls this right after it has scaled
    // the card up from 0.
    void PlayAppearAnimation() { _animator->SetTrigger("Appear"); }

private:
    Ref<Node> _newTag;
    Ref<Animator> _animator;
};

// Shows how many copies there are towards the next upgrade, and redraws when the level or the
// amount changes.
class CardDisplayWithProgress final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void Setup(const CardConfig& card, const ReadOnlyProperty<int>& levelIndex,
               const ReadOnlyProperty<int>& inventoryAmount);
    // Changes together with the bar. The details popup enables its upgrade button by it.
    const ReadOnlyProperty<bool>& IsUpgradable() const { return _isUpgradable; }

private:
    void UpdateProgress(const CardConfig& card, int levelIndex, int inventoryAmount);

    Ref<Text> _cardProgressLabel;
    Ref<Image> _cardProgressSlider;
    Color _progressbarNormalColor;
    Color _progressbarFullColor;
    Ref<Node> _progressBarFullDisplay;

    Property<bool> _isUpgradable;
};

// A card in the grid of owned cards.
class CardDisplayWithProgressAndButton final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    const Event<>& CardSelected() const { return _button->Clicked; }
    const ReadOnlyProperty<bool>& IsUpgradable() const { return Get<CardDisplayWithProgress>()->IsUpgradable(); }
    void Setup(const CardConfig& card, int levelIndex, int inventoryAmount);
    // Enough to refresh the card after Setup, as the displays follow the two properties it sets.
    void SetProgress(int levelIndex, int inventoryAmount);
    // Highlights the card. Nothing else can be touched until the player has pressed it.
    Task<> ForcePress(IHighlightController& highlights);

private:
    Ref<Button> _button;
    Ref<UIElement> _highlightArea;

    // Owned here because callers pass plain numbers, while the inner display follows properties.
    Property<int> _levelIndex;
    Property<int> _inventoryAmount;
};

// Shows only the bonuses for unit damage and unit health, not those for the base, food or coins.
class CardsMultipliersDisplay final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void Setup(const ReactiveCardsMultipliers& multipliers);

private:
    Ref<Text> _damageMultiplier;
    Ref<Text> _healthMultiplier;
};

// Returns "Level 1" for index 0.
std::string LevelText(int levelIndex);
}
