#pragma once

#include "Engine/Testing/Player.h"

#include <string>

namespace Corvalenta::Shared
{
// What the scripted player can do with the screens that lie around every game. Nothing here needs the test framework.

// The first line of a play-through. From then on, whenever he waits, he deals with what the shell puts before him as a
// thrifty person would: he takes daily rewards, chests, reward screens and free tokens, declines offers, rating and
// permissions, sits out advertisements, and follows the tutorial of the games button back into the running game.
// He touches no screen of the game itself. Any other blocking screen of the shell is the script's to deal with: one
// that stays untouched for five seconds is an error that names it.
void DealWithMetaLayer(Player& player);

// Taps the button that starts a rewarded advertisement, and watches that to its end.
void WatchRewardedAd(Player& player, const Spot& button);

// Opens the star pass, takes all free rewards that are due, and closes it: a new player's way to his first tokens.
void ClaimStarPassRewards(Player& player);

// Takes a mission's reward if the panel over the game offers it.
void ClaimFinishedMission(Player& player);

bool IsRunning(const std::string& game);
// The list of games is on top, and has come to rest.
bool IsSelectionReady();

// Through the games button, unless the list is open, and the game's card, until that game has begun. Its cover is still
// up then.
void LeaveForGame(Player& player, const std::string& game);
}
