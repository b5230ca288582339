#pragma once

// This file holds the messages that `RozIderuvuEngine` sends to the game's screen.
namespace Corvalenta::RozIderuvu
{
class RozIderuvuCharacter;

struct ShowGameOverUI
{
    bool WonGame;
    int Placement; // 0 if the climb was lost
};

struct ShowReviveUI
{
};

// Sent when the advertisement for a revive has ended, or there was none to show.
struct ReviveButtonResult
{
    bool Success;
};

// Shows the name of a rival above its head.
struct AddNameUI
{
    RozIderuvuCharacter& Character;
};

struct SetPlacementText
{
    int Placement;
};

// Sent when the player has bought a boost.
struct AddBoostTime
{
};
}
