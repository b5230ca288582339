#pragma once

// The messages that `SurvivorEngine` sends to the game's screen.
namespace Corvalenta::DivirazuDadevod
{
struct UpdatePlayerHealthUI
{
    float Health = 0;
    float MaxHealth = 0;
};

struct UpdatePlayerXPUI
{
    float XP = 0;
    float MaxXP = 0;
};

// Asks the screen to draw a new offer of upgrades. It replaces one that is still open.
struct ShowUpgradeUI
{
};
}
