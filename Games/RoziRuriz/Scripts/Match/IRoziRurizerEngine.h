#pragma once

namespace Corvalenta::RoziRuriz
{
// What the buttons of the match screen do.
class IRoziRurizerEngine
{
public:
    virtual void StartGame() = 0;
    virtual void BoostAPressed() = 0;
    // Counts once for each decided match.
    virtual void ContinueFromResultScreen() = 0;
    // Loses the match, without result stars. Does nothing once it is decided.
    virtual void QuitMatch() = 0;
    // From leaving a result screen until the next match starts.
    virtual bool IsGameOver() const = 0;

protected:
    ~IRoziRurizerEngine() = default;
};
}
