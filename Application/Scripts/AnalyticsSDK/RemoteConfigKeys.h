#pragma once

namespace Corvalenta::Application
{
namespace RemoteConfigKeys
{
inline constexpr const char* GameUnlockOrder = "game_unlock_order";
inline constexpr const char* GameUnlockTriggers = "game_unlock_triggers";
inline constexpr const char* PromotedGames = "promoted_games";
inline constexpr const char* AllowPetUnlock = "allow_pet_unlock";
inline constexpr const char* ForceSecondGame = "force_second_game";
inline constexpr const char* GameHub = "game_hub";
inline constexpr const char* InterstitialsDisabled = "a_interstitials_disabled";
}
}
