#pragma once

#include "Engine/Fields/Fields.h"
#include "Engine/Fields/UnknownFields.h"
#include "Utils/Values/AddSaturated.h"

namespace Corvalenta::ExampleGame
{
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
        record.StartupCount = Utils::AddSaturated(record.StartupCount, 1);
    }
};
}
