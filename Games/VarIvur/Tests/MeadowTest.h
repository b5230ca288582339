/*
 * Starts the real game with its animals and plants replaced by those of a test and its scenery
 * emptied, and returns from the constructor once a PetEngine is active and one more frame has run.
 * EntityOf and PlaceOf then look nodes up by name, which must exist at the time of the call.
 */
#pragma once

#include "Application/Testing/ShellTest.h"
#include "Engine/Testing/FindNode.h"
#include "Games/VarIvur/Scripts/Entities/Entity.h"
#include "Games/VarIvur/Testing/Meadow.h"

#include <fmt/format.h>
#include <string>

namespace Corvalenta::VarIvur
{
// The meadow right after its scene has started, with only the given animals and plants. The player stands at
// (0, 0, -14).
class MeadowTest : public Application::ShellTest
{
public:
    // Doubled braces come out as single ones. The animals and plants are arguments, so their own
    // JSON needs no doubling.
    explicit MeadowTest(const std::string& animals, const std::string& plants = "")
        : ShellTest({.Assets = fmt::format(R"([
            {{ "key": "VarIvur/Animals", "template": {{ "children": [ {} ] }} }},
            {{ "key": "VarIvur/Plants", "template": {{ "PlantLayer": {{ "plantLayer": 12, "playerLayer": 13 }}, "children": [ {} ] }} }},
            {{ "key": "VarIvur/Scenery", "template": {{}} }} ])",
                                           animals, plants),
                     .RealGame = "VarIvur"})
    {
        Await([] { return FindInScenes<PetEngine>(Search::Active) != nullptr; }, "the meadow is there", 20);
        NextFrame();
    }

    void NextFrame() { GetEngine().RunFrame(); }
};

inline Entity& EntityOf(const char* name)
{
    return *FindNode(name)->Get<Entity>();
}

inline Vector3 PlaceOf(const char* name)
{
    return FindNode(name)->Position();
}
}
