#pragma once

#include "Games/TownMerge/Scripts/Scene/EnginePart.h"

#include <string>
#include <vector>

namespace Corvalenta::TownMerge
{
class TownMergeCharacter;

// The settlers' wishes: how they tell of them, and their farewell when one has come true. Each completes once.
class Quests final : public EnginePart
{
public:
    void Register(TownMergeCharacter& character);
    void Unregister(const TownMergeCharacter& character);
    bool IsCompleted(const TownMergeCharacter& character) const;

    // Where his wish is met already, he says farewell instead.
    void ShowCharacterDialogue(TownMergeCharacter& character, bool lookAtCamera, bool useCloseupCamera, double delay);

    // These complete the quests of those who can be seen: for a raised tile, a new kind of house, and any new house.
    void CheckIfBlockIsTargetBlock(const TownMergeBlock& tile);
    void CheckIfBlockIsCharacterTargetHouseBlock(TownMergeBlock& block);
    void CheckIfHouseAmountGoalFulfileld();

    // The `ID`s of their blocks.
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
    // Has the camera and the last words to himself until he is gone.
    Character _leavingCharacter;
};
}
