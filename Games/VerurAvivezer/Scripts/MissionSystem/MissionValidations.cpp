#include "Application/Scripts/MissionSystem/MissionValidation.h"
#include "Engine/Fields/Fields.h"
#include "Games/VerurAvivezer/Scripts/SaveState/VerurAvivezerSaveState.h"

namespace Corvalenta::VerurAvivezer
{
using namespace Application;

// Base of the conditions below, which no mission has so far.
using VerurAvivezerMissionValidationConfig = GameMissionValidationConfig<VerurAvivezerSaveState>;

// True if the player is in that age.
class PlayerAgeMissionValidationConfig final : public VerurAvivezerMissionValidationConfig
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    bool ValidateRecord(const VerurAvivezerSaveState* record) const override
    {
        return (record ? record->UnlockedPlayerAgeIndex : 0) == _ageIndex;
    }

    int _ageIndex = 0;
};

FIELDS(PlayerAgeMissionValidationConfig, _ageIndex)
REGISTER(PlayerAgeMissionValidationConfig)

// True if the player has completed at least that many battles in the current age.
class PlayerAgeBattleCountMissionValidationConfig final : public VerurAvivezerMissionValidationConfig
{
public:
    void Fields(FieldVisitor& visit) override;

private:
    bool ValidateRecord(const VerurAvivezerSaveState* record) const override
    {
        return (record ? record->CurrentAgeCompletedBattlesCount : 0) >= _currentAgeBattleCount;
    }

    int _currentAgeBattleCount = 0;
};

FIELDS(PlayerAgeBattleCountMissionValidationConfig, _currentAgeBattleCount)
REGISTER(PlayerAgeBattleCountMissionValidationConfig)
}
