#pragma once

#include "Engine/Fields/Fields.h"
#include "Engine/Fields/UnknownFields.h"

#include <string>

namespace Corvalenta::Application
{
struct ChestProgression
{
    UnknownFields Unknown;
    std::string Id; // always "games" at present
    // Progress towards the next chest, in thousandths.
    int ProgressPermilles = 0;

    void Fields(FieldVisitor& visit);
};
}
