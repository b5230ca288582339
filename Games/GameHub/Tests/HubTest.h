#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/GameSelection/IGameSelectionController.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/FirstTimeUserExperienceSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/SoftCurrency/ISoftCurrencyController.h"
#include "Application/Testing/ShellTest.h"
#include "Engine/Engine.h"
#include "Engine/Math/Vector.h"
#include "Engine/Physics/Body.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/FindNode.h"
#include "Engine/Time/Clock.h"
#include "Engine/Time/DateTime.h"
#include "Engine/Time/TimeSpan.h"
#include "Games/GameHub/Scripts/SaveState/GameHubSaveState.h"
#include "Games/GameHub/Testing/HubPlay.h"
#include "Utils/Values/ShortGuid.h"

#include <fmt/format.h>

#include <string>
#include <vector>

namespace Corvalenta::GameHub
{
inline constexpr const char* NoTutorial =
    R"("HasSeenTutorialCompleteMessage": true, "HasSeenFirstRoomAssignmentTutorial": true)";

inline std::string Built(int room, const std::string& game = "")
{
    return fmt::format(R"({{"Index": {}, "IsUnlocked": true, "AssignedGame": "{}"}})", room, game);
}

// Member of the player's file. A chest of 60 seconds is free, one of 3600 costs 30 gems.
inline std::string Chests(const std::vector<int>& seconds)
{
    std::string slots;
    for (const int duration : seconds)
    {
        slots += slots.empty() ? "" : ",";
        slots += duration == 0
                     ? "{}"
                     : fmt::format(R"({{"Data": {{"DurationInSeconds": {}, "Config": "default", "Guid": "{}"}}}})",
                                   duration, Utils::ShortGuid::New().ToString());
    }
    return R"("ChestUnlocks": {"ChestUnlockSlots": [)" + slots + "]}";
}

// Without the way there, which would take longer than some things last.
inline void PutPlayer(Vector3 place)
{
    FindNode("Player")->FindBelow("Character")->Get<Body>()->Teleport(place);
}

struct HubOptions
{
    std::string State{}; // members of the player's file
    std::string Games = R"("gamehub")";
    std::string Flags = NoTutorial; // members of the hub's record
    std::vector<std::string> Rooms{};
    std::string Assets{};
    bool HasDeveloperTools = false;
};

// The hub in the whole application, with two more games that do nothing.
class HubTest : public Application::ShellTest
{
public:
    explicit HubTest(const HubOptions& options)
        : ShellTest(
              {.SavedState =
                   R"("UnlockedGames": [)" + options.Games + (options.State.empty() ? "]" : "], " + options.State),
               .Assets = std::string("[") + UnlockOrder + (options.Assets.empty() ? "" : ",") + options.Assets + "]",
               .Games = {"Home", "ExampleGame"},
               .Engine = {.HasDeveloperTools = options.HasDeveloperTools},
               .RealGame = "GameHub",
               .Files = {{"gamehub.json", RecordText(options)}}})
    {
    }

    const GameHubSaveState& Hub() const { return GetGameHubSaveState(Get<Application::ISaveStateController>()); }
    int Coins() const { return Get<Application::ISoftCurrencyController>().CurrentAmount(); }

    // Sets the clock so that this much is left of a build that ends at `BuildEnd`.
    static constexpr const char* BuildEnd = "2040-01-01T00:00:00Z";
    void SetTimeLeft(double minutes)
    {
        GetEngine().GetClock().SetUtcNow(*DateTime::Parse(BuildEnd) - TimeSpan::FromMinutes(minutes));
    }

    void Put(Vector3 place)
    {
        PutPlayer(place);
        Advance(0.06);
    }

    void AwaitGame(const std::string& game)
    {
        Await([&] { return State().GetCurrentGame() == Application::GameId(game); }, game + " has begun");
    }
    void LeaveByBackKey()
    {
        Back();
        Advance(1.5);
        Tap("_allGamesContainer/home");
        Tap("SingleGameUI/_playButton");
        AwaitGame("home");
    }

private:
    // The first one is every player's.
    static constexpr const char* UnlockOrder = R"({"key": "Application/GameUnlockOrderConfig", "labels": ["default"],
        "GameUnlockOrderConfig": {"UnlockOrder": ["GameHub", "Home", "ExampleGame"]}})";

    static std::string RecordText(const HubOptions& options)
    {
        std::string rooms;
        for (const std::string& room : options.Rooms)
        {
            rooms += (rooms.empty() ? "" : ",") + room;
        }
        return R"({"Rooms": [)" + rooms + (options.Flags.empty() ? "]" : "], " + options.Flags) + "}";
    }
};

inline std::string Building(int room)
{
    return fmt::format(R"({{"Index": {}, "UnlockEndTime": "{}"}})", room, HubTest::BuildEnd);
}

// In place of the shipped prices.
inline std::string Prices(int first, int second)
{
    return fmt::format(
        R"({{"key": "GameHub/HouseConfig", "HouseConfig": {{"Rooms": [{{"UnlockCost": {}}}, {{"UnlockCost": {}}}]}}}})",
        first, second);
}
}
