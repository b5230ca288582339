#pragma once

#include "Engine/Fields/UnknownFields.h"
#include "Engine/Math/Vector.h"

#include <vector>

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::Application
{
class ISaveStateController;
}

namespace Corvalenta::RiruRazadav
{
struct RiruRazadavBlockSaveState
{
    int X = 0;
    int Y = 0; // height 0 is land
    int Z = 0;
    int TypeIndex = 0; // the color
    UnknownFields Unknown{};

    Vector3Int Cell() const { return {X, Y, Z}; }
    void Fields(FieldVisitor& visit);
};

// The current state of the level that is being played. Villagers are not saved, because they follow from the storeys;
// nor are farms, nor the looks of the houses except for their color.
struct RiruRazadavSaveState
{
    int Level = 0; // counted from 0
    int Coins = 0;
    int CurrentTask = 0; // the first task that is not done yet
    std::vector<RiruRazadavBlockSaveState> Blocks;
    UnknownFields Unknown;

    void Fields(FieldVisitor& visit);
};

struct SavePlayerProgressCommand
{
    int Level = 0;
    int Coins = 0;
    int CurrentTask = 0;
    std::vector<RiruRazadavBlockSaveState> Blocks{};

    void Execute(RiruRazadavSaveState& record) const;
};

// Changes nothing and returns false if the amount is negative.
struct AddCoinsCommand
{
    int Amount = 0;

    bool Execute(RiruRazadavSaveState& record) const;
};

// Buys a block of the first type. Changes nothing and returns false if the saved coins don't suffice. The game itself
// doesn't use this command: `SavePlayerProgressCommand` saves all blocks.
struct AddBlockCommand
{
    int Cost = 0;
    Vector3Int Coordinates{0};

    bool Execute(RiruRazadavSaveState& record) const;
};

// Reads the game's saved state, and creates it if there is none. The commands above have no effect before the first
// call.
const RiruRazadavSaveState& GetGameSaveState(Application::ISaveStateController& saveState);
}
