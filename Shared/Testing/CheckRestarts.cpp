/*
 * Checks that a player loses and gains nothing when the program is ended at some moment and
 * started again. A game is first played without a restart, while copies of the files are collected
 * and the sums at each step are noted. Then it is continued from chosen copies until the next
 * step, and the sums are compared. Tutorials and the counting of playing time have simpler checks
 * of their own. Faults are returned as text, which is empty if there are none, but a `PlayerError`
 * during the play without a restart reaches the caller.
 */
#include "Shared/Testing/CheckRestarts.h"

#include "Application/Scripts/BoostPass/BoostPassSaveState.h"
#include "Application/Scripts/BoostTokens/BoostTokensSaveState.h"
#include "Application/Scripts/Chest/ChestSaveState.h"
#include "Application/Scripts/ChestUnlockSlots/ChestUnlocksSaveState.h"
#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/MissionRoad/IMissionRoadController.h"
#include "Application/Scripts/MissionRoad/MissionRoadSaveState.h"
#include "Application/Scripts/MissionSystem/MissionConfig.h"
#include "Application/Scripts/MissionSystem/MissionSystemSaveState.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/ISaveStateController.h"
#include "Application/Scripts/Stats/StatsSaveState.h"
#include "Application/Testing/ApplicationServices.h"
#include "Engine/Content/Assets.h"
#include "Engine/Files/Files.h"
#include "Engine/Json/Records.h"
#include "Engine/Testing/CheckRobustness.h"
#include "Engine/Testing/Player.h"
#include "Shared/Testing/MetaPlay.h"
#include "Shared/Testing/Pastime.h"

#include <algorithm>
#include <fmt/format.h>
#include <map>
#include <utility>

namespace Corvalenta::Shared
{
using namespace Application;

namespace
{
constexpr const char* ShellFile = "save_state.json";
constexpr int RoundsWithoutRestart = 4;
constexpr int MostRoundsAfterRestart = 4;
constexpr double SecondsToSettle = 2; // between a round and the look at its files
// Multiplied by `Effort`: how many copies are continued, and how often a playing time is interrupted.
constexpr std::size_t CopiesForEachEffort = 2;
constexpr std::size_t CopiesOfATutorial = 4;
constexpr std::uint64_t LivesForEachEffort = 3;
constexpr std::uint64_t MostLives = 30;    // whatever the effort
constexpr double SecondsOfATutorial = 600; // the longest that a tutorial may take
constexpr double MostPlayTimeLost = 5.5;   // in seconds; the shell saves the playing time every five seconds

using Sums = std::map<std::string, int>;

struct Payment
{
    std::string Source;
    int Stars = 0;
};

// The player's files as the next start would find them if the program were killed at `Second`.
struct Copy
{
    double Second = 0; // since the program started
    PlayersFiles Files;
};

// The lowest and the highest sums that the player had at one step.
struct Extremes
{
    Sums Least;
    Sums Most;
};

std::string FileOf(const Milestones& game)
{
    return game.File.empty() ? GameId{game.Game}.ToString() + ".json" : game.File;
}

int CountSteps(const Milestones& game, const PlayersFiles& files)
{
    const auto file = files.find(FileOf(game));
    const Json record = file != files.end() ? Json::Parse(file->second, file->first) : Json{Json::Object{}};
    const Json* value = &record;
    for (const std::string& key : game.Steps)
    {
        // In a list the key is an index, and one beyond the end throws. In an object a missing key
        // means that nothing has been recorded yet, which counts as 0 steps. The keys "Levels" and
        // "2" lead to the third entry of `Levels`.
        value = value->IsList() ? &value->AsList().at(std::stoul(key)) : value->Find(key);
        if (!value)
        {
            return 0;
        }
    }
    // A list counts by its length, so five finished entries are 5 steps. Any other value must be
    // the number itself.
    return value->IsList() ? static_cast<int>(value->AsList().size()) : value->AsInt();
}

ApplicationSaveState ReadShell(const PlayersFiles& files)
{
    // The shell's file must be among `files`, otherwise `at` throws.
    return FromJson<ApplicationSaveState>(Json::Parse(files.at(ShellFile), ShellFile), ShellFile);
}

// Sums up what the shell saves for all games.
Sums SumUp(const ApplicationSaveState& shell)
{
    // Chests are counted in all three places, so the sum stays the same when one moves on. Two
    // waiting, one in a slot and four opened make 7, and after the one in the slot has been opened
    // it is 2 + 0 + 5.
    const auto chestsInSlots = std::ranges::count_if(*shell.ChestUnlocks->ChestUnlockSlots,
                                                     [](const auto& slot) { return slot.Data.has_value(); });
    return {{"coins", shell.SoftCurrency},
            {"gems", shell.PremiumCurrency},
            // Each used token becomes a point of the boost pass, so only the sum of both is constant.
            {"tokens", shell.BoostTokens->TokenCount + shell.BoostPass->Points},
            {"chests", static_cast<int>(std::ssize(*shell.RewardChests) + chestsInSlots) +
                           shell.StatsSaveState->ChestsOpenedCount}};
}

// One run of the program, from its start to its end, and the player in it.
class Life : public TestSession, public Player
{
public:
    // The session is the first base class and so exists before `Player` asks for it. Stars that
    // are paid before the game runs are not recorded, because the subscription begins only after
    // the wait.
    Life(const std::string& game, const PlayersFiles& files) : TestSession({}, game, files), Player(GetSession())
    {
        DealWithMetaLayer(*this);
        Await([&] { return IsRunning(game); }, "the game runs", 60);
        _listening = ApplicationServices().Resolve<IMissionRoadController>().StarsGained().Subscribe(
            [this](int amount, const std::string& source) { _payments.push_back({source, amount}); });
    }

    // From now on keeps a copy of the player's files each time the shell's file or `gameFile` changes.
    void KeepCopies(std::vector<Copy>& copies, const std::string& gameFile)
    {
        // `copies` is held by reference and must outlive this life. A missing file reads as empty
        // text, and `last` starts empty, so the first copy is made as soon as one of the two files
        // has content. Each copy holds all saved files, not just these two.
        OnFrame = [this, &copies, gameFile, last = std::pair<std::string, std::string>{}]() mutable
        {
            const Files& files = GetEngine().GetFiles();
            std::pair now{files.Read(ShellFile).value_or(""), files.Read(gameFile).value_or("")};
            if (now != last)
            {
                last = std::move(now);
                copies.push_back({Now(), SavedFiles()});
            }
        };
    }

    void PlayRound(const Milestones& game)
    {
        // The game is begun once in each life, and later calls continue the same play. A restart
        // needs a new `Life`, which begins it again.
        if (!_round)
        {
            _round = game.Begin ? game.Begin(*this) : Pastime::Find(game.Game)->Begin(*this);
        }
        _round();
        if (game.AfterRound)
        {
            game.AfterRound(*this);
        }
        Advance(SecondsToSettle);
    }

    double Now() const { return GetEngine().GetClock().Now(TimeBase::Unscaled); }
    const std::vector<Payment>& Payments() const { return _payments; }

private:
    std::vector<Payment> _payments;
    // Declared after `_payments`, so that it ends before the list that its callback fills is
    // destroyed.
    Subscription _listening;
    Round _round;
};

// The index of the last mission of that type in the game's list. That one takes longest to complete.
int FindMission(const Milestones& game, Player& player)
{
    const auto lists =
        Assets::Current().LoadAll<MissionListConfig>({MissionListConfig::Key, GameId{game.Game}.ToString()});
    player.Await([&] { return !lists.empty() && lists.front(); }, "the game's missions are loaded");
    const std::vector<MissionConfig>& missions = lists.front()->MissionConfigs();
    int last = -1;
    for (int index = 0; index < std::ssize(missions); ++index)
    {
        // With the types A, B, A and a search for A, the result is 2.
        last = missions[index].Type().Value == game.Mission ? index : last;
    }
    if (last < 0)
    {
        throw PlayerError(fmt::format("The game has no mission of the type {}.", game.Mission));
    }
    return last;
}

PlayersFiles FilesToBeginWith(const Milestones& game)
{
    // A first short run lets the program write its own files, which are then edited. They are a
    // copy, so the run that is still going on cannot overwrite the change.
    Life life{game.Game, game.Files};
    life.Advance(1);
    PlayersFiles files = life.SavedFiles();
    if (!game.Mission.empty())
    {
        Json shell = Json::Parse(files.at(ShellFile));
        Json& missions = shell["MissionSystemSaveState"];
        missions["CurrentMissionGameId"] = GameId{game.Game}.ToString();
        missions["CurrentMissionIndex"] = FindMission(game, life);
        missions["HasCompletedAllPresetMissions"] = true;
        files[ShellFile] = shell.ToText();
    }
    return files;
}

class RestartCheck
{
public:
    explicit RestartCheck(const Milestones& game) : _game(game) {}

    std::string Run()
    {
        if (!_game.Begin && !Pastime::Find(_game.Game))
        {
            return fmt::format("{}: there is no PASTIME, so nobody plays it", _game.Game);
        }
        PlayWithoutRestart();
        for (const std::string& source : _game.Stars)
        {
            // A source that never pays would be compared as 0 with 0 after each restart, and the
            // check would pass without having tested it.
            if (std::ranges::find(_payments, source, &Payment::Source) == _payments.end())
            {
                _faults += fmt::format("{}: nobody has paid stars for {}\n", _game.Game, source);
            }
        }
        const std::vector<const Copy*> copies = ChooseCopies();
        if (copies.empty())
        {
            return _faults + fmt::format("{}: without a restart he comes to no next step either", _game.Game);
        }
        for (const Copy* copy : copies)
        {
            const int steps = CountSteps(_game, copy->Files);
            _where = fmt::format("{}, ended at {:.2f} s, when its record counted {}", _game.Game, copy->Second, steps);
            // A failure ends only the play from this copy. The remaining copies are still tried.
            try
            {
                PlayOnFrom(*copy, steps);
            }
            catch (const PlayerError& error)
            {
                Tell(fmt::format("he cannot go on: {}", error.what()));
            }
        }
        return _faults;
    }

private:
    void PlayWithoutRestart()
    {
        Life life{_game.Game, FilesToBeginWith(_game)};
        life.KeepCopies(_copies, FileOf(_game));
        for (int round = 0; round < RoundsWithoutRestart; ++round)
        {
            life.PlayRound(_game);
            // The payments come from `life` here, because `_payments` is filled only after the
            // last round. `ChooseCopies` and `PlayOnFrom` rely on it and must run later.
            Keep(life.SavedFiles(), life.Payments());
        }
        _payments = life.Payments();
    }

    // Chooses the copies from which the game is continued. Copies made just after a payment or a step come first, the
    // latest of them at the top.
    std::vector<const Copy*> ChooseCopies() const
    {
        std::vector<const Copy*> chosen;
        std::vector<const Copy*> others;
        Sums before;
        int stepsBefore = 0;
        for (const Copy& copy : _copies)
        {
            const int steps = CountSteps(_game, copy.Files);
            const Sums sums = Sum(copy.Files, PaymentsIn(copy.Files));
            // Both exchanges run for each copy, even for one that is left out below. A change is
            // therefore always measured against the copy directly before.
            const bool isPaid = std::exchange(before, sums) != sums;
            const bool isStep = std::exchange(stepsBefore, steps) != steps;
            // At the highest step reached without a restart, nothing is known about the next one.
            // If that step is 4, only copies with 3 or fewer are continued.
            if (steps < _withoutRestart.rbegin()->first)
            {
                (isPaid || isStep ? chosen : others).push_back(&copy);
            }
        }
        std::ranges::reverse(chosen);
        chosen.insert(chosen.end(), others.begin(), others.end());
        // Other copies fill the places that are left. With an effort of 3 there are six places, so
        // four chosen copies are followed by the first two others.
        chosen.resize(std::min<std::size_t>(chosen.size(), CopiesForEachEffort * Effort()));
        return chosen;
    }

    void PlayOnFrom(const Copy& copy, int steps)
    {
        Life life{_game.Game, copy.Files};
        int stepsNow = steps;
        // Stops at the first round that raises the count, because a step may take several rounds.
        for (int round = 0; round < MostRoundsAfterRestart && stepsNow <= steps; ++round)
        {
            life.PlayRound(_game);
            stepsNow = CountSteps(_game, life.SavedFiles());
        }
        if (stepsNow <= steps)
        {
            Tell("he comes to no next step");
        }
        // The payments saved in the copy and those of the new life are counted together. If a
        // reward that the copy already contains is paid again, its source has 2 payments instead
        // of 1.
        std::vector<Payment> payments = PaymentsIn(copy.Files);
        payments.insert(payments.end(), life.Payments().begin(), life.Payments().end());
        Compare(stepsNow, Sum(life.SavedFiles(), payments));
        for (const std::string& fault : life.Finish())
        {
            Tell(fault);
        }
    }

    Sums Sum(const PlayersFiles& files, const std::vector<Payment>& payments) const
    {
        const ApplicationSaveState shell = ReadShell(files);
        Sums sums = SumUp(shell);
        // This comes before the game's own goods are merged, so it removes only sums of the shell.
        // `merge` does not replace an existing entry: a good called "coins" counts only if the
        // shell's coins have been removed here.
        for (const std::string& sum : _game.ByChance)
        {
            sums.erase(sum);
        }
        if (_game.Goods)
        {
            sums.merge(_game.Goods(files));
        }
        if (!_game.Mission.empty())
        {
            sums["mission progress"] = shell.MissionSystemSaveState->IntValue;
        }
        for (const std::string& source : _game.Stars)
        {
            sums["payments of stars for " + source] =
                static_cast<int>(std::ranges::count(payments, source, &Payment::Source));
        }
        return sums;
    }

    // Widens the extremes of a step. They may differ, because a step may take several rounds, during which the shell
    // may pay something too.
    void Keep(const PlayersFiles& files, const std::vector<Payment>& payments)
    {
        const Sums sums = Sum(files, payments);
        // The first visit to a step sets both extremes to the same sums, and later ones widen
        // them. Coins of 50 and then 70 give the range from 50 to 70. A sum that is missing at the
        // first visit enters as 0.
        Extremes& extremes = _withoutRestart.try_emplace(CountSteps(_game, files), Extremes{sums, sums}).first->second;
        for (const auto& [what, sum] : sums)
        {
            extremes.Least[what] = std::min(extremes.Least[what], sum);
            extremes.Most[what] = std::max(extremes.Most[what], sum);
        }
    }

    // The payments of the whole play that had happened when `files` were saved.
    std::vector<Payment> PaymentsIn(const PlayersFiles& files) const
    {
        // Payments are taken in their order for as long as the saved total covers them. With
        // payments of 3, 5 and 2 stars and a total of 8, the first two are returned, since the
        // third would leave -2.
        int left = ReadShell(files).MissionRoadSaveState->TotalStarsGained();
        std::vector<Payment> saved;
        for (const Payment& payment : _payments)
        {
            left -= payment.Stars;
            if (left < 0)
            {
                break;
            }
            saved.push_back(payment);
        }
        return saved;
    }

    void Compare(int steps, const Sums& sums)
    {
        const auto expected = _withoutRestart.find(steps);
        if (expected == _withoutRestart.end())
        {
            Tell(fmt::format("he came to {}, where he has never been without a restart", steps));
            return;
        }
        const auto& [least, most] = expected->second;
        for (const auto& [what, sum] : sums)
        {
            // Both limits are allowed. In a range from 50 to 70, a sum of 80 is reported against
            // 70, and one of 40 against 50. `at` throws for a sum that was never noted at this
            // step.
            if (sum < least.at(what) || sum > most.at(what))
            {
                Tell(fmt::format("at {} he has {} {}, but {} without a restart", steps, sum, what,
                                 sum < least.at(what) ? least.at(what) : most.at(what)));
            }
        }
    }

    // `Run` sets `_where` before each copy, so that a fault names the moment at which that play
    // was ended.
    void Tell(const std::string& fault) { _faults += fmt::format("{}: {}\n", _where, fault); }

    // Held by reference, so the milestones must outlive the check.
    const Milestones& _game;
    std::vector<Copy> _copies;
    std::vector<Payment> _payments;
    // The order of the map matters, since its last key is taken as the highest step reached.
    std::map<int, Extremes> _withoutRestart; // key: number of steps
    std::string _where;
    std::string _faults;
};
}

std::string CheckTutorialRestarts(const Lessons& lessons)
{
    const auto follow = [&](Life& life)
    {
        const Round round = lessons.Begin(life);
        const double end = life.Now() + SecondsOfATutorial;
        while (!lessons.AreOver())
        {
            // The time is looked at only between two rounds, and each life has the full time for
            // itself.
            if (life.Now() > end)
            {
                throw PlayerError("the tutorial has not come to its end");
            }
            round();
        }
    };
    std::vector<Copy> copies;
    {
        // This life ends with its block, before the first copy is continued. `copies` stands
        // outside because the life writes to it until then.
        Life life{lessons.Game, lessons.Files};
        life.KeepCopies(copies, GameId{lessons.Game}.ToString() + ".json");
        follow(life);
    }
    std::string faults;
    const std::size_t wanted = std::min<std::size_t>(copies.size(), CopiesOfATutorial * Effort());
    for (std::size_t index = 0; index < wanted; ++index)
    {
        // Spreads the choice evenly over the whole tutorial. Of 10 copies with 4 wanted, those at
        // 0, 2, 5 and 7 are taken. Without copies the loop does not run, so nothing is divided by
        // zero.
        const Copy& copy = copies[index * copies.size() / wanted];
        try
        {
            Life life{lessons.Game, copy.Files};
            follow(life);
        }
        catch (const PlayerError& error)
        {
            faults += fmt::format("{}, ended at {:.2f} s: {}\n", lessons.Game, copy.Second, error.what());
        }
    }
    return faults;
}

std::string CheckPlayTimeRestarts(const std::string& game)
{
    const auto played = [](const ApplicationSaveState& shell)
    { return shell.MissionSystemSaveState->TimeSpanValue.TotalSeconds(); };
    // Reads the state of the running program, not its files, and so needs a living `Life`.
    const auto playedNow = [&]
    { return played(ApplicationServices().Resolve<ISaveStateController>().GetCurrentState()); };

    PlayersFiles files = FilesToBeginWith({.Game = game, .Steps = {}, .Mission = "play-game-for-duration"});
    const Sums begin = SumUp(ReadShell(files));
    std::string faults;
    // An effort of 2 gives 6 lives, and one of 20 is held at 30.
    const std::uint64_t lives = std::min(LivesForEachEffort * Effort(), MostLives);
    for (std::uint64_t index = 0; index < lives; ++index)
    {
        Life life{game, files};
        // At most the time since this start may have been added to the saved value. If 100 s were
        // saved and the program has run for 5 s, a count of 107 means 2 s too many.
        if (const double extra = playedNow() - played(ReadShell(files)) - life.Now(); extra > 0)
        {
            faults += fmt::format("{}, start {}: {:.1f} s were counted that he did not play\n", game, index, extra);
        }
        // The program is ended at a different moment between two saves each time.
        life.Advance(6 + 0.7 * static_cast<double>(index));
        // The next life starts from these files, so the playing time goes on from one life to the
        // next.
        files = life.SavedFiles();
        // If 112 s have been played and the file says 108, the 4 s in between are an accepted
        // loss.
        if (const double lost = playedNow() - played(ReadShell(files)); lost > MostPlayTimeLost)
        {
            faults += fmt::format("{}, end {}: {:.1f} s of play are lost\n", game, index, lost);
        }
        // Compared with the very first files rather than those of the previous life, so a change
        // remains visible in later lives.
        if (SumUp(ReadShell(files)) != begin)
        {
            faults += fmt::format("{}, end {}: he has won or lost something\n", game, index);
        }
    }
    return faults;
}

std::string CheckRestarts(const Milestones& game)
{
    return RestartCheck{game}.Run();
}
}
