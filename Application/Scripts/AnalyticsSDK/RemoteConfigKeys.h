#pragma once

namespace Corvalenta::Application
{
namespace RemoteConfigKeys
{
// Texts that contain a list. The first two may also name a configuration among the assets.
inline constexpr const char* GameUnlockOrder = "game_unlock_order";       // short codes of games: "wc-sd-h"
inline constexpr const char* GameUnlockTriggers = "game_unlock_triggers"; // minutes until the next game: "5-10-30"
inline constexpr const char* PromotedGames = "promoted_games";            // short codes of games

// Flags.
inline constexpr const char* AllowPetUnlock = "allow_pet_unlock";
// While the player has two games, and has not entered the second, Home's portal leads only there.
inline constexpr const char* ForceSecondGame = "force_second_game";
inline constexpr const char* GameHub = "game_hub"; // chests hold what the assets "GameHub/..." say
inline constexpr const char* InterstitialsDisabled = "a_interstitials_disabled";
}
}
