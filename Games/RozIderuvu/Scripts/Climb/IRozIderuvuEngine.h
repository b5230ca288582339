#pragma once

namespace Corvalenta::RozIderuvu
{
// What the buttons of the game's screen do. Out of its turn each does nothing.
class IRozIderuvuEngine
{
public:
    virtual void StartGame() = 0;
    virtual void ContinueFromGameOverScreen() = 0;
    virtual void BoostAPressed() = 0;
    // Asks for an advertisement, and answers with `ReviveButtonResult`.
    virtual void Revive() = 0;
    // Ignored while a revive is under way.
    virtual void FailLevel() = 0;
    // Levels finished, at any placement.
    virtual int WonMatchesCount() const = 0;

protected:
    ~IRozIderuvuEngine() = default;
};
}
