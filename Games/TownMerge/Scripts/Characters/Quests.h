#pragma once

#include "Games/TownMerge/Scripts/Scene/EnginePart.h"

#include <string>
#include <vector>

namespace Corvalenta::TownMerge
{
class TownMergeCharacter;

// The settlers' wishes: how settlers tell them, and how they say farewell when a wish has come true. Each wish
// completes once.
class Quests final : public EnginePart
{
public:
    void Register(TownMergeCharacter& character);
    void Unregister(const TownMergeCharacter& character);
    bool IsCompleted(const TownMergeCharacter& character) const;

    // If the settler's wish is already met, the quest completes at once and the settler says farewell instead.
    void ShowCharacterDialogue(TownMergeCharacter& character, bool lookAtCamera, bool useCloseupCamera, double delay);

    // The `CheckIf...` methods complete the wishes of visible settlers: for a raised tile, for the first house of a
    // kind, and for the number of houses.
    void CheckIfBlockIsTargetBlock(const TownMergeBlock& tile);
    void CheckIfBlockIsCharacterTargetHouseBlock(TownMergeBlock& block);
    void CheckIfHouseAmountGoalFulfileld();

    // Experience for wishes that have come true. The settlers pay it at the end of their farewell.
    int ExperienceOwed() const { return _experienceOwed; }

    // The `ID`s of the blocks of all settlers whose wish has come true.
    std::vector<std::string> CompletedCharacterBlocks;
    Ref<TownMergeCharacter> TalkingCharacter;

private:
    using Character = Ref<TownMergeCharacter>;

    std::vector<Character> Waiting() const;
    bool HasEnoughHouses(const TownMergeCharacter& character) const;
    bool CompleteIfMet(TownMergeCharacter& character);
    void SendDiscovered(const TownMergeCharacter& character) const;
    Task<> Talk(Character character, bool lookAtCamera, bool useCloseupCamera, double delay, CancellationToken ct);
    Task<> TellWish(Character character, bool isRevealed, CancellationToken ct);

    void MarkComplete(TownMergeCharacter& character);
    Task<> UnlockedCharacterTargetBlock(Character character);
    Task<> MoveCharacterToBlock(Character character, Ref<TownMergeBlock> block);
    Task<> CompleteCharacterQuest(Character character);
    Task<> SayFarewell(Character character);
    Task<> PayExperience(Vector3 position);
    Task<> Leave(Character character);

    std::vector<Character> _characters;
    // The settler who is saying farewell. Other settlers wait with theirs until this one is gone.
    Character _leavingCharacter;
    int _experienceOwed = 0;
};
}
