#pragma once

#include "Application/Scripts/GameSelection/IGameSelectionController.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Testing/ShellTest.h"
#include "Engine/Input/Input.h"
#include "Engine/Input/InputEvent.h"
#include "Engine/Math/Vector.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Scene.h"
#include "Games/Home/Scripts/Grid/GridEngine.h"
#include "Games/Home/Scripts/SaveState/HomeSaveState.h"
#include "Games/Home/Testing/HomePlay.h"
#include "Utils/Values/ShortGuid.h"

#include <fmt/format.h>
#include <fstream>
#include <string>
#include <utility>

namespace Corvalenta::Home
{
inline constexpr const char* TutorialsSeen =
    R"("FirstTimeUserExperienceSaveState": {"HasSeenChestSlotTutorial": true, "HasSeenItemTutorial": true})";

// An item in the garden. `x` and `z` are the lowest cell that it covers.
inline std::string Item(const std::string& id, int x, int z,
                        const std::string& guid = Utils::ShortGuid::New().ToString())
{
    return fmt::format(R"({{"ItemId": "{}", "Guid": "{}", "Position": {{"X": {}, "Z": {}}}}})", id, guid, x, z);
}

// The garden, with the sections that the player has bought. C0 is always his: 12 x 12 cells, of which (-6, 8) is the
// lowest. Behind it lies C1, with W1 to its left and E1 to its right.
inline std::string Plot(const std::string& sections, const std::string& items = "")
{
    return fmt::format(R"({{"GridSaveState": {{"UnlockedSectionIds": [{}], "GridItems": [{}]}}}})", sections, items);
}

// Where the player stands before a chair in the cell (0, 15).
inline constexpr Vector3 InFrontOfChair{0.5f, 0, 14.6f};

// A player who comes home from another game.
class Visit : public Application::ShellTest
{
public:
    // `state` belongs in "save_state.json". Without a `plot`, the garden is new.
    Visit(const std::string& state, const std::string& plot, const std::string& assets = "")
        : ShellTest({.SavedState = R"("UnlockedGames": ["examplegame", "home"], )" + state, .Assets = assets})
    {
        if (!plot.empty())
        {
            std::ofstream(GetEngine().Options().DataFolder / "home.json") << plot;
        }
        Get<Application::IGameSelectionController>().NextGameRequested().Raise(HomeGameId());
    }

    void AwaitGarden()
    {
        AwaitShown(BarButton, 30);
        Advance(1);
    }
    // While the inventory bar is open, the player can rearrange the garden, but cannot walk.
    void OpenBar()
    {
        Tap(BarButton);
        Advance(1);
    }
    // C1 is free, so it opens as soon as the player reaches its pad.
    void TakeC1()
    {
        WalkTo(Vector3{0, 0, 19}, {.Until = [this] { return Land().GetPlatformsBuiltCount() == 1; }});
    }
    void TapDispenser() { TapWorld(Placed("food_dispenser").Position() + Axis::Up * 0.5f); }
    // The first chest holds coins and an item.
    void TakeWhatTheFirstChestHolds()
    {
        Tap("SoftCurrencyRewardUI/_continueButton");
        Tap("ChestRewardsUI/_continueButton");
    }
    const GridSaveState& Land() const { return GetSavedGrid(Get<Application::ISaveStateController>()); }
    const Node& Placed(const std::string& id) const
    {
        return *FindInSceneRoots<GridEngine>(Search::Active)->GetNode().FindBelow(id + " Container");
    }

    void Post(InputEvent event)
    {
        GetEngine().Get<Input>().Post(std::move(event));
        Advance(0.1);
    }
};
}
