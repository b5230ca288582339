/*
 * Fills the texts of a mission card. `Setup` writes the mission's fixed texts and a progress of
 * zero, and `UpdateProgress` then replaces that progress by the real one, so it has to come
 * second.
 */
#include "Application/Scripts/MissionSystem/UI/MissionRepresentationUIBehaviour.h"

#include "Application/Scripts/MissionSystem/IMissionConfig.h"
#include "Application/Scripts/MissionSystem/IMissionState.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Text.h"
#include "Utils/Values/TimerText.h"

namespace Corvalenta::Application
{
COMPONENT(MissionRepresentationUIBehaviour, Component, _title, _missionDescription, _missionProgress,
          _missionDifficulty, Optional(_finishedLook))

void MissionRepresentationUIBehaviour::Setup(const IMissionConfig& config, std::string gameIdText)
{
    _title->Set(std::move(gameIdText));
    _missionDescription->Set(config.DisplayText());
    // The enum's name serves as the text, except for the one value that players should read as two
    // words.
    _missionDifficulty->Set(
        config.Difficulty() == MissionDifficulty::VeryHard ? "Very hard" : std::string{EnumName(config.Difficulty())});

    // An integer goal of 20 starts as "0/20", while a time goal shows just its time, without "0/".
    const MissionGoal& goal = config.Goal();
    switch (goal.Type())
    {
    case MissionGoalType::Integer:
        _missionProgress->Set(fmt::format("0/{}", goal.IntValue()));
        break;
    case MissionGoalType::Float:
        _missionProgress->Set(fmt::format("0/{}", goal.FloatValue()));
        break;
    case MissionGoalType::Time:
        _missionProgress->Set(Utils::ToShortenedTimerString(goal.TimeValue()));
        break;
    }
}

void MissionRepresentationUIBehaviour::UpdateProgress(const IMissionState& current)
{
    _missionProgress->Set(current.GetProgressText());
    // The node is optional, so a card without it shows completion in the progress text alone.
    if (_finishedLook)
    {
        _finishedLook->SetActive(current.IsComplete());
    }
}
}
