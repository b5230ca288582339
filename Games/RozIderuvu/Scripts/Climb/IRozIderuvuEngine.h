#pragma once

namespace Corvalenta::RozIderuvu
{
// The actions of the buttons on the game's screen. Except for `BoostAPressed`, a call at the wrong time does nothing.
class IRozIderuvuEngine
{
public:
    virtual void StartGame() = 0;
    virtual void ContinueFromGameOverScreen() = 0;
    // Spends a token on a boost (the game has no other than "A"), even if the player's climber is dead. A player
    // without tokens is offered some.
    virtual void BoostAPressed() = 0;
    // Shows an advertisement, then sends `ReviveButtonResult` to the screen.
    virtual void Revive() = 0;
    // Ends the climb as lost, even if the player's climber is alive. Does nothing while the player is being revived.
    virtual void FailLevel() = 0;
    // The number of finished levels, whatever the player's placement.
    virtual int WonMatchesCount() const = 0;

protected:
    ~IRozIderuvuEngine() = default;
};
}
