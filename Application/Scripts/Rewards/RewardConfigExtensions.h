#pragma once

#include <string>

namespace Corvalenta::Application
{
class IRewardConfig;

// A short label for developers' lists: "25 BT" (boost tokens), "15 PC" (gems), "Chest", "Game (ridge)". "?" for a kind
// without one, "NULL" for null. Only tests use these labels.
std::string ToInspectorString(const IRewardConfig* config);

// Whether the reward is an avatar, or something that one wears.
bool IsLook(const IRewardConfig& config);
}
