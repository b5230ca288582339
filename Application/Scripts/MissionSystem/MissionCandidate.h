#pragma once

#include "Application/Scripts/MissionSystem/Mission.h"

#include <vector>

namespace Corvalenta::Application
{
class IMissionConfig;

// A mission of a list that is not, or not yet, the player's.
struct MissionCandidate
{
    MissionConfigId Id;
    const IMissionConfig* Config = nullptr; // never null; lists stay loaded
};

using MissionCandidates = std::vector<MissionCandidate>;
}
