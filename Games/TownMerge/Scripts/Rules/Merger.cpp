#include "Games/TownMerge/Scripts/Rules/Merger.h"

#include "Application/Scripts/Haptics/IHapticsController.h"
#include "Application/Scripts/Sounds/SoundPitchHelper.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/TownMerge/Scripts/Analytics/ITownMergeAnalyticsController.h"
#include "Games/TownMerge/Scripts/Board/Board.h"
#include "Games/TownMerge/Scripts/Board/TownMergeBlockHouse.h"
#include "Games/TownMerge/Scripts/Characters/Quests.h"
#include "Games/TownMerge/Scripts/Characters/Worker.h"
#include "Games/TownMerge/Scripts/Rules/BoardTouch.h"
#include "Games/TownMerge/Scripts/Rules/Progress.h"
#include "Games/TownMerge/Scripts/SaveState/BoardSaver.h"
#include "Games/TownMerge/Scripts/Scene/Effects.h"
#include "Games/TownMerge/Scripts/Scene/TownMergeEngine.h"
#include "Games/TownMerge/Scripts/UI/TownMergeGameUIRoot.h"
#include "Utils/Scope.h"

#include <algorithm>
#include <utility>

namespace Corvalenta::TownMerge
{
namespace
{
constexpr double FlightSeconds = 0.2;
constexpr double SecondsBetweenFlights = 0.15;
constexpr int HighestNote = 14; // two octaves above the first

// How many more units the target can take. Units that are still flying towards it count as taken.
int RoomOf(const TownMergeBlock& target)
{
    return target.AmountToLevelUp() - target.IncomingUnits;
}

bool IsTarget(const Ref<TownMergeBlock>& block)
{
    return block && block->IsItem() && !block->IsFlying;
}

bool IsFree(const Ref<TownMergeBlock>& candidate)
{
    return candidate && !candidate->IsFlying && candidate->IncomingUnits == 0;
}

// Whether `amount` is all of the item, which has one unit more than its `StackCount`.
bool IsUsedUp(const TownMergeBlock& candidate, int amount)
{
    return amount > candidate.StackCount;
}

// The pitch of the sound for a merge: it rises with the stack, and starts higher on each level.
float PitchOf(const TownMergeBlock& target, int amount)
{
    using namespace Application::SoundPitchHelper;
    return GetMusicalScalePitch(Scale::Major,
                                std::min(2 * (target.Level + target.StackCount + amount - 1), HighestNote));
}
}

REGISTER(Merger)

Task<> Merger::MergeIntoBlock(Ref<TownMergeBlock> targetBlock, bool mergeSingle, Ref<Animator> actor,
                              CancellationToken ct)
{
    _merging = true;
    const Utils::Scope end{[this] { _merging = false; }};
    if (!IsTarget(targetBlock))
    {
        co_return;
    }
    targetBlock->UpdateInfoBar();
    targetBlock->ExpandInfoBar(true);
    targetBlock->HideInfoBar(false);

    std::vector<Ref<TownMergeBlock>> candidates = GetBoard().Blocks();
    std::erase_if(candidates,
                  [&](const auto& block) { return !targetBlock->CanTakeBlock(*block) || block->IsAdBubble; });
    for (const Ref<TownMergeBlock>& candidate : candidates)
    {
        if (!IsFree(candidate))
        {
            continue;
        }
        if (!IsTarget(targetBlock) || RoomOf(*targetBlock) <= 0 || candidate->Level != targetBlock->Level)
        {
            break;
        }
        Send(*candidate, *targetBlock);
        if (actor)
        {
            Worker::ShowMerge(*actor);
        }
        if (mergeSingle)
        {
            break;
        }
        co_await Delay(SecondsBetweenFlights);
    }
}

void Merger::Send(TownMergeBlock& candidate, TownMergeBlock& target)
{
    const int amount = std::min(candidate.StackCount + 1, RoomOf(target));
    target.IncomingUnits += amount;
    GetEngine().GetTouch().LetGoOf(candidate);
    candidate.IsFlying = true;
    // A stack that is too large for the target comes back with the rest. It keeps its cell, where a crate that is being
    // emptied would else drop the next item.
    if (IsUsedUp(candidate, amount))
    {
        GetBoard().TakeOff(candidate);
    }
    CompleteTweens(candidate.GetNode());
    candidate.Dragged();
    candidate.MergeIntoAnimation();
    // Fly to the target's cell, not to its node: one that was just dropped, or thrown out of a crate, is still on its
    // way there.
    MoveTo(candidate.GetNode(), GetBoard().PositionOf(target.Coordinates), FlightSeconds)
        .Eased(Ease::InQuad)
        .OnDone([this, &candidate, goal = Ref(target), amount] { Land(candidate, goal, amount); });
}

void Merger::Land(TownMergeBlock& candidate, const Ref<TownMergeBlock>& target, int amount)
{
    // Before `IncreaseStack`: if that levels up the item under the player's finger, the next merge begins at once.
    target->IncomingUnits -= amount;
    Play(Effect::Merge, target->GetNode().Position(), PitchOf(*target, amount));
    target->IncreaseStack(amount);
    if (IsUsedUp(candidate, amount))
    {
        GetBoard().RemoveBlock(candidate);
    }
    else
    {
        candidate.StackCount -= amount;
        candidate.IsFlying = false;
        candidate.Move(GetBoard().PositionOf(candidate.Coordinates));
        candidate.CancelMergeIntoAnimation();
        candidate.UpdateInfoBar();
        candidate.HideInfoBar(candidate.StackCount == 0);
    }
    // Save at once, because the star and the mission progress for this merge are saved at once too.
    GetEngine().GetSaver().SaveData();
    Services().Haptics.LightFeedback();
    Swell(target->GetNode());
}

TownMergeBlock* Merger::GetMergeableBlock() const
{
    const auto hasPartner = [this](const TownMergeBlock& item)
    {
        return GetBoard().Find([&item](const TownMergeBlock& other)
                               { return item.CanTakeBlock(other) && other.IsShown() && !other.IsAdBubble; });
    };
    return GetBoard().Find([&](const TownMergeBlock& block)
                           { return block.IsItem() && block.IsShown() && hasPartner(block); });
}

void Merger::BlockLeveledUp(TownMergeBlock& block, int xpReward)
{
    TownMergeEngine& engine = GetEngine();
    const Vector3 place = GetBoard().PositionOf(block.Coordinates);
    const bool isHouse = static_cast<bool>(block.House);
    if (isHouse)
    {
        Services().Analytics.SendHouseCreated(block.House->HouseID);
        Play(Effect::HouseAppear, place);
        engine.GetScript().OnHouseCreated();
    }
    else
    {
        Play(Effect::LevelUp, place);
        if (engine.IsInTutorial() && !std::exchange(_FTUEMergedTwoWoodIntoLevelTwoSent, true))
        {
            Services().Analytics.SendFTUEMergedTwoWoodIntoLevelTwo();
        }
    }
    if (engine.GetTouch().SelectedBlock() == &block)
    {
        engine.GetTouch().DropSelectedBlock();
    }
    GetUI().AddXPFromWorld(block.GetNode().Position(), xpReward);
    engine.GetProgress().CheckIfNewDiscovery(block);
    if (isHouse)
    {
        engine.GetQuests().CheckIfHouseAmountGoalFulfileld();
    }
    if (IsAdBubbleAllowed)
    {
        OfferAdBubble(block);
    }
    engine.ItemLevelUpAfterMerge.Raise(isHouse);
}

void Merger::OfferAdBubble(const TownMergeBlock& block)
{
    const TownMergeBlock* const tile = GetBoard().GetNearestFreeGroundBlock(block.Coordinates);
    const BlockTemplate* const item = GetBoard().FindItemTemplate(block.ID);
    if (tile && item && block.HasAdBubbleSupport())
    {
        GetEngine().AdBubbleCreated.Raise(
            GetBoard().CreateNewBlock(*item, block.GetNode().Position(), Above(tile->Coordinates), block.Level));
    }
}
}
