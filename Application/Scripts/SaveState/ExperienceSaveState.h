#pragma once

#include "Engine/Fields/Fields.h"
#include "Engine/Fields/UnknownFields.h"

namespace Corvalenta::Application
{
struct ApplicationSaveState;

// The player's level in the application. No feature changes it, but it is kept, and reported to analytics.
struct ExperienceSaveState
{
    UnknownFields Unknown;
    int Level = 0;
    int CurrentExperienceTowardsNextLevel = 0;
    int MaximumLevel = 0;

    void Fields(FieldVisitor& visit);
    // Returns the record of the player's experience. A new record begins with level 1.
    static ExperienceSaveState& In(ApplicationSaveState& state);
};
}
