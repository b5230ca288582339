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
// For `HubOptions::Flags`: the player has finished the tutorial, or has not begun it yet.
inline constexpr const char* NoTutorial =
    R"("HasSeenTutorialCompleteMessage": true, "HasSeenFirstRoomAssignmentTutorial": true)";
inline constexpr const char* WholeTutorial = "";

// The record of a room that is open, with a game or without one.
inline std::string Built(int room, const std::string& game = "")
{
    return fmt::format(R"({{"Index": {}, "IsUnlocked": true, "AssignedGame": "{}"}})", room, game);
}

// What `Chests` puts into a slot: the seconds that its chest takes to open. Opening it at once is free for a
// `FreeChest`, and costs 30 gems for a `GemChest`.
inline constexpr int NoChest = 0;
inline constexpr int FreeChest = 60;
inline constexpr int GemChest = 3600;

// Member of the player's file. Only the first three slots have a stand in the house.
inline std::string Chests(const std::vector<int>& slotContents)
{
    std::string slots;
    for (const int duration : slotContents)
    {
        slots += slots.empty() ? "" : ",";
        slots += duration == NoChest
                     ? "{}"
                     : fmt::format(R"({{"Data": {{"DurationInSeconds": {}, "Config": "default", "Guid": "{}"}}}})",
                                   duration, Utils::ShortGuid::New().ToString());
    }
    return R"("ChestUnlocks": {"ChestUnlockSlots": [)" + slots + "]}";
}

// Moves the player at once, because some things are over sooner than he could walk there.
inline void PutPlayer(Vector3 place)
{
    FindNode("Player")->FindBelow("Character")->Get<Body>()->Teleport(place);
}

struct HubOptions
{
    std::string State{};              // members of the player's file
    std::vector<std::string> Games{}; // the player's games besides the Game House itself
    std::string Flags = NoTutorial;   // members of the hub's record
    std::vector<std::string> Rooms{}; // the records of `Built` and `Building`
    std::string Assets{};             // more assets, such as `Prices`
    bool HasDeveloperTools = false;
};

// The hub in the whole application, with two more games that do nothing.
class HubTest : public Application::ShellTest
{
public:
    explicit HubTest(const HubOptions& options)
        : ShellTest(
              {.SavedState = GamesText(options) + (options.State.empty() ? "" : ", " + options.State),
               .Assets = std::string("[") + UnlockOrder + (options.Assets.empty() ? "" : ",") + options.Assets + "]",
               .Games = {"Home", "ExampleGame"},
               .Engine = {.HasDeveloperTools = options.HasDeveloperTools},
               .RealGame = "GameHub",
               .Files = {{"gamehub.json", RecordText(options)}}})
    {
    }

    const GameHubSaveState& Hub() const { return GetGameHubSaveState(Get<Application::ISaveStateController>()); }
    int Coins() const { return Get<Application::ISoftCurrencyController>().CurrentAmount(); }

    static constexpr const char* BuildEnd = "2040-01-01T00:00:00Z";
    // Sets the clock so that this much is left of a build that ends at `BuildEnd`.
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
    // Every player has the first of these games from the beginning.
    static constexpr const char* UnlockOrder = R"({"key": "Application/GameUnlockOrderConfig", "labels": ["default"],
        "GameUnlockOrderConfig": {"UnlockOrder": ["GameHub", "Home", "ExampleGame"]}})";

    static std::string GamesText(const HubOptions& options)
    {
        std::string games = R"("gamehub")";
        for (const std::string& game : options.Games)
        {
            games += fmt::format(R"(, "{}")", game);
        }
        return R"("UnlockedGames": [)" + games + "]";
    }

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

// The record of a room that is being built until `BuildEnd`.
inline std::string Building(int room)
{
    return fmt::format(R"({{"Index": {}, "UnlockEndTime": "{}"}})", room, HubTest::BuildEnd);
}

// An asset that replaces the shipped prices. The house then has only these two rooms, which take 300 seconds to build.
inline std::string Prices(int first, int second)
{
    return fmt::format(
        R"({{"key": "GameHub/HouseConfig", "HouseConfig": {{"Rooms": [{{"UnlockCost": {}}}, {{"UnlockCost": {}}}]}}}})",
        first, second);
}
}
