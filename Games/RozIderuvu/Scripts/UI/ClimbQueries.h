#pragma once

namespace Corvalenta::RozIderuvu
{
// What the engine tells the game's screen.
class RozIderuvuCharacter;

struct ShowGameOverUI
{
    bool WonGame;
    int Placement; // 0 at a loss
};

struct ShowReviveUI
{
};

struct ReviveButtonResult
{
    bool Success;
};

struct AddNameUI
{
    RozIderuvuCharacter& Character;
};

struct SetPlacementText
{
    int Placement;
};

struct AddBoostTime
{
};
}
