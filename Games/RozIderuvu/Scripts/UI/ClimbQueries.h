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
