#pragma once

#include "Engine/Testing/Player.h"

#include <string>

namespace Corvalenta::Shared
{
// How the scripted player deals with the shell's screens around a game. Nothing here needs the test framework.

// Must be called in the first line of a play-through. From then on, whenever the script waits, the player handles the
// shell's screens as a thrifty person would: takes daily rewards, chests and free tokens, declines offers, ratings and
// permissions, waits for advertisements to end, and follows the tutorial of the games button back into the running
// game. Screens of the game itself are left to the script, and so are all other blocking screens of the shell. If one
// of those is not touched for five seconds, the script fails with an error that names it.
void DealWithMetaLayer(Player& player);

// Taps `button`, which must start a rewarded advertisement, and waits until that has ended.
void WatchRewardedAd(Player& player, const Spot& button);

// Opens the star pass, takes all free rewards that can be claimed, and closes it again. This is how a new player gets
// the first tokens.
void ClaimStarPassRewards(Player& player);

// Gives the player an avatar, and puts it on in the wardrobe.
void PutOnNewAvatar(Player& player, const std::string& id);

// Claims a mission's reward if the meta screen's mission panel offers it.
void ClaimFinishedMission(Player& player);

bool IsRunning(const std::string& game);
// True when the list of games is the topmost screen and has stopped moving.
bool IsSelectionReady();

// Leaves for `game`: opens the list of games, unless that is open already, and taps the game's card. Returns when that
// game has started, while the loading screen still covers it.
void LeaveForGame(Player& player, const std::string& game);
}
