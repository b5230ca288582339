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
    int Y = 0; // 0 is land
    int Z = 0;
    int TypeIndex = 0;
    UnknownFields Unknown{};

    Vector3Int Cell() const { return {X, Y, Z}; }
    void Fields(FieldVisitor& visit);
};

// The level being played, as it stands. Villagers follow from the storeys; doors, windows and farms are not kept.
struct RiruRazadavSaveState
{
    int Level = 0; // counted from 0
    int Coins = 0;
    int CurrentTask = 0; // the first one that is not done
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

// Refuses a negative amount.
struct AddCoinsCommand
{
    int Amount = 0;

    bool Execute(RiruRazadavSaveState& record) const;
};

// Buys a block of the first type, if the saved coins pay for it.
struct AddBlockCommand
{
    int Cost = 0;
    Vector3Int Coordinates{0};

    bool Execute(RiruRazadavSaveState& record) const;
};

// The commands do nothing until somebody has asked for it.
const RiruRazadavSaveState& GetGameSaveState(Application::ISaveStateController& saveState);
}
