#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Testing/ApplicationServices.h"
#include "Benchmarks/LongPlay.h"
#include "Engine/Content/Assets.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/BuilderModeBuildingData.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/BuilderModeConfig.h"
#include "Games/RaraDuvavad/Scripts/PlayerCharacter/PlayerCharacterConfig.h"
#include "Games/RaraDuvavad/Scripts/SaveState/RaraDuvavadSaveState.h"

#include <algorithm>

namespace Corvalenta::RaraDuvavad
{
// A level ends every two minutes. What lasts is his strength, which has no end, his capacity and the town's ranks.
LONG_PLAY(RaraDuvavad)
{
    const RaraDuvavadSaveState& record =
        GetRaraDuvavadSaveState(Application::ApplicationServices().Resolve<Application::ISaveStateController>());
    const auto player = Assets::Current().Load<PlayerCharacterConfig>("RaraDuvavad/PlayerCharacterConfig");
    const auto town = Assets::Current().Load<BuilderModeConfig>("RaraDuvavad/BuilderModeConfig");
    const auto houses = std::ssize(ReadBuildings(record.SerializedBuilderModeData.value_or("")));
    const auto ranks =
        std::ranges::count_if(town->Goals, [&](const auto& goal) { return goal.BuildingCount > houses; });
    standing.Level = record.StrengthLevelIndex + 1;
    standing.Wins = record.CompletedLevelCount;
    standing.Money = record.CoinsAmount;
    standing.LeftToBuy = player->MaxCapacityLevelIndex - record.CapacityLevelIndex + static_cast<int>(ranks);
}
}
