#pragma once

#include "Application/Testing/ShellTest.h"
#include "Engine/Testing/FindNode.h"
#include "Engine/Time/Clock.h"
#include "Games/DivirazuDadevod/Testing/Staging.h"

#include <string>

namespace Corvalenta::DivirazuDadevod
{
// The game in the whole shell, in a yard without monsters and with one bomb, at (0, 0, -8). Nothing spawns.
class SiegeTest : public Application::ShellTest, public Survivor
{
public:
    static constexpr const char* Offer = "DivirazuDadevodUI/_upgradeUI";
    static constexpr const char* Pedals = "DivirazuDadevodUI/_carControls";

    SiegeTest()
        : ShellTest({.SavedState = R"("UnlockedGames": ["divirazudadevod", "examplegame"])",
                     .Assets = R"({ "key": "DivirazuDadevod/Level", "template": { "DivirazuDadevodLevel": {},
                         "children": [ { "base": "DivirazuDadevod/Bomb", "position": [0, 0, -8] } ] } })",
                     .Engine = {.HasDeveloperTools = true},
                     .RealGame = "DivirazuDadevod"}),
          Survivor(static_cast<Player&>(*this))
    {
        AwaitStart();
        ToggleSpawning();
        BeginAnew();
    }

    void ToggleSpawning() { PressKey(Key::G); }
    void ToggleShooting() { PressKey(Key::C); }
    double TimeScale() const { return GetEngine().GetClock().TimeScale(); }
    std::string Label(const std::string& name) const { return TextOf(("DivirazuDadevodUI/" + name).c_str()); }

    // Gives more experience than any level costs. The rest is lost.
    static void GainLevel() { Run().AddXP(1000); }
    static void KillHero() { Hero().TakeDamage(1000); }
    // The monster leaves a crystal.
    static void KillMonsterAt(Vector3 place) { PlaceMonster("Runner", place).TakeDamage(1, {}); }

    // Puts him before the western end of the container near the middle, which is at x = -8.5, and lets him walk at it.
    void WalkAtContainer(float x = -10)
    {
        PlaceHero({x, 0, 8});
        Steer(1, 0);
    }

    // Kills him, and waits for the next attempt.
    void BeginAnew()
    {
        KillHero();
        Await([] { return !Run().IsGameOver(); }, "the next attempt begins");
    }

    template <class T>
    static int Count()
    {
        return static_cast<int>(FindAllInScenes<T>(Search::Active).size());
    }
};
}
