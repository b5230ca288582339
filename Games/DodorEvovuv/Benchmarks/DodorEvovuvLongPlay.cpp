#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Testing/ApplicationServices.h"
#include "Benchmarks/LongPlay.h"
#include "Engine/Content/Assets.h"
#include "Games/DodorEvovuv/Scripts/Gameplay/Configs.h"
#include "Games/DodorEvovuv/Scripts/SaveState/DodorEvovuvSaveState.h"

namespace Corvalenta::DodorEvovuv
{
LONG_PLAY(DodorEvovuv)
{
    const DodorEvovuvData& record =
        *GetDodorEvovuvSaveState(Application::ApplicationServices().Resolve<Application::ISaveStateController>())
             .DodorEvovuvData;
    standing.Level = record.LevelNumber();
    standing.Wins = record.LevelIndex;
    // Every attempt at a level after the first one means that the one before was lost.
    static int attempts = record.CurrentLevelAttempts;
    standing.Losses += record.CurrentLevelAttempts > std::max(attempts, 1);
    attempts = record.CurrentLevelAttempts;
    standing.Money = record.IngameCurrency;
    // Fire power is not counted, because it has no highest level.
    const auto upgrades = Assets::Current().Load<UpgradesDataConfig>("DodorEvovuv/Upgrades");
    standing.LeftToBuy = upgrades ? upgrades->FireRate.HighestLevel - record.BaseAttributes.FireRateLevel : 0;
}
}
