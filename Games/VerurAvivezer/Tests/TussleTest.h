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
// Members of the game's record, without the braces. Six battles have unlocked everything but interstitials. The
// tutorials for upgrading cards, for evolving, for crates and for boosts are still to come.
inline const std::string HalfTaught =
    R"("HasSeenUpgradeFoodProductionTutorial": true, "HasSeenUpgradeHealthTutorial": true, "HasSeenEvolutionTeaseTutorial": true, "HasSeenSummonCardsTutorial": true, "TotalBattlesCompletedCount": 6)";
// Only the tutorial for the boosts is still to come. `WithTokens` spares the player that one too.
inline const std::string Veteran =
    HalfTaught +
    R"(, "HasSeenUpgradeCardsTutorial": true, "HasSeenEvolutionPurchaseTutorial": true, "HasSeenAirdropTutorial": true)";
// For `ShellOptions::SavedState`: the player has had his free tokens, and has five left.
inline const std::string WithTokens =
    R"("BoostTokens": { "TokenCount": 5, "HasReceivedFreeTutorialTokensPerGame": ["veruravivezer"] })";

// Positions in `AgeConfig::Units`.
inline constexpr int Melee = 0, Shooter = 1;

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

    // `x` is 0 in the middle of the lane, and grows towards the enemy's base.
    TroopBehaviour& Spawn(Side side, float x, int slot = Melee) const
    {
        const AgeConfig& age = side == Side::Player ? *Battle().PlayerAge : *Battle().EnemyAge;
        TroopBehaviour& troop = *Lane().SpawnTroop({*age.Units().at(slot), side});
        troop.PlaceAt({x, 0});
        return troop;
    }

    static void Fell(ITroop& troop) { troop.TakeDamage({"test"}, troop.Health()); }

    // Lets the units that the test spawns move and fight, below the menu and without food or waves.
    void RunLane()
    {
        General.ReachMenu();
        Battle().State->BattlePauseSpeed.Set(1); // the menu has paused the lane
        OnFrame = [this] { Lane().UpdateCycle(); };
    }

    // What the game does when a battle is decided.
    void StopLane()
    {
        OnFrame = nullptr;
        Battle().State->BattlePauseSpeed.Set(0);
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
