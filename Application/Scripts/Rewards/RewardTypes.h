#pragma once

// How the screen of a received reward names its kind, except that it calls a hat "Accessory".
namespace Corvalenta::Application::RewardTypes
{
inline constexpr const char* Avatar = "Avatar";
inline constexpr const char* Outfit = "Outfit";
inline constexpr const char* Hat = "Hat";
inline constexpr const char* Pet = "Pet";
inline constexpr const char* Item = "Item";
inline constexpr const char* Face = "Face";
inline constexpr const char* BackAttachment = "Bags";
}
