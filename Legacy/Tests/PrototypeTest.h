#pragma once

#include "Engine/Fields/FieldKinds.h"
#include "Engine/Json/Json.h"
#include "Engine/Json/Records.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/FindNode.h"
#include "Engine/Testing/GameTest.h"
#include "Engine/Testing/TestSession.h"
#include "Legacy/Scripts/Manager/Manager.h"

#include <algorithm>

namespace Corvalenta::Legacy
{
// A prototype in its own scene, a moment after its start.
class PrototypeTest : public GameTest
{
public:
    explicit PrototypeTest(std::string scene, const PlayersFiles& files = {})
        : GameTest(std::move(scene), {.HasDeveloperTools = true}, files)
    {
        Advance(0.5);
    }

    // Replaces the values that the scene gives to some of the component's fields.
    template <class T>
    static void Configure(T& component, std::string_view fields)
    {
        FromJson(TypeOf<T>(), &component, Json::Parse(fields, "test"), "test");
    }

    // The scene's only component of this type, or its first one.
    template <class T>
    static T& The()
    {
        return *FindInScenes<T>(Search::All);
    }

    static Node& Hero() { return *FindNode("Player"); }
    static int Gems() { return Manager::Instance()->Gems().Get(); }

    void PutHero(Vector3 position)
    {
        Hero().SetPosition(position);
        Advance(0.05);
    }

    int TimesLogged(std::string_view text) const
    {
        return static_cast<int>(
            std::ranges::count_if(Log(), [=](const std::string& line) { return line.contains(text); }));
    }
};
}
