#pragma once

#include "Engine/Testing/Player.h"

#include <string>

namespace Corvalenta::Main
{
// What a player does who starts the program for the first time. Nothing here needs the test framework.

// Gives consent, makes the first choice, and plays two levels of Timber Camp, with the free tokens and the star pass.
void PlayFirstMinutes(Player& player);

constexpr const char* ConsentButton = "UserConsentAcceptTermsUI/_acceptAllButton";
}
