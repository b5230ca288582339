/*
 * Sends messages and hints to the screen during a match, and words the result at its end. Each
 * hint stores the time until which it is visible. Report and ExplainLava stay silent until then,
 * while the hints that are shown only once ignore it and appear at once. TellResult needs no
 * MatchNews: it reads the fall, ranking and knockouts from the player, so these must be up to date
 * when it is called.
 */
#include "Games/RoziRuriz/Scripts/Match/MatchNews.h"

#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Time/Clock.h"
#include "Games/RoziRuriz/Scripts/Fighter/RoziRurizCharacter.h"
#include "Games/RoziRuriz/Scripts/UI/MatchQueries.h"

#include <fmt/format.h>
#include <utility>

namespace Corvalenta::RoziRuriz
{
namespace
{
// Long enough to read the hint, although the camera still moves and there are other messages.
constexpr double LavaHintSeconds = 5;
constexpr double BallHintSeconds = 3;

std::string LossTitle(const RoziRurizCharacter& player)
{
    // Comes before the ranking, so that a player who leaves is not praised for a second or third
    // place.
    if (player.LastFall() == Fall::GaveUp)
    {
        return "See you soon!";
    }
    switch (player.Ranking)
    {
    case 2:
        return "Second place!";
    case 3:
        return "Third place!";
    default:
        return "Splash! You're out";
    }
}

std::string WonMatch(const std::string& arena, int knockOuts)
{
    return arena + (knockOuts == 0   ? " is yours!"
                    : knockOuts == 1 ? " is yours, with 1 knockout!"
                                     : fmt::format(" is yours, with {} knockouts!", knockOuts));
}

std::string ReasonOfLoss(const RoziRurizCharacter& player)
{
    switch (player.LastFall())
    {
    case Fall::ThrownByBall:
        return player.HitBy() + " knocked you into the sea";
    case Fall::SankWithFloe:
        return "The red ice sank beneath you";
    case Fall::GaveUp:
        return "You left the match";
    case Fall::WalkedOff:
        break;
    }
    return "You walked off the ice";
}
}

void MatchNews::Report(const std::string& news) const
{
    if (_clock.Now() >= _hintEnd)
    {
        _ui.SendQuery(AddNotifier{.Text = news, .KillMessage = false});
    }
}

void MatchNews::ExplainLaunch()
{
    // The exchange sets the flag and returns its old value, so only the first call gets through.
    if (!std::exchange(_isLaunchExplained, true))
    {
        ShowHint("Let go to launch!", BallHintSeconds);
    }
}

void MatchNews::ExplainLava(bool wasBallTooSmall)
{
    if (_clock.Now() >= _hintEnd)
    {
        ShowHint(wasBallTooSmall ? "Too small! Roll a bigger ball" : "Cross lava on a big snowball!", LavaHintSeconds);
    }
}

void MatchNews::PraiseCarryingBall()
{
    if (!std::exchange(_isCarryingBallPraised, true))
    {
        ShowHint("Big enough to cross the lava!", BallHintSeconds);
    }
}

void MatchNews::PraiseGiantBall()
{
    if (!std::exchange(_isGiantBallPraised, true))
    {
        ShowHint("Giant ball! Now let it go", BallHintSeconds);
    }
}

void MatchNews::ShowHint(const char* text, double seconds)
{
    // A new hint replaces the end even with an earlier one: a lava hint at second 10 ends at 15,
    // but a ball hint at 11 makes it 14.
    _hintEnd = _clock.Now() + seconds;
    _ui.SendQuery(AddHint{text, seconds});
}

ShowGameOverUI TellResult(const RoziRurizCharacter& player, bool isWon, const std::string& arena, bool isFinale)
{
    if (isWon)
    {
        return {.WonGame = true,
                .Title = isFinale ? "Grand champion!" : "Last one standing!",
                .Outcome = WonMatch(arena, player.Kills)};
    }
    return {.WonGame = false, .Title = LossTitle(player), .Outcome = ReasonOfLoss(player)};
}
}
