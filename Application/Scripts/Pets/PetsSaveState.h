#pragma once

#include "Engine/Fields/Fields.h"
#include "Engine/Fields/Lazy.h"
#include "Engine/Fields/UnknownFields.h"

#include <optional>
#include <string>
#include <vector>

namespace Corvalenta::Application
{
struct ApplicationSaveState;

struct PetsSaveState
{
    UnknownFields Unknown;
    // Whether the pets feature has been unlocked for the player.
    bool IsUnlocked = false;
    // The ids of the player's pets, in the order in which the player got them.
    Lazy<std::vector<std::string>> UnlockedPets;
    // The id of the pet that accompanies the player in Home.
    std::optional<std::string> CurrentPrimaryPet;
    // The ids of the pets that the player has not yet seen among those to choose from.
    Lazy<std::vector<std::string>> NewPets;

    void Fields(FieldVisitor& visit);
    static PetsSaveState& In(ApplicationSaveState& state);
};
}
