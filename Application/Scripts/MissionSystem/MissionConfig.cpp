/*
 * Exposes the fields of missions, goals and lists to a field visitor, and converts a goal's time
 * from plain seconds.
 */
#include "Application/Scripts/MissionSystem/MissionConfig.h"

#include "Application/Scripts/MissionSystem/MissionValidation.h"
#include "Engine/Fields/Fields.h"
#include "Utils/Values/TimerText.h"

namespace Corvalenta::Application
{
FIELDS(MissionGoal, _type, _intValue, _floatValue, _timeInSeconds)
FIELDS(MissionListConfig, _missionConfigs)
REGISTER(MissionListConfig)

void MissionConfig::Fields(FieldVisitor& visit)
{
    // Visits the value inside the id directly, so the field has no nested level.
    visit("_type", _type.Value);
    LIST_FIELDS(MissionConfig, _displayText, _difficulty, _goal, _validationConfigs, _ignoreGameWeightDuringRoll);
}

TimeSpan MissionGoal::TimeValue() const
{
    return Utils::Seconds(_timeInSeconds);
}
}
