#include "Games/TownMerge/Scripts/Characters/Quests.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/TownMerge/Scripts/Analytics/ITownMergeAnalyticsController.h"
#include "Games/TownMerge/Scripts/Board/Board.h"
#include "Games/TownMerge/Scripts/Board/TownMergeBlockHouse.h"
#include "Games/TownMerge/Scripts/Characters/TownMergeCharacter.h"
#include "Games/TownMerge/Scripts/SaveState/BoardSaver.h"
#include "Games/TownMerge/Scripts/Scene/Effects.h"
#include "Games/TownMerge/Scripts/Scene/TownMergeEngine.h"
#include "Games/TownMerge/Scripts/UI/TownMergeGameUIRoot.h"
#include "Utils/Options/Contains.h"
#include "Utils/Scope.h"

#include <algorithm>
#include <fmt/format.h>

namespace Corvalenta::TownMerge
{
namespace
{
constexpr const char* StoneHouse = "Stone House";
constexpr const char* OrangeHouse = "Orange House";
constexpr double SecondsPerLine = 2;
constexpr int Bursts = 3; // in which a settler pays experience
constexpr int ExperiencePerBurst = 2;
constexpr double SecondsBetweenBursts = 0.1;

bool IsWantedHouse(const TownMergeCharacter& character, const TownMergeBlock& block)
{
    return block.House && !character.TargetHouseID.empty() && block.House->HouseID == character.TargetHouseID;
}

// Looks through the camera, if it isn't null, until the returned scope ends.
Utils::Scope LookThrough(const Ref<Node>& camera)
{
    const auto show = [camera](bool isShown)
    {
        if (camera)
        {
            camera->SetActive(isShown);
        }
    };
    show(true);
    return Utils::Scope{[show] { show(false); }};
}
}

REGISTER(Quests)

void Quests::Register(TownMergeCharacter& character)
{
    Unregister(character);
    _characters.emplace_back(character);
}

void Quests::Unregister(const TownMergeCharacter& character)
{
    std::erase_if(_characters, [&character](const Character& other) { return !other || other == &character; });
}

bool Quests::IsCompleted(const TownMergeCharacter& character) const
{
    const bool hasWish = character.TargetBlock || !character.TargetHouseID.empty() || character.TargetHouseAmount > 0;
    return hasWish && Utils::Contains(CompletedCharacterBlocks, character.MyBlock->ID);
}

std::vector<Quests::Character> Quests::Waiting() const
{
    std::vector<Character> waiting = _characters;
    std::erase_if(waiting, [this](const Character& character) { return !character || IsCompleted(*character); });
    return waiting;
}

void Quests::CheckIfBlockIsTargetBlock(const TownMergeBlock& tile)
{
    for (const Character& character : Waiting())
    {
        if (character->TargetBlock == &tile)
        {
            UnlockedCharacterTargetBlock(character).Forget();
        }
    }
}

void Quests::CheckIfBlockIsCharacterTargetHouseBlock(TownMergeBlock& block)
{
    for (const Character& character : Waiting())
    {
        if (IsWantedHouse(*character, block))
        {
            MoveCharacterToBlock(character, block).Forget();
        }
    }
}

void Quests::CheckIfHouseAmountGoalFulfileld()
{
    for (const Character& character : Waiting())
    {
        if (HasEnoughHouses(*character))
        {
            CompleteCharacterQuest(character).Forget();
        }
    }
}

bool Quests::HasEnoughHouses(const TownMergeCharacter& character) const
{
    return character.TargetHouseAmount > 0 && GetBoard().HouseCount() >= character.TargetHouseAmount;
}

bool Quests::CompleteIfMet(TownMergeCharacter& character)
{
    const auto isWanted = [&](const TownMergeBlock& block)
    { return IsWantedHouse(character, block) && block.IsShown(); };
    if (character.TargetBlock && !character.TargetBlock->Sunken)
    {
        UnlockedCharacterTargetBlock(character).Forget();
    }
    else if (TownMergeBlock* const house = GetBoard().Find(isWanted))
    {
        MoveCharacterToBlock(character, house).Forget();
    }
    else if (HasEnoughHouses(character))
    {
        CompleteCharacterQuest(character).Forget();
    }
    return IsCompleted(character);
}

void Quests::ShowCharacterDialogue(TownMergeCharacter& character, bool lookAtCamera, bool useCloseupCamera,
                                   double delay)
{
    if (IsCompleted(character) || CompleteIfMet(character) || character.OnTapDialogue.empty())
    {
        return;
    }
    SendDiscovered(character);
    if (TalkingCharacter)
    {
        TalkingCharacter->HideSpeechBubble();
    }
    // A settler takes no taps from the moment his land rises, and not only while he speaks: the second tap of a hasty
    // player would meet him and cut his greeting short.
    character.MyBlock->NonInteractable |= useCloseupCamera;
    character.Dialogue.Stop();
    character.Dialogue = character.StartRoutine([=, this, speaker = Ref(character)](CancellationToken ct)
                                                { return Talk(speaker, lookAtCamera, useCloseupCamera, delay, ct); });
}

void Quests::SendDiscovered(const TownMergeCharacter& character) const
{
    if (character.TargetHouseID == StoneHouse)
    {
        Services().Analytics.SendDiscoveredQuestStoneHouse();
    }
    else if (character.TargetHouseID == OrangeHouse)
    {
        Services().Analytics.SendDiscoveredQuestOrangeHouse();
    }
    else if (character.TargetHouseID.empty() && character.TargetBlock)
    {
        Services().Analytics.SendDiscoveredQuestFindHouse();
    }
}

// The next dialogue or the completion of the wish may stop this task at any wait.
Task<> Quests::Talk(Character character, bool lookAtCamera, bool useCloseupCamera, double delay, CancellationToken ct)
{
    co_await Delay(delay);
    const Ref<Node> homeCamera = character->TargetBlock ? character->TargetBlock->CloseUpCamera : nullptr;
    Utils::Scope closeUp = LookThrough(useCloseupCamera ? character->CloseUpCamera : nullptr);
    character->AnimationLookAtCamera(lookAtCamera);

    co_await TellWish(character, useCloseupCamera, ct);
    if (character->TargetBlock)
    {
        character->TargetBlock->ShowAsTargetBlock();
    }
    co_await Delay(useCloseupCamera ? 2 : 3); // for reading the last line
    closeUp.End();
    co_await Delay(useCloseupCamera && !homeCamera ? 2 : 0); // while the camera draws back
    character->AnimationLookAtCamera(false);
    character->HideSpeechBubble();

    closeUp = LookThrough(homeCamera);
    co_await Delay(homeCamera ? 3 : 0); // for a look at the tile that the settler wishes for
    character->MyBlock->NonInteractable = false;
}

Task<> Quests::TellWish(Character character, bool isRevealed, CancellationToken ct)
{
    if (isRevealed && !character->OnRevealDialogue.empty())
    {
        double pause = 0;
        for (const std::string& line : character->OnRevealDialogue)
        {
            co_await Delay(std::exchange(pause, SecondsPerLine));
            character->Say(line);
        }
    }
    else if (character->TargetHouseAmount > 0)
    {
        const int missing = character->TargetHouseAmount - GetBoard().HouseCount();
        character->Say(fmt::format("We just need {} more {}!", missing, missing == 1 ? "house" : "houses"));
    }
    else
    {
        character->Say(character->OnTapDialogue);
    }
}

void Quests::MarkComplete(TownMergeCharacter& character)
{
    character.Dialogue.Stop();
    character.AnimationLookAtCamera(false);
    CompletedCharacterBlocks.push_back(character.MyBlock->ID);
    character.MyBlock->NonInteractable = true;
}

Task<> Quests::UnlockedCharacterTargetBlock(Character character)
{
    const Ref<TownMergeBlock> home = character->TargetBlock;
    Services().Analytics.SendCompletedQuestFindHouse();
    MarkComplete(*character);
    co_await Delay(0.5); // for a look at the tile that has risen
    character->ShowCloseUp(true);
    character->AnimationHappyWave(true);
    character->Say("You found my home!");
    co_await Delay(SecondsPerLine);
    character->HideSpeechBubble();
    co_await Delay(0.5); // until the bubble is gone
    character->Say("I hope my plants are still alive!", /*setAsOnTapDialgue=*/true);
    character->MoveInto(GetBoard().PositionOf(home->Coordinates), GetBoard().GetBlock(Above(home->Coordinates)));
    // The settler's block stays on the board until the next visit. Below the home it takes no place on the land.
    character->MyBlock->Coordinates = Below(home->Coordinates);
    co_await Delay(3); // for moving in, and for reading the line
    character->ShowCloseUp(false);
    character->HideSpeechBubble();
    co_await PayExperience(home->GetNode().Position());
}

Task<> Quests::MoveCharacterToBlock(Character character, Ref<TownMergeBlock> block)
{
    if (character->TargetHouseID == StoneHouse)
    {
        Services().Analytics.SendCompletedQuestStoneHouse();
    }
    else if (character->TargetHouseID == OrangeHouse)
    {
        Services().Analytics.SendCompletedQuestOrangeHouse();
    }
    co_await SayFarewell(character);
    character->HideSpeechBubble();
    character->MoveInto(GetBoard().PositionOf(block->Coordinates), block.Get());
    co_await Delay(0.8); // until the settler has jumped into the house
    character->Say("Thank you!");
    co_await Delay(1); // for reading the thanks
    character->ShowCloseUp(false);
    co_await PayExperience(block->GetNode().Position());
    co_await Leave(character);
}

Task<> Quests::CompleteCharacterQuest(Character character)
{
    co_await SayFarewell(character);
    const Vector3 position = character->GetNode().Position();
    Play(Effect::HouseAppear, position);
    character->ShowCloseUp(false);
    ScaleTo(*character->ModelParent, 0, 0.2);
    co_await PayExperience(position);
    co_await Leave(character);
}

Task<> Quests::SayFarewell(Character character)
{
    MarkComplete(*character);
    // Wait before changing the board: the caller may be in the middle of a loop over its blocks.
    co_await NextFrame();
    GetBoard().ForgetBlock(*character->MyBlock);
    // Disables the block's collider, so that no finger finds a block that the board has forgotten.
    character->MyBlock->Dragged();
    co_await Delay(0.5); // for a look at the new house, if there is one
    character->ShowCloseUp(true);
    character->AnimationHappyWave(true);
    for (const std::string& line : character->TargetFulfilledDilogue)
    {
        character->Say(line);
        co_await Delay(SecondsPerLine);
    }
}

Task<> Quests::PayExperience(Vector3 position)
{
    for (int burst = 0; burst < Bursts; ++burst)
    {
        co_await Delay(burst > 0 ? SecondsBetweenBursts : 0);
        GetUI().AddXPFromWorld(position, ExperiencePerBurst);
    }
}

Task<> Quests::Leave(Character character)
{
    co_await Delay(1); // for reading the settler's last line to its end
    character->HideSpeechBubble();
    co_await Delay(1); // until the bubble is gone
    Destroy(character->MyBlock->GetNode());
}
}
