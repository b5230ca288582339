#pragma once

#include "Engine/Fields/UnknownFields.h"
#include "Engine/Math/Vector.h"

#include <map>
#include <string>
#include <vector>

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::TownMerge
{
struct TownMergeSaveState
{
    // The board: the JSON text of a `TownMergeSaveData`. Empty until the first save.
    std::string PrototypeSaveString;
    int PremiumPurchaseCount = 0;
    UnknownFields Unknown;

    void Fields(FieldVisitor& visit);
};

struct TownMergePrototypeSaveCommand
{
    std::string PrototypeSaveString;

    void Execute(TownMergeSaveState& record) const;
};

struct TownMergePremiumGiftPurchaseCommand
{
    void Execute(TownMergeSaveState& record) const;
};

// One saved block of the board.
struct BlockData
{
    Vector3Int Coordinates{0};
    std::string ID;
    int Level = 0;      // for a crate, the level of its content
    int StackCount = 0; // for a crate, the number of items already taken out
    bool Sunken = false;
    bool Character = false; // a character's block comes with the scene, and only its cell is restored

    void Fields(FieldVisitor& visit);
};

// Each map holds one entry: an item's `ID` and a level at which the player has seen it.
using Discoveries = std::vector<std::map<std::string, int>>;

// The whole board, and the player's progress on it.
struct TownMergeSaveData
{
    std::vector<BlockData> Blocks;
    std::vector<std::string> CompletedCharacterBlocks; // the `ID`s of settlers whose wish has come true
    Discoveries DiscoveredItems;
    int Playerlevel = 0;
    int XpCount = 0;
    int TutorialStep = 0;
    int CoinCount = 0;

    void Fields(FieldVisitor& visit);
};
}
