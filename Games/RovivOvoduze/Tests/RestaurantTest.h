#pragma once

#include "Application/Testing/GameService.h"
#include "Application/Testing/ShellTest.h"
#include "Games/RovivOvoduze/Scripts/Piles/PileAccess.h"
#include "Games/RovivOvoduze/Scripts/Piles/PileOfThings.h"
#include "Games/RovivOvoduze/Scripts/PlayerCharacter/PlayerController.h"
#include "Games/RovivOvoduze/Scripts/PlayerCharacter/RovivOvoduzePlayerCharacterBehaviour.h"
#include "Games/RovivOvoduze/Scripts/SaveState/RovivOvoduzeSaveState.h"
#include "Games/RovivOvoduze/Testing/LateRestaurant.h"
#include "Games/RovivOvoduze/Testing/Restaurateur.h"

#include <algorithm>

namespace Corvalenta::RovivOvoduze
{
inline constexpr const char* PackersPlace = "Packing Table/_unlockedContent/Serve";

// The real shell, in a restaurant with the record `level`, which is as for `FilesWith`.
class RestaurantTest : public Application::ShellTest
{
public:
    explicit RestaurantTest(const std::string& level, Application::ShellOptions options = {})
        : ShellTest(InRestaurant(level, std::move(options)))
    {
        Settle();
    }

    // Starts from the files that a killed program has left. They name the restaurant, so `Games` needs no stand-in.
    RestaurantTest(const PlayersFiles& files, std::uint64_t seed)
        : ShellTest({.Games = {}, .Engine = {.Seed = seed}, .Files = files})
    {
        Settle();
    }

    // Waits until the lesson on boosts is over. In restaurants whose tables have been cleaned before, it comes first.
    void Settle()
    {
        Owner.Rest(5);
        Owner.AwaitGame();
    }

    // Ends the program, and comes back to the restaurant.
    void Return()
    {
        RestartApplication();
        Owner.AwaitGame();
    }

    // For the tests that are not about walking. The player stays there for some seconds.
    void PutPlayerAt(Vector3 place, double seconds = 1)
    {
        FindInScenes<RovivOvoduzePlayerCharacterBehaviour>(Search::Active)->Teleport(place);
        Owner.Rest(seconds);
    }
    void PutPlayerAt(const Node& place, double seconds = 1) { PutPlayerAt(place.Position(), seconds); }

    static const CarriedLoad& Hands() { return Application::GameService<PlayerController>().Load(); }

    // From now on the player leaves the shell's screens open. Otherwise he deals with them whenever he waits.
    void LeaveShellScreensOpen() { OnWaiting = nullptr; }

    Restaurateur Owner{*this};

private:
    static Application::ShellOptions InRestaurant(const std::string& level, Application::ShellOptions options)
    {
        options.RealGame = "RovivOvoduze";
        options.Files.try_emplace("rovivovoduze.json", FilesWith(level).at("rovivovoduze.json"));
        return options;
    }
};

inline PileOfThings& PileNamed(const std::string& id)
{
    const auto piles = FindAllInScenes<PileOfThings>(Search::All);
    return **std::ranges::find(piles, id, &PileOfThings::Id);
}

// The money in the wallet and on all piles.
inline int AllMoney()
{
    int money = SavedLevel().GameCurrency;
    for (const MoneyProvider* pile : FindAllInScenes<MoneyProvider>(Search::All))
    {
        money += pile->Amount();
    }
    return money;
}
}
