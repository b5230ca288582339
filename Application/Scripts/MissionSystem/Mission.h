#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Engine/Time/TimeSpan.h"
#include "Utils/Values/TextId.h"

namespace Corvalenta::Application
{
// The kind of event that a mission counts, such as "complete-levels".
struct MissionTypeId : Utils::TextId<MissionTypeId>
{
    using TextId::TextId;
};

// What games report; one of the three.
struct MissionProgress
{
    explicit MissionProgress(int value) : IntValue(value) {}
    explicit MissionProgress(float value) : FloatValue(value) {}
    explicit MissionProgress(TimeSpan value) : TimeSpanValue(value) {}

    std::optional<int> IntValue;
    std::optional<float> FloatValue;
    std::optional<TimeSpan> TimeSpanValue;
};

enum class MissionDifficulty
{
    Easy = 0,
    Medium = 1,
    Hard = 2,
    VeryHard = 3
};

// A mission by its place in the list of its game, or of the application where there is no game.
struct MissionConfigId
{
    // Stands for the game where there is none: as the label of a list, in records and in reports.
    static constexpr const char* NoGame = "application";

    int MissionIndex = 0;
    std::optional<GameId> Game;

    // "raraduvavad-3", "application-0"
    std::string ToString() const;
    bool operator==(const MissionConfigId&) const = default;
};
}
