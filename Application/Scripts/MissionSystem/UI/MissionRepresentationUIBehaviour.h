#pragma once

#include "Engine/Scene/Component.h"

#include <string>

namespace Corvalenta
{
class Text;
}

namespace Corvalenta::Application
{
class IMissionConfig;
class IMissionState;

// The card of one mission.
class MissionRepresentationUIBehaviour final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Shows a mission without any progress.
    void Setup(const IMissionConfig& config, std::string gameIdText);
    void UpdateProgress(const IMissionState& current);

private:
    Ref<Text> _title;
    Ref<Text> _missionDescription;
    Ref<Text> _missionProgress;
    Ref<Text> _missionDifficulty;
    Ref<Node> _finishedLook; // only of a card that shows the current mission
};
}
