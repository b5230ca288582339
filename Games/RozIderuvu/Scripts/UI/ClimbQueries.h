#pragma once

namespace Corvalenta::RozIderuvu
{
// Messages that `RozIderuvuEngine` sends to the game's screen.
class RozIderuvuCharacter;

struct ShowGameOverUI
{
    bool WonGame;
    int Placement; // 0 if the climb was lost
};

struct ShowReviveUI
{
};

// Sent when the advertisement for a revive has ended.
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
