#pragma once

#include "Application/Scripts/MissionSystem/Mission.h"
#include "Engine/Reactive/Property.h"

namespace Corvalenta::Application
{
class IMissionConfig;

// The mission that the player is on.
class IMissionState
{
public:
    virtual const MissionConfigId& ConfigId() const = 0;
    virtual const IMissionConfig& Config() const = 0;
    virtual bool IsComplete() const = 0;

    // The progress so far. Only the value that belongs to the type of the goal counts.
    virtual const ReadOnlyProperty<int>& IntValue() const = 0;
    virtual const ReadOnlyProperty<float>& FloatValue() const = 0;
    virtual const ReadOnlyProperty<TimeSpan>& TimeSpanValue() const = 0;

    // 1 when the goal is reached. The value can grow beyond that.
    virtual float Progress() const = 0;
    virtual Stream<float> ObserveProgressChanged() const = 0;
    virtual const std::optional<GameId>& Game() const = 0;
    virtual MissionDifficulty Difficulty() const = 0;
    virtual std::string GetMissionText() const = 0;
    // Progress and goal, such as "2 / 5".
    virtual std::string GetProgressText() const = 0;

protected:
    ~IMissionState() = default;
};
}
