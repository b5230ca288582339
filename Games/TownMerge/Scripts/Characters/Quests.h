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

    // Lets the settler tell his wish after `delay` seconds. `useCloseupCamera` is for a settler who has just been
    // revealed: the camera comes close, and he says his `OnRevealDialogue`. If his wish is met already, the quest
    // completes at once and he says farewell instead.
    void ShowCharacterDialogue(TownMergeCharacter& character, bool lookAtCamera, bool useCloseupCamera, double delay);

    // The `CheckIf...` methods complete the wishes of visible settlers: for a raised tile, for the first house of a
    // kind, and for the number of houses.
    void CheckIfBlockIsTargetBlock(const TownMergeBlock& tile);
    void CheckIfBlockIsCharacterTargetHouseBlock(TownMergeBlock& block);
    void CheckIfHouseAmountGoalFulfileld();

    // The `ID`s of the blocks of all settlers whose wish has come true.
    std::vector<std::string> CompletedCharacterBlocks;
    Ref<TownMergeCharacter> TalkingCharacter;

private:
    using Character = Ref<TownMergeCharacter>;

    // All registered characters but those whose wish has come true.
    std::vector<Character> Waiting() const;
    bool HasEnoughHouses(const TownMergeCharacter& character) const;
    bool CompleteIfMet(TownMergeCharacter& character);
    void SendDiscovered(const TownMergeCharacter& character) const;
    Task<> Talk(Character character, bool lookAtCamera, bool useCloseupCamera, double delay, CancellationToken ct);
    Task<> TellWish(Character character, bool isRevealed, CancellationToken ct);

    void MarkComplete(TownMergeCharacter& character);
    // The whole farewell of a settler who wished for a tile: he moves into his home there, and pays experience.
    Task<> UnlockedCharacterTargetBlock(Character character);
    // The whole farewell of a settler who wished for a kind of house: he moves into `block`, a house of that kind, and
    // pays experience.
    Task<> MoveCharacterToBlock(Character character, Ref<TownMergeBlock> block);
    // The whole farewell of a settler who wished for a number of houses: he vanishes where he stands, and pays
    // experience.
    Task<> CompleteCharacterQuest(Character character);
    Task<> SayFarewell(Character character);
    Task<> PayExperience(Vector3 position);
    Task<> Leave(Character character);

    std::vector<Character> _characters;
};
}
