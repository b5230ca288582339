#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Node.h"

#include <string>

namespace Corvalenta::RoziRuriz
{
class RoziRurizCharacter;

// Messages from the match to the game's screen. Only `ShowGameOverUI` takes time.

struct UpdateOpponentCount
{
    int Count;
};

struct SwitchToGameplayUI
{
    bool IsGameplayUI;
};

// Sent when the player has bought a boost.
struct AddABoostTime
{
};

struct ShowGameOverUI
{
    bool WonGame;
    std::string Title;
    std::string Outcome; // one line that tells why
};

struct AddNameTag
{
    RoziRurizCharacter& Character;
};

// Shows a short message on the screen.
struct AddNotifier
{
    std::string Text;
    bool KillMessage; // the player has defeated somebody
};

// Shows a message that helps the player. It is not replaced by the messages of `AddNotifier`.
struct AddHint
{
    std::string Text;
    double Seconds;
};

struct SetupScoreBoard
{
    int PlayerAmount;
};

struct AddCharacterToScoreBoard
{
    const RoziRurizCharacter& Character;
    Template<Node> Icon; // may be empty
};
}
