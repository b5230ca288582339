#include "Benchmarks/GameBenchmark.h"
#include "Games/DodorEvovuv/Scripts/Squad/RunnerCharacter.h"
#include "Games/DodorEvovuv/Testing/Driver.h"
#include "Games/DodorEvovuv/Testing/Staging.h"

using namespace Corvalenta;
using namespace Corvalenta::DodorEvovuv;

// Six runners fire in every frame, which makes about 300 pellets. In each row of four blocks, the middle two fall at
// the end of the pellets' reach, which keeps three swarms of coins in the air.
GAME_BENCHMARK(DodorEvovuv)
{
    std::vector<std::string> blocks;
    for (float z = 40; z < 90; z += 3.3f)
    {
        for (const float x : {-2.925f, -0.975f, 0.975f, 2.925f})
        {
            blocks.push_back(Thing("Blocks/Crate", x, z));
        }
    }
    Player& player = bench.Start("DodorEvovuv", RecordWith(R"("BaseAttributes": { "FireRateLevel": 28 })"),
                                 OnlyLevel({.Things = blocks, .Length = 120, .BlockHealth = 100}));
    Driver driver{player};
    driver.AwaitRound();
    driver.Start();
    // Each runner gets a power of his own, so that none of them merge.
    Driver::Runners().front()->SetPower(7);
    for (int power = 2; power <= 6; ++power)
    {
        const bool isAtTheLeft = power % 2 == 0;
        const RunnerCharacter* const outer = isAtTheLeft ? Driver::Runners().front() : Driver::Runners().back();
        Recruit(player, outer->GetNode().Position().x + (isAtTheLeft ? -0.25f : 0.25f), power);
        player.Advance(0.5);
    }
    player.Advance(1.5);
    bench.Measure([&] { player.Advance(8); });
}

// Level 91 pays 824 coins, which all fly at once.
GAME_BENCHMARK(DodorEvovuvReward)
{
    Player& player = bench.Start("DodorEvovuv", RecordWith(R"("LevelIndex": 90)"), OnlyLevel({.Length = 5}));
    Driver driver{player};
    driver.AwaitRound();
    driver.Start();
    Driver::Runners().front()->SetPower(8);
    driver.AwaitResult();
    driver.DeclineDoubling();
    bench.Measure([&] { player.AwaitShown(Driver::PlayAgain); });
}
