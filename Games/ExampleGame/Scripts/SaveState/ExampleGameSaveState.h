#pragma once

#include "Engine/Fields/Fields.h"
#include "Engine/Fields/UnknownFields.h"
#include "Utils/Values/AddSaturated.h"

namespace Corvalenta::ExampleGame
{
// What the game keeps between runs, in the file examplegame.json.
struct ExampleGameSaveState
{
    UnknownFields Unknown;
    int StartupCount = 0;

    void Fields(FieldVisitor& visit);
};

struct IncreaseStartupCountCommand
{
    void Execute(ExampleGameSaveState& record) const
    {
        // A damaged file may hold the largest int, with which `++` would overflow.
        record.StartupCount = Utils::AddSaturated(record.StartupCount, 1);
    }
};
}
