/*
 * Holds the running state of one mission: the id it was drawn under, a reference to its
 * configuration, and three counters for whole numbers, fractions and time. Progress enters through
 * `Advance`, while the getters hand out read-only views, so that other code can read the counters
 * but has to change them through that one method.
 */
#pragma once

#include "Application/Scripts/MissionSystem/IMissionState.h"

namespace Corvalenta::Application
{
class MissionState final : public IMissionState
{
public:
    // `config` must outlive the mission.
    MissionState(MissionConfigId id, const IMissionConfig& config, int intValue = 0, float floatValue = 0,
                 TimeSpan timeSpanValue = {});

    // Adds `amount` even if the goal counts a value of another type, or has been reached already.
    void Advance(const MissionProgress& amount);

    const MissionConfigId& ConfigId() const override { return _id; }
    const IMissionConfig& Config() const override { return _config; }
    bool IsComplete() const override;

    const ReadOnlyProperty<int>& IntValue() const override { return _intValue; }
    const ReadOnlyProperty<float>& FloatValue() const override { return _floatValue; }
    const ReadOnlyProperty<TimeSpan>& TimeSpanValue() const override { return _timeSpanValue; }

    float Progress() const override;
    Stream<float> ObserveProgressChanged() const override;
    // Comes from the id. For a mission of no game it is empty, and `MissionSystemController` then
    // counts only progress reported as global.
    const std::optional<GameId>& Game() const override { return _id.Game; }
    MissionDifficulty Difficulty() const override;
    std::string GetMissionText() const override;
    std::string GetProgressText() const override;

private:
    MissionConfigId _id;
    const IMissionConfig& _config;
    Property<int> _intValue;
    Property<float> _floatValue;
    Property<TimeSpan> _timeSpanValue;
};
}
