#pragma once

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
// The real shell, in a restaurant with that record.
class RestaurantTest : public Application::ShellTest
{
public:
    explicit RestaurantTest(const std::string& level, Application::ShellOptions options = {})
        : ShellTest(InRestaurant(level, std::move(options)))
    {
        Settle();
    }

    // Goes on from the files of a killed program.
    RestaurantTest(const PlayersFiles& files, std::uint64_t seed)
        : ShellTest({.Games = {}, .Engine = {.Seed = seed}, .Files = files})
    {
        Settle();
    }

    // Until the lesson on boosts, which comes first in every later restaurant, is over.
    void Settle()
    {
        Owner.Rest(5);
        Owner.AwaitGame();
    }

    void Return()
    {
        RestartApplication();
        Owner.AwaitGame();
    }

    // For the tests that are not about walking.
    void PutPlayerAt(const Node& place, double seconds = 1)
    {
        FindInScenes<RovivOvoduzePlayerCharacterBehaviour>(Search::Active)->Teleport(place.Position());
        Owner.Rest(seconds);
    }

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

// In the wallet and on all piles.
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
