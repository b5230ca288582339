#pragma once

#include "Application/Testing/ShellTest.h"
#include "Engine/Testing/FindNode.h"
#include "Games/VarIvur/Scripts/Entities/Entity.h"
#include "Games/VarIvur/Testing/Meadow.h"

#include <fmt/format.h>
#include <string>

namespace Corvalenta::VarIvur
{
// The meadow with these animals only, and without plants, at the moment at which its scene has started. The player
// stands at (0, 0, -14).
class MeadowTest : public Application::ShellTest
{
public:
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
    double Time() const { return GetEngine().GetClock().Now(); }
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
