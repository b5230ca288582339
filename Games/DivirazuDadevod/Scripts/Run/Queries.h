#pragma once

// What the engine tells the game screen.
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

// Draws an offer, in place of one that is still open.
struct ShowUpgradeUI
{
};
}
