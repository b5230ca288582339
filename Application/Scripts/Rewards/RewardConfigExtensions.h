#pragma once

#include <string>

namespace Corvalenta::Application
{
class IRewardConfig;

// A short label for developers' lists: "25 BT", "Chest", "Game (ridge)". "?" for a kind without one, "NULL" for null.
std::string ToInspectorString(const IRewardConfig* config);

// Whether the reward is an avatar, or something that one wears.
bool IsLook(const IRewardConfig& config);
}
