/*
 * Keeps a block's level, stack and look in step. `IncreaseStack` adds merged units and, once the
 * requirement is met, runs `LevelUp`, which swaps the model through `UpdateVisuals` and then
 * reports to the merger. A model that carries a house component turns the whole block into a
 * house, and from then on its model stays. `SetEngine` has to come before stacking, before a tile
 * shows its state and before a house appears, because these steps reach the board, the merger and
 * the player's progress through the engine.
 */
#include "Games/TownMerge/Scripts/Board/TownMergeBlock.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Animation/ClipPlayer.h"
#include "Engine/Drawing/Renderer.h"
#include "Engine/Drawing/WorldText.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Physics/Collider.h"
#include "Engine/Random/Random.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Games/TownMerge/Scripts/Board/Board.h"
#include "Games/TownMerge/Scripts/Board/TownMergeAdBubble.h"
#include "Games/TownMerge/Scripts/Board/TownMergeBlockHouse.h"
#include "Games/TownMerge/Scripts/Board/TownMergeItemInfoBar.h"
#include "Games/TownMerge/Scripts/Characters/TownMergeCharacter.h"
#include "Games/TownMerge/Scripts/Rules/Merger.h"
#include "Games/TownMerge/Scripts/Rules/Progress.h"
#include "Games/TownMerge/Scripts/SaveState/BoardSaver.h"
#include "Games/TownMerge/Scripts/Scene/Effects.h"
#include "Games/TownMerge/Scripts/Scene/TownMergeEngine.h"

#include <algorithm>
#include <fmt/format.h>

namespace Corvalenta::TownMerge
{
namespace
{
constexpr int DefaultRequirement = 5;
// Shades for `ShadeTo`. Above 1, they make a model brighter than its own colors.
constexpr Color Glare{2.4f, 2.4f, 2.4f, 1};
constexpr Color Faded{2.4f, 2.4f, 2.4f, 0.35f};
}

Tween Swell(Node& node, Vector3 strength, double seconds)
{
    return PunchScale(node, strength, seconds, /*vibration=*/1, /*elasticity=*/0.2f).From(1.0f);
}

COMPONENT(TownMergeBlock, Component, ID, Level, StackCount, Ground, Sunken, UnlockLevel, ContainerContent,
          ContainerContentCount, ContainerContentLevel, Optional(Character), Optional(CloseUpCamera), NonInteractable,
          Unmoveable, _levelUpRequirements, _leveUpXPRewards, _levelVisuals, _infoBarTemplate, Optional(_collider),
          Optional(_animation), Optional(_animator), Optional(_unlockLevelText), Optional(_debugUnlockLevelText),
          Optional(_premiumIndicator), Optional(_adBubble))

void TownMergeBlock::OnCreated()
{
    ShowUnlockLevelNumber(false);
    if (_animator)
    {
        // Only this flag can be shown without the engine. `ShowLandState` adds those that depend
        // on the player's level.
        _animator->SetFlag("Sunken", Sunken);
    }
}

void TownMergeBlock::SetEngine(TownMergeEngine& engine)
{
    _engine = engine;
}

void TownMergeBlock::Restore(int level, int stackCount)
{
    if (!IsCrate())
    {
        Level = CappedLevel(level);
        // Stay one below the requirement, so that a restored item isn't already due to level up:
        // with a requirement of 5, a saved 7 becomes 4. The level is set first because the
        // requirement depends on it.
        StackCount = std::min(stackCount, GetLevelUpRequirement() - 1);
        return;
    }
    // Only premium crates hold items above level 0.
    if (level > 0)
    {
        SetAsPremiumContainer();
    }
    // The cap comes from the content's own template, since the crate's models say nothing about
    // the levels of its items. This also replaces the level 1 that `SetAsPremiumContainer` has
    // just set.
    ContainerContentLevel = (*ContainerContent)->CappedLevel(level);
    // For a crate, the saved stack count is the number of items already given. One item always
    // stays in a crate that has content: of 4 items, a saved 6 counts as 3 given and leaves 1. The
    // outer limit keeps an empty crate at 0 instead of -1.
    _itemsGiven = std::max(std::min(stackCount, ContainerContentCount - 1), 0);
    ContainerContentCount -= _itemsGiven;
}

Vector3 TownMergeBlock::Middle() const
{
    return GetNode().Position() + Axis::Up * (Ground ? 0.5f : -0.3f);
}

int TownMergeBlock::GetLevelUpRequirement() const
{
    if (_levelUpRequirements.empty())
    {
        return DefaultRequirement;
    }
    // With the entries 2 and 4, level 3 uses index 1 and so needs 4 units. The minimum of 1
    // matters to `Restore`, which would otherwise cap the stack at -1 for an entry of 0.
    return std::max(_levelUpRequirements[static_cast<std::size_t>(Level) % _levelUpRequirements.size()], 1);
}

void TownMergeBlock::IncreaseStack(int amount)
{
    StackCount += amount;
    _engine->BlockMerged();
    // One call raises the item by one level at most, and surplus units are not carried over: with
    // a requirement of 5, a stack of 4 that gets 3 more starts the next level at 0.
    // `AmountToLevelUp` tells callers how many units still count.
    if (StackCount >= GetLevelUpRequirement())
    {
        LevelUp();
    }
    else
    {
        // Show the bar again: when the finger was lifted, nothing was stacked yet, and so the bar was hidden.
        HideInfoBar(false);
    }
    UpdateInfoBar();
    Flash();
}

void TownMergeBlock::LevelUp()
{
    // Read the reward before the level changes: an item that leaves level 2 earns the third entry.
    // Levels beyond the list earn 1.
    const int xpReward = Level < std::ssize(_leveUpXPRewards) ? _leveUpXPRewards[Level] : 1;
    ++Level;
    StackCount = 0;
    UpdateVisuals();
    HideInfoBar(true);
    RestoreScale().Forget();
    // This comes last, so that the merger finds the new level, the empty stack and, if the item
    // became one, the house.
    _engine->GetMerger().BlockLeveledUp(*this, xpReward);
}

Task<> TownMergeBlock::RestoreScale()
{
    // A swell of default length takes 0.2 seconds, so it has ended by the time the scale is
    // checked.
    co_await Delay(0.5);
    if (GetNode().LocalScale() != Vector3(1))
    {
        ScaleTo(GetNode(), 1, 0.2);
    }
}

void TownMergeBlock::TakeItemOut()
{
    // Both counts change together, so that their sum remains the crate's original content. Call
    // this only while an item is left, because the count has no lower limit here.
    --ContainerContentCount;
    ++_itemsGiven;
    if (_animation)
    {
        _animation->Play();
    }
}

void TownMergeBlock::SetAsPremiumContainer()
{
    ContainerContentLevel = 1;
    if (_premiumIndicator)
    {
        _premiumIndicator->SetActive(true);
    }
}

int TownMergeBlock::CappedLevel(int level) const
{
    // With 4 models, level 7 becomes 3. Without models the inner limit is -1 and the result 0,
    // which is no valid index, so `GetLevelVisual` checks for an empty list first.
    return std::max(std::min(level, static_cast<int>(_levelVisuals.size()) - 1), 0);
}

const Template<Node>* TownMergeBlock::GetLevelVisual() const
{
    return _levelVisuals.empty() ? nullptr : &_levelVisuals[CappedLevel(Level)];
}

void TownMergeBlock::UpdateVisuals()
{
    // Levels beyond the last model are capped to the one already shown, so the model isn't built
    // again for them.
    if (GetLevelVisual() && _shownLevel != CappedLevel(Level) && !House)
    {
        ShowLevelVisual();
    }
    if (_animator)
    {
        ShowLandState();
    }
}

void TownMergeBlock::ShowLevelVisual()
{
    if (_visual)
    {
        Destroy(*_visual);
    }
    _shownLevel = CappedLevel(Level);
    _visual = GetLevelVisual()->Instantiate(GetNode());
    _solids.clear();
    for (Renderer* const renderer : _visual->GetAllBelow<Renderer>(Search::Active))
    {
        // Keep the tint as it is before any shade is applied. `ShadeTo` multiplies this value in
        // each step, and a shaded one would drift further with every effect.
        _solids.push_back({renderer, renderer->GetTint()});
    }
    if (auto* const house = _visual->Get<TownMergeBlockHouse>())
    {
        BecomeHouse(*house);
    }
}

void TownMergeBlock::BecomeHouse(TownMergeBlockHouse& house)
{
    House = house;
    StackCount = 0;
    if (_collider)
    {
        // A house gets a collider of full height. An item's collider is low, so that it doesn't cover what is behind
        // it.
        _collider->SetShape({});
    }
    house.SetUp(_engine->GetBoard(), /*generateCoins=*/true);
    // By now `House` is set and the house knows its town, so the board can take it into account.
    _engine->GetBoard().CheckHouseBlocks();
}

void TownMergeBlock::ShowLandState()
{
    const int playerLevel = _engine->GetProgress().PlayerLevel();
    _animator->SetFlag("Sunken", Sunken);
    // Only the very next level counts as upcoming: a player at level 4 sees the number on tiles
    // that unlock at 5, but not on those for 6.
    if (UnlockLevel - 1 == playerLevel)
    {
        if (_unlockLevelText)
        {
            _unlockLevelText->SetText(std::to_string(UnlockLevel));
        }
        _animator->SetFlag("Upcoming", true);
    }
    if (playerLevel >= UnlockLevel)
    {
        _animator->SetFlag("Ready To Raise", true);
    }
}

void TownMergeBlock::Move(Vector3 position, bool jump)
{
    Node& node = GetNode();
    CompleteTweens(node);
    if (IsDestroyed())
    {
        return;
    }
    if (_collider)
    {
        _collider->SetEnabled(true);
    }
    Tween way = jump ? JumpTo(node, position, 1, 0.5) : MoveTo(node, position, 0.2);
    way.Eased(Ease::Linear).OnDone([&node] { Swell(node, Vector3(0.2f), 0.3); });
}

void TownMergeBlock::Dragged()
{
    if (_collider)
    {
        _collider->SetEnabled(false);
    }
}

Tween TownMergeBlock::ShadeTo(Color shade, double seconds)
{
    // Each tint is worked out from the stored one and `_shade`, not from what the renderer shows
    // now. A new effect can therefore start from a half-finished one, and white brings back the
    // exact original tints.
    const auto show = [this](const Color& now)
    {
        _shade = now;
        for (const Solid& solid : _solids)
        {
            if (solid.Shown)
            {
                solid.Shown->SetTint(solid.Tint * now);
            }
        }
    };
    return TweenValue<Color>(*this, [this] { return _shade; }, show, shade, seconds);
}

void TownMergeBlock::Flash()
{
    // The flash ends at white, so it also clears the fading that `MergeIntoAnimation` may have
    // left.
    _shading = Sequence(*this).Append(ShadeTo(Glare, 0.1)).Append(ShadeTo(Color::White, 0.1));
}

void TownMergeBlock::MergeIntoAnimation()
{
    _shading = ShadeTo(Faded, 0.2);
}

void TownMergeBlock::CancelMergeIntoAnimation()
{
    _shading = ShadeTo(Color::White, 0.2);
}

void TownMergeBlock::ShowAsTargetBlock()
{
    if (_animator)
    {
        _animator->SetFlag("Target", true);
    }
}

void TownMergeBlock::ShowUnlockLevelNumber(bool isShown)
{
    if (!_debugUnlockLevelText)
    {
        return;
    }
    _debugUnlockLevelText->GetNode().SetActive(isShown);
    if (isShown)
    {
        _debugUnlockLevelText->SetText(std::to_string(UnlockLevel));
        GetNode().SetName(fmt::format("Block Ground Level {}", UnlockLevel));
    }
}

void TownMergeBlock::UpdateInfoBar()
{
    // With nothing stacked and a requirement of 5, the bar reads 1 of 6. A block without a
    // template never gets a bar.
    if (!_infoBar && _infoBarTemplate)
    {
        _infoBar = _infoBarTemplate->Instantiate(GetNode());
        // Let the bar grow: its animator shows the first state at once, because there is no pose yet to come from.
        ScaleTo(*_infoBar, 1, 0.1).From(0);
    }
    if (_infoBar)
    {
        // The bar counts the item itself too.
        _infoBar->UpdateUI(StackCount + 1, GetLevelUpRequirement() + 1);
    }
}

void TownMergeBlock::ExpandInfoBar(bool expand)
{
    if (_infoBar)
    {
        _infoBar->Expand(expand);
    }
}

void TownMergeBlock::HideInfoBar(bool hide)
{
    if (_infoBar)
    {
        _infoBar->Hide(hide);
    }
}

bool TownMergeBlock::HasAdBubbleSupport() const
{
    // Each call draws a new random number, so ask once per level-up: asking again would change the
    // odds.
    return _adBubble && _adBubble->IsAllowedForLevel(Level, GetRandom().Unit());
}

void TownMergeBlock::SetUpAdBubble(Application::IAdsController& adsController,
                                   Application::ITimeController& timeController)
{
    // From here on `IsItem` is false, which keeps the block out of merges while the offer runs.
    IsAdBubble = true;
    _adBubble->GetNode().SetActive(true);
    Offer(adsController, timeController).Forget();
}

Task<> TownMergeBlock::Offer(Application::IAdsController& adsController, Application::ITimeController& timeController)
{
    const bool hasPopped = co_await _adBubble->PopOrDecayAsync(adsController, timeController, DestructionToken());
    // Play the effect before the block may be removed, because it needs the block's position.
    _engine->GetEffects().Play(hasPopped ? Effect::BubblePop : Effect::Disappear, GetNode().Position());
    if (hasPopped)
    {
        IsAdBubble = false;
        _adBubble->GetNode().SetActive(false);
        // Save only after `IsAdBubble` is cleared, so that the block is a normal item by then.
        _engine->GetSaver().SaveData();
    }
    else
    {
        _engine->GetBoard().RemoveBlock(*this);
    }
}

void TownMergeBlock::TryPopAdBubble()
{
    _adBubble->TryPop();
}
}
