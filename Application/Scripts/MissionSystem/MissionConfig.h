#pragma once

#include "Application/Scripts/MissionSystem/IMissionConfig.h"

namespace Corvalenta::Application
{
class MissionConfig final : public IMissionConfig
{
public:
    void Fields(FieldVisitor& visit);

    const MissionTypeId& Type() const override { return _type; }
    const std::string& DisplayText() const override { return _displayText; }
    MissionDifficulty Difficulty() const override { return _difficulty; }
    const MissionGoal& Goal() const override { return _goal; }
    const Validations& ValidationConfigs() const override { return _validationConfigs; }
    bool IgnoreGameWeightDuringRoll() const override { return _ignoreGameWeightDuringRoll; }

private:
    MissionTypeId _type;
    std::string _displayText;
    MissionDifficulty _difficulty = MissionDifficulty::Easy;
    MissionGoal _goal;
    Validations _validationConfigs;
    bool _ignoreGameWeightDuringRoll = false;
};

// The missions of one game, or those that belong to no game; the label of the asset says which. Saved records refer to
// missions by their index, so new ones may only be added at the end.
class MissionListConfig
{
public:
    static constexpr const char* Key = "Corva Lenta/MissionListConfig";

    void Fields(FieldVisitor& visit);

    const std::vector<MissionConfig>& MissionConfigs() const { return _missionConfigs; }

private:
    std::vector<MissionConfig> _missionConfigs;
};
}
