#pragma once

#include "Engine/Testing/RequireInScenes.h"
#include "Games/VarIvur/Scripts/Pets/PetBehavior.h"
#include "Games/VarIvur/Scripts/Pets/PetEngine.h"

#include <string_view>

// Helpers of the play-through, the tests and the benchmark.
namespace Corvalenta::VarIvur
{
inline constexpr const char* LogButton = "ExampleUI/_logButton";
inline constexpr const char* ExitButton = "ExampleUI/_exitButton";

// The first pet of that name, or null.
inline PetBehavior* FindPet(std::string_view name)
{
    for (PetBehavior* const pet : FindAllInScenes<PetBehavior>(Search::Active))
    {
        if (pet->GetNode().Name() == name)
        {
            return pet;
        }
    }
    return nullptr;
}

inline PetEngine& GetPetEngine()
{
    return RequireInScenes<PetEngine>();
}

inline int HoleCount()
{
    return GetPetEngine().GetNode().ChildCount();
}
}
