#pragma once

#include <string>

namespace Corvalenta::Application
{
class IRewardConfig;

// A short label for developers' lists: "25 BT", "Chest", "Game (ridge)". "?" for a kind without one, "NULL" for null.
std::string ToInspectorString(const IRewardConfig* config);

// Whether it is something that the avatar wears, or an avatar.
bool IsLook(const IRewardConfig& config);
}
