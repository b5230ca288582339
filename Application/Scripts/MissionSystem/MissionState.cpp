/*
 * Holds the player's progress on one mission and measures it against the goal in its config.
 * Integer, float and time progress are kept side by side in properties, and the type of the goal
 * selects which one decides completion, progress and text. `Advance` is the one place here that
 * changes them after construction, and observers learn of it through `ObserveProgressChanged`.
 */
#include "Application/Scripts/MissionSystem/MissionState.h"

#include "Application/Scripts/MissionSystem/IMissionConfig.h"
#include "Engine/Reactive/Streams.h"
#include "Utils/Values/AddSaturated.h"
#include "Utils/Values/Precision.h"
#include "Utils/Values/TimerText.h"

#include <algorithm>
#include <fmt/format.h>
#include <functional>
#include <limits>

namespace Corvalenta::Application
{
namespace
{
float GetIntProgress(const MissionGoal& goal, int value)
{
    // A goal below 1 gives 0, which avoids a division by zero. A value of 3 with a goal of 5 gives
    // 0.6, and 10 gives 2, as nothing caps the result.
    return goal.IntValue() < 1 ? 0 : static_cast<float>(value) / static_cast<float>(goal.IntValue());
}

float GetFloatProgress(const MissionGoal& goal, float value)
{
    return goal.FloatValue() > 0 ? value / goal.FloatValue() : 0;
}

float GetTimeSpanProgress(const MissionGoal& goal, TimeSpan value)
{
    return goal.TimeValue() > TimeSpan{} ? static_cast<float>(value / goal.TimeValue()) : 0;
}

std::string TimeText(TimeSpan time)
{
    constexpr int threshold = 2; // 119s, but 2m
    // Rounding down keeps the text from showing more time than has passed.
    return Utils::ToShortestImpreciseTimerString(time, threshold, Utils::RoundingMode::Floor);
}
}

// The config is kept by reference and must outlive this state.
MissionState::MissionState(MissionConfigId id, const IMissionConfig& config, int intValue, float floatValue,
                           TimeSpan timeSpanValue)
    : _id(std::move(id)), _config(config), _intValue(intValue), _floatValue(floatValue), _timeSpanValue(timeSpanValue)
{
}

// Adds whatever value is set without a look at the goal's type. Progress of another type is stored
// but does not count towards completion.
void MissionState::Advance(const MissionProgress& amount)
{
    if (amount.IntValue)
    {
        // At the limit of `int` the sum stays there and does not wrap to a negative number, which
        // would undo a completed mission.
        _intValue = Utils::AddSaturated(_intValue, *amount.IntValue);
    }
    if (amount.FloatValue)
    {
        constexpr float largest = std::numeric_limits<float>::max();
        // Two huge values can add up to infinity; the clamp turns that into the largest finite
        // float.
        _floatValue = std::clamp(_floatValue.Get() + *amount.FloatValue, -largest, largest);
    }
    if (amount.TimeSpanValue)
    {
        _timeSpanValue = _timeSpanValue.Get() + *amount.TimeSpanValue;
    }
}

// Compares the values themselves and not `Progress`, so an integer goal of 0 is complete at a
// value of 0, while its progress reads 0.
bool MissionState::IsComplete() const
{
    const MissionGoal& goal = _config.Goal();
    switch (goal.Type())
    {
    case MissionGoalType::Integer:
        return _intValue.Get() >= goal.IntValue();
    case MissionGoalType::Float:
        return _floatValue.Get() >= goal.FloatValue();
    case MissionGoalType::Time:
        return _timeSpanValue.Get() >= goal.TimeValue();
    }
    // Reached only if the type holds a number outside the enum; such a mission never completes.
    return false;
}

float MissionState::Progress() const
{
    const MissionGoal& goal = _config.Goal();
    switch (goal.Type())
    {
    case MissionGoalType::Integer:
        return GetIntProgress(goal, _intValue);
    case MissionGoalType::Float:
        return GetFloatProgress(goal, _floatValue);
    case MissionGoalType::Time:
        return GetTimeSpanProgress(goal, _timeSpanValue);
    }
    return 0;
}

Stream<float> MissionState::ObserveProgressChanged() const
{
    const MissionGoal& goal = _config.Goal();
    // Merges all three values whatever the goal's type, each measured against the goal value of
    // its own kind. `bind_front` stores a copy of the goal, so the stream does not refer to the
    // config.
    return Merge(Map(_intValue, std::bind_front(GetIntProgress, goal)),
                 Map(_floatValue, std::bind_front(GetFloatProgress, goal)),
                 Map(_timeSpanValue, std::bind_front(GetTimeSpanProgress, goal)));
}

MissionDifficulty MissionState::Difficulty() const
{
    return _config.Difficulty();
}

std::string MissionState::GetMissionText() const
{
    return _config.DisplayText();
}

std::string MissionState::GetProgressText() const
{
    const MissionGoal& goal = _config.Goal();
    switch (goal.Type())
    {
    case MissionGoalType::Integer:
        return fmt::format("{} / {}", _intValue.Get(), goal.IntValue());
    case MissionGoalType::Float:
        // Float progress and goal are both shown as percentages.
        return Utils::AsPercentageString(_floatValue) + " / " + Utils::AsPercentageString(goal.FloatValue());
    case MissionGoalType::Time:
        // Each side picks its own unit, so 119 seconds towards a goal of 120 read "119s / 2m".
        return TimeText(_timeSpanValue) + " / " + TimeText(goal.TimeValue());
    }
    return {};
}
}
