#pragma once

#include "Application/Testing/ShellTest.h"
#include "Games/ZiviVevuzer/Scripts/Buildings/BlockProduction.h"
#include "Games/ZiviVevuzer/Scripts/SaveState/ZiviVevuzerSaveState.h"
#include "Games/ZiviVevuzer/Scripts/Villagers/VillagerPool.h"
#include "Games/ZiviVevuzer/Testing/Mayor.h"
#include "Games/ZiviVevuzer/Testing/Towns.h"

namespace Corvalenta::ZiviVevuzer
{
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
