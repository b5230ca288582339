#pragma once

#include "Shared/Testing/MetaPlay.h"
#include "Shared/Testing/Yard.h"
#include "Shared/Tests/KitTest.h"

#include <fstream>

namespace Corvalenta::Shared
{
// The whole shell with two games on the kit, "ExampleGame" and "Home". The first is open.
class YardTest : public Application::ShellTest
{
public:
    explicit YardTest(Application::ShellOptions options = {})
        : ShellTest({.Assets = options.Assets, .Games = {}, .Engine = options.Engine})
    {
        std::ofstream(GetEngine().Options().DataFolder / "save_state.json")
            << fmt::format(R"({{ "LastSavedVersion": "1.0.0", "CurrentGame": "examplegame"{}{} }})",
                           options.SavedState.empty() ? "" : ", ", options.SavedState);
        YardController::AddAssets();
        AwaitYard();
    }

    void AwaitYard()
    {
        Await([] { return YardController::Find() && YardController::Find()->IsOpen(); }, "the yard is open", 20);
    }

    // A service of the running game. `Get` returns those of the application.
    template <class T>
    T& Kit() const
    {
        return FindInScenes<YardContext>(Search::Active)->GetContainer().Resolve<T>();
    }

    // Where the player's character is.
    static Vector3 Place() { return FindNode("Character")->Position(); }
};
}
