#pragma once

#include "Application/Scripts/MissionSystem/Mission.h"

#include <memory>
#include <string>
#include <vector>

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::Application
{
class MissionValidationConfig;

enum class MissionGoalType
{
    Integer = 0,
    Float = 1,
    Time = 2
};

// What a mission demands. Only the value that belongs to `Type()` counts.
class MissionGoal
{
public:
    void Fields(FieldVisitor& visit);

    MissionGoalType Type() const { return _type; }
    int IntValue() const { return _intValue; }
    float FloatValue() const { return _floatValue; }
    TimeSpan TimeValue() const;

private:
    MissionGoalType _type = MissionGoalType::Integer;
    int _intValue = 0;
    float _floatValue = 0;
    float _timeInSeconds = 0;
};

// A mission as its list describes it.
class IMissionConfig
{
public:
    using Validations = std::vector<std::shared_ptr<MissionValidationConfig>>;

    virtual const MissionTypeId& Type() const = 0;
    virtual const std::string& DisplayText() const = 0;
    virtual MissionDifficulty Difficulty() const = 0;
    virtual const MissionGoal& Goal() const = 0;
    // The mission is offered only if all of these validations agree.
    virtual const Validations& ValidationConfigs() const = 0;
    // Whether the mission is drawn together with those that belong to no game. Only such missions can be among a new
    // player's first ones.
    virtual bool IgnoreGameWeightDuringRoll() const = 0;

protected:
    ~IMissionConfig() = default;
};
}
