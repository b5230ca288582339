#pragma once

namespace Corvalenta::RoziRuriz
{
// The actions of the buttons on the game's screen.
class IRoziRurizerEngine
{
public:
    virtual void StartGame() = 0;
    virtual void BoostAPressed() = 0;
    // Only the first call after each match has an effect.
    virtual void ContinueFromResultScreen() = 0;
    // The player loses the match and gets no stars for the rank. Does nothing if the match has been decided.
    virtual void QuitMatch() = 0;
    // True from when the player leaves a result until the next match starts.
    virtual bool IsGameOver() const = 0;

protected:
    ~IRoziRurizerEngine() = default;
};
}
