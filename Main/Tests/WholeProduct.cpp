/*
 * Serves the tests that play the whole product: it lists the games, makes files in which they are
 * open, plays at random and keeps two watches. `WalletWatch` books the gains and spendings that
 * the log reports onto the last known balances and compares the result with the saved state.
 * `ScreenWatch` searches the texts on the screen for names and placeholders that belong in the
 * code. Both watches remember what they have read, so their `Look` is to be called again and again
 * during play.
 */
#include "Main/Tests/WholeProduct.h"

#include "Application/Scripts/BoostTokens/BoostTokensSaveState.h"
#include "Application/Scripts/MissionSystem/MissionSystemSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/UserConsent/IUserConsentController.h"
#include "Application/Testing/ApplicationServices.h"
#include "Application/Testing/ShellTest.h"
#include "Engine/Drawing/WorldText.h"
#include "Engine/Testing/RandomFingers.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UISystem.h"
#include "Main/GameTitles.h"

#include <algorithm>
#include <fmt/format.h>
#include <fmt/ranges.h>
#include <ranges>
#include <regex>
#include <span>
#include <utility>

namespace Corvalenta::Main
{
using namespace Application;

namespace
{
constexpr std::string_view ReportPrefix = "Analytics: ";
// In these, coins may rise or fall without a report.
constexpr const char* GamesWithCoins[] = {"Home", "GameHub", "RiruRazadav"};
// These pay coins for a won level, and take none.
constexpr const char* GamesWithPrizes[] = {"DodorEvovuv", "RiviRuzozu"};
// From a reward's report until the last of its screens has paid.
constexpr double SecondsOfAReward = 30;

double Now()
{
    return Engine::Current().GetClock().Now(TimeBase::Unscaled);
}
}

std::vector<std::string> AllGames()
{
    std::vector<std::string> games;
    for (const auto& [name, title] : FindGameTitles())
    {
        // A game without a title is left out.
        if (!title.empty())
        {
            games.push_back(name);
        }
    }
    return games;
}

PlayersFiles FilesWithOpenGames(const std::vector<std::string>& games)
{
    std::vector<std::string> ids;
    for (const std::string& game : games)
    {
        ids.push_back(GameId{game}.ToString());
    }
    // The list is formatted as a JSON array: the ids home and gamehub give ["home", "gamehub"].
    // The shell itself then writes the files, so they have the form that it reads.
    ShellTest shell{{.SavedState = fmt::format(R"("UnlockedGames": {})", ids)}};
    shell.GetSession().End();
    return shell.SavedFiles();
}

void Fiddle(Player& player, Random& random, double seconds)
{
    // The seed is drawn from `random`, so calls differ from each other, yet the same first seed
    // repeats them all.
    RandomFingers fingers{player, static_cast<std::uint64_t>(random.Int(0, 1 << 30))};
    fingers.Restarts = false;
    fingers.Play(seconds);
}

void WalletWatch::Look()
{
    const std::vector<std::string>& log = _session.Log();
    // The count moves on even if the function returns early below, so old lines are not booked
    // later. With 100 lines read and 103 in the log, the last three are new.
    const std::size_t firstLine = std::exchange(_linesRead, log.size());
    // The books begin with the first game whose start is reported. Nothing is reported without the player's consent.
    const auto isStart = [](const std::string& line) { return line.starts_with("Analytics: start_game "); };
    if (!_books && std::ranges::none_of(std::span(log).subspan(firstLine), isStart))
    {
        return;
    }
    const ApplicationSaveState& state = ApplicationServices().Resolve<ISaveStateController>().GetCurrentState();
    const Wallet saved{state.SoftCurrency, state.PremiumCurrency, state.BoostTokens->TokenCount};
    // At the first reported start there are no books yet, so the balances are just taken over.
    // Without consent they are taken over too, as there are no reports to compare them with.
    if (_books && ApplicationServices().Resolve<IUserConsentController>().HasConsentForAnalytics())
    {
        const auto isPlayed = [&](const char* game) { return state.GetCurrentGame() == GameId{game}; };
        // The games with prizes excuse a rise only; a loss of coins there is still a fault.
        const bool dealsInCoins = std::ranges::any_of(GamesWithCoins, isPlayed) ||
                                  (saved.Coins > _books->Coins && std::ranges::any_of(GamesWithPrizes, isPlayed));
        for (std::string_view line : std::span(log).subspan(firstLine))
        {
            if (line.starts_with(ReportPrefix))
            {
                Book(line.substr(ReportPrefix.size()));
            }
        }
        // A mission's reward is told of only after its screen.
        const bool isReward =
            saved.Coins > _books->Coins &&
            (Now() < _lastReward + SecondsOfAReward || state.MissionSystemSaveState->HasClaimedCurrentMissionReward);
        // Where a change is allowed, the saved amount is compared with itself, but with no less
        // than 0: 120 passes, while -5 is told of against 0. Elsewhere the coins must be as they
        // were at the last look.
        Compare("coins", dealsInCoins || isReward ? std::max(saved.Coins, 0) : _books->Coins, saved.Coins);
        Compare("gems", _books->Gems, saved.Gems);
        Compare("tokens", _books->Tokens, saved.Tokens);
    }
    // Taken over even after a fault, so that one difference is not reported again in each frame.
    _books = saved;
}

// The books must be open. A report is a name, a space and a JSON object: pc_spend {"count": 60}
// takes 60 gems off. Names that are not in the table change no balance.
void WalletWatch::Book(std::string_view report)
{
    const struct
    {
        std::string_view Name;
        int Wallet::* Currency;
        int Sign;
        std::string_view Amount;
    } entries[] = {
        {"pc_gain", &Wallet::Gems, 1, "count"},
        {"pc_spend", &Wallet::Gems, -1, "count"},
        {"boost_tokens_free", &Wallet::Tokens, 1, "currency_cost"},
        {"boost_tokens_get", &Wallet::Tokens, 1, "currency_cost"},
        {"boost_tokens_use", &Wallet::Tokens, -1, "currency_cost"},
    };
    const std::string_view name = report.substr(0, report.find(' '));
    for (const auto& entry : entries)
    {
        if (entry.Name == name)
        {
            Json values = Json::Parse(report.substr(name.size()), name);
            (*_books).*entry.Currency += entry.Sign * values[entry.Amount].AsInt();
        }
    }
    // A chest counts when it is opened, not when it is claimed.
    if (name == "open_chest" || (name.contains("claim") && !name.contains("chest")))
    {
        _lastReward = Now();
    }
}

void WalletWatch::Compare(std::string_view currency, int booked, int saved)
{
    if (booked != saved)
    {
        // The last four lines of the log, the newest first, show what led up to the difference.
        _faults.push_back(fmt::format("At {:.2f} s there are {} {}, but by the books {}. Last told: {}", Now(), saved,
                                      currency, booked,
                                      fmt::join(_session.Log() | std::views::reverse | std::views::take(4), " < ")));
    }
}

void ScreenWatch::Look()
{
    constexpr int FramesBetweenLooks = 30;
    if (Engine::Current().GetClock().FrameCount() % FramesBetweenLooks != 0)
    {
        return;
    }
    for (const Text* text : FindAllInScenes<Text>(Search::Active))
    {
        Read(text->Value(), text->GetNode());
    }
    for (const WorldText* text : FindAllInScenes<WorldText>(Search::Active))
    {
        Read(text->Text(), text->GetNode());
    }
}

void ScreenWatch::Read(const std::string& text, const Node& place)
{
    // A tag becomes a space and not nothing, or the words on both sides would grow together:
    // "coin<b>Gems" would read "coinGems" and look like a name from the code.
    static const std::regex tag{"<[^>]*>"};
    // Finds "playButton", "coin_count" and "{0}". The words at the end must stand alone, so
    // "banana" passes in spite of its "nan".
    static const std::regex giveaway{R"([a-z][A-Z][a-z]|[a-z]_[a-z]|[a-z]/[A-Z]|[{}]|\b(nan|inf|null|TODO|Lorem)\b)"};
    // Other players call themselves what they like.
    const bool isMeantSo = place.Name() == "_playerNameLabel";
    // Each text is judged once, where it is first met. The player's label is tested before the
    // insertion, so that a name seen there does not excuse the same text elsewhere.
    if (!isMeantSo && _read.insert(text).second && std::regex_search(std::regex_replace(text, tag, " "), giveaway))
    {
        _faults.insert(fmt::format("\"{}\" on {}", text, place.Path()));
    }
}
}
