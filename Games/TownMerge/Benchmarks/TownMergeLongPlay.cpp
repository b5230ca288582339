#include "Benchmarks/LongPlay.h"
#include "Engine/Scene/Scene.h"
#include "Games/TownMerge/Scripts/Board/Board.h"
#include "Games/TownMerge/Scripts/Characters/Quests.h"
#include "Games/TownMerge/Scripts/Characters/TownMergeCharacter.h"
#include "Games/TownMerge/Scripts/Rules/Progress.h"
#include "Games/TownMerge/Scripts/Scene/TownMergeEngine.h"

namespace Corvalenta::TownMerge
{
namespace
{
bool HasWish(const TownMergeCharacter& settler, const Quests& quests)
{
    const bool hasTarget = settler.TargetBlock || !settler.TargetHouseID.empty() || settler.TargetHouseAmount > 0;
    return hasTarget && !quests.IsCompleted(settler);
}
}

// The game can't be lost, so the report counts every house as a win. "Left" are sunken tiles, and settlers whose wish
// is open.
LONG_PLAY(TownMerge)
{
    const auto* const engine = FindInSceneRoots<TownMergeEngine>(Search::Active);
    if (engine && engine->IsInitialized())
    {
        standing.Level = engine->GetProgress().PlayerLevel();
        standing.Wins = engine->GetBoard().HouseCount();
        standing.Money = engine->GetCoinCount();
        standing.LeftToBuy = engine->GetBoard().Count(
            [engine](const TownMergeBlock& block)
            { return block.Sunken || (block.Character && HasWish(*block.Character, engine->GetQuests())); });
    }
}
}
