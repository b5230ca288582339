#pragma once

#include "Application/Testing/GameService.h"
#include "Application/Testing/ShellTest.h"
#include "Engine/Scene/Scene.h"
#include "Games/VerurAvivezer/Scripts/BattlePhase/CurrentBattle.h"
#include "Games/VerurAvivezer/Scripts/Config/VerurAvivezerConfig.h"
#include "Games/VerurAvivezer/Testing/BattlePlayer.h"

#include <algorithm>
#include <string>

namespace Corvalenta::VerurAvivezer
{
// Members of records, without the braces.
inline const std::string SeenUpgrades =
    R"("HasSeenUpgradeFoodProductionTutorial": true, "HasSeenUpgradeHealthTutorial": true, "HasSeenEvolutionTeaseTutorial": true, "HasSeenSummonCardsTutorial": true, "TotalBattlesCompletedCount": 6)";
inline const std::string Veteran =
    SeenUpgrades +
    R"(, "HasSeenUpgradeCardsTutorial": true, "HasSeenEvolutionPurchaseTutorial": true, "HasSeenAirdropTutorial": true)";
inline const std::string WithTokens =
    R"("BoostTokens": { "TokenCount": 5, "HasReceivedFreeTutorialTokensPerGame": ["veruravivezer"] })";

// The game in the real shell, at the moment when its main menu is shown.
class TussleTest : public Application::ShellTest
{
public:
    explicit TussleTest(const std::string& record = "", Application::ShellOptions options = {})
        : ShellTest(WithGame(std::move(options), record))
    {
        Await([this] { return IsShown("MainMenuUI/_battleSectionButton"); }, "the main menu is shown", 20);
    }

    CurrentBattle& Battle() const { return Application::GameService<CurrentBattle>(); }
    VerurAvivezerBattleEngine& Lane() const { return *Battle().Lane; }

    const VerurAvivezerConfig& Config()
    {
        const auto config = Assets::Current().Load<VerurAvivezerConfig>("VerurAvivezer/Config");
        Await([&] { return config.IsDone(); }, "the configuration is there");
        return *config;
    }

    void BeginBattle()
    {
        General.ReachMenu();
        General.StartBattle();
        Advance(0.5);
    }

    ITroop& BaseOf(Side side) const
    {
        const auto bases = Lane().GetNode().GetAllBelow<BaseStructureBehaviour>(Search::Active);
        return **std::ranges::find(bases, side, &BaseStructureBehaviour::GetSide);
    }

    // A melee unit, or for slot 1 a shooter, of the side's age.
    TroopBehaviour& Spawn(Side side, float x, int slot = 0) const
    {
        const AgeConfig& age = side == Side::Player ? *Battle().PlayerAge : *Battle().EnemyAge;
        TroopBehaviour& troop = *Lane().SpawnTroop({*age.Units().at(slot), side});
        troop.PlaceAt({x, 0});
        return troop;
    }

    BattlePlayer General{*this};

private:
    static Application::ShellOptions WithGame(Application::ShellOptions options, const std::string& record)
    {
        options.RealGame = "VerurAvivezer";
        options.Files = {{"veruravivezer.json", "{" + record + "}"}};
        return options;
    }
};
}
