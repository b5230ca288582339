#pragma once

#include "Application/Testing/ShellTest.h"
#include "Games/ZiviVevuzer/Scripts/Buildings/BlockProduction.h"
#include "Games/ZiviVevuzer/Scripts/SaveState/ZiviVevuzerSaveState.h"
#include "Games/ZiviVevuzer/Scripts/Villagers/VillagerPool.h"
#include "Games/ZiviVevuzer/Testing/Mayor.h"
#include "Games/ZiviVevuzer/Testing/Towns.h"

namespace Corvalenta::ZiviVevuzer
{
// The number of villagers in a town without houses.
inline constexpr int Everybody = 2;

// The game in the whole shell, with its town in sight. Without a record it is that of a new player.
class OasisTest : public Application::ShellTest, public Mayor
{
public:
    explicit OasisTest(const std::string& record = {}, Application::ShellOptions options = {})
        : ShellTest(WithGame(std::move(options), record)), Mayor(static_cast<Player&>(*this))
    {
        AwaitTown();
    }

    static ZiviVevuzerBlock& At(int x, int z, int storey = 0)
    {
        return *Ref<ZiviVevuzerBlock>(Town().Blocks().GetBlock({x, storey, z}));
    }
    // Puts a finished building into the town for nothing.
    static ZiviVevuzerBlock& Place(const std::string& kind, Vector3Int cell)
    {
        return Town().Blocks().CreateNewBlock(Town().Settings().FindPrefab(kind), {}, cell);
    }
    // The production of the first copy of the kind.
    static BlockProduction& Works(const std::string& kind) { return *First(kind).Production(); }

    ZiviVevuzerSaveState SavedRecord()
    {
        Advance(0.1);
        return Record<ZiviVevuzerSaveState>(RecordFile);
    }

private:
    static Application::ShellOptions WithGame(Application::ShellOptions options, const std::string& record)
    {
        options.RealGame = "ZiviVevuzer";
        if (!record.empty())
        {
            options.Files = {{RecordFile, record}};
        }
        return options;
    }
};
}
