#pragma once

#include <string>

namespace Corvalenta
{
class Clock;
}

namespace Corvalenta::Application
{
class IUIController;
}

namespace Corvalenta::RoziRuriz
{
class RoziRurizCharacter;
struct ShowGameOverUI;

// Tells the player during one match how to play, and what happens to his rivals.
class MatchNews
{
public:
    MatchNews(Application::IUIController& ui, const Clock& clock, bool isFirstMatch)
        : _ui(ui), _clock(clock), _isLaunchExplained(!isFirstMatch), _isGiantBallPraised(!isFirstMatch)
    {
    }

    // Shows what happened to a rival, but not while a hint is visible.
    void Report(const std::string& news) const;
    // Tells the player how to launch his ball, but only once and in his first match.
    void ExplainLaunch();
    // Tells the player how to cross lava, unless a hint is visible. With `wasBallTooSmall`, he has just tried it on a
    // ball.
    void ExplainLava(bool wasBallTooSmall = false);
    // The player's ball is now big enough to cross lava on it. Tells it once in each match.
    void PraiseCarryingBall();
    // The player's ball is now a giant. Tells it once, in his first match.
    void PraiseGiantBall();

private:
    void ShowHint(const char* text, double seconds);

    Application::IUIController& _ui;
    const Clock& _clock;
    bool _isLaunchExplained;
    bool _isGiantBallPraised;
    bool _isCarryingBallPraised = false;
    double _hintEnd = 0; // game time until which a hint is visible
};

// What the result says to the player about his match in this arena.
ShowGameOverUI TellResult(const RoziRurizCharacter& player, bool isWon, const std::string& arena, bool isFinale);
}
