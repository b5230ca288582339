#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Testing/ApplicationServices.h"
#include "Benchmarks/LongPlay.h"
#include "Engine/Scene/Scene.h"
#include "Games/RaraDuvavad/Scripts/PlayerCharacter/PlayerCharacterEngine.h"
#include "Games/RaraDuvavad/Scripts/SaveState/RaraDuvavadSaveState.h"

namespace Corvalenta::RaraDuvavad
{
// The player's strength counts as the level here: it has no end, while a level of the game ends every two minutes.
LONG_PLAY(RaraDuvavad)
{
    const RaraDuvavadSaveState& record =
        GetRaraDuvavadSaveState(Application::ApplicationServices().Resolve<Application::ISaveStateController>());
    standing.Level = record.StrengthLevelIndex + 1;
    standing.Wins = record.CompletedLevelCount;
    standing.Money = record.CoinsAmount;
    if (const auto* const player = FindInScenes<PlayerCharacterEngine>(Search::Active))
    {
        standing.LeftToBuy = player->Config().MaxCapacityLevelIndex - record.CapacityLevelIndex;
    }
}
}
