#pragma once

#include "Application/Scripts/MissionSystem/Mission.h"

#include <vector>

namespace Corvalenta::Application
{
class IMissionConfig;

// A mission from one of the lists, without any progress of the player.
struct MissionCandidate
{
    MissionConfigId Id;
    const IMissionConfig* Config = nullptr; // never null; lists stay loaded
};

using MissionCandidates = std::vector<MissionCandidate>;
}
