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

// Progress that a game reports. Exactly one of the three values is set.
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

// Identifies a mission by its index in a list: that of its game, or that of the application if it belongs to no game.
struct MissionConfigId
{
    // Replaces the game's id where a mission belongs to no game: in the label of the list, in saved previews and in
    // analytics.
    static constexpr const char* NoGame = "application";

    int MissionIndex = 0;
    std::optional<GameId> Game;

    // "raraduvavad-3", "application-0"
    std::string ToString() const;
    bool operator==(const MissionConfigId&) const = default;
};
}
