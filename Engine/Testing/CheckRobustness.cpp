/*
 * Plays a game with random fingers in test sessions and turns the faults into one text, which is
 * empty if there are none. One check starts without files and then with those of the play-through;
 * the other damages one of these files and starts the game once for each chosen damage. Both get
 * their files from a first session that is played by script and finished. The choice of damages
 * and the fingers derive from the announced seed, which each reported fault repeats.
 */
#include "Engine/Testing/CheckRobustness.h"

#include "Engine/Testing/Damages.h"
#include "Engine/Testing/PlayThrough.h"
#include "Engine/Testing/Player.h"
#include "Engine/Testing/RandomFingers.h"
#include "Engine/Testing/TestSession.h"

#include <algorithm>
#include <cstdlib>
#include <fmt/format.h>

namespace Corvalenta
{
namespace
{
constexpr double SecondsToLoad = 4;
constexpr double SecondsWithDamage = 6;
// A small record gets all hostile values, a large one at least one for each of its own.
constexpr size_t StartsWithDamage = 40;
constexpr size_t MostFaultsTold = 5;

// A whole number above 0 from the environment. Without one it is 1.
std::uint64_t Setting(const char* name)
{
    const char* text = std::getenv(name);
    return text ? std::max<std::uint64_t>(std::strtoull(text, nullptr, 10), 1) : 1;
}

PlayersFiles FilesAfterPlayThrough(const std::string& start)
{
    TestSession game({}, start);
    Player player(game.GetSession());
    // A start without a script still yields the files that a session leaves when it is finished at
    // once.
    if (const PlayThrough* script = PlayThrough::Find(start))
    {
        script->Play(player);
    }
    game.Finish();
    return game.SavedFiles();
}

// Plays the game with these files and returns the faults that were found.
std::vector<std::string> PlayGame(const std::string& start, const PlayersFiles& files, std::uint64_t seed,
                                  const std::function<void(Player&)>& play)
{
    // Half a day after the play-through, so that what waits for the clock has come.
    TestSession game({.Clock = {.Start = DateTime(2025, 3, 12, 22, 0, 0)}, .Seed = seed}, start, files);
    Player player(game.GetSession());
    std::string failure;
    // A `PlayerError` is caught here so that the session can still be finished and the game's own
    // faults come before the player's failure.
    try
    {
        play(player);
    }
    catch (const PlayerError& error)
    {
        failure = fmt::format("{}\n{}", error.what(), player.Report());
    }
    std::vector<std::string> faults = game.Finish();
    if (!failure.empty())
    {
        faults.push_back(failure);
    }
    return faults;
}

std::string Tell(std::string_view circumstances, std::uint64_t seed, const std::vector<std::string>& faults)
{
    std::string text;
    for (size_t i = 0; i < std::min(faults.size(), MostFaultsTold); ++i)
    {
        text += fmt::format("{} (JOLLIVAST_SEED={}): {}\n", circumstances, seed, faults[i]);
    }
    return text;
}

std::vector<DamagedRecord> ChooseDamages(const Json& record, Random& random)
{
    std::vector<DamagedRecord> chosen;
    std::vector<DamagedRecord> others;
    for (std::vector<DamagedRecord>& ofOneValue : DamageEachValue(record))
    {
        random.Shuffle(ofOneValue);
        chosen.push_back(ofOneValue.front());
        others.insert(others.end(), ofOneValue.begin() + 1, ofOneValue.end());
    }
    random.Shuffle(others);
    // Each value has given one damage, and others fill up the number. With 12 values and effort 1,
    // max(12, 40) = 40 starts take 28 others, while 100 values take none. Effort 2 makes the
    // latter 200 starts with 100 others, if there are so many. Effort is at least 1, so the
    // subtraction below cannot wrap around.
    const size_t wanted = std::max(chosen.size(), StartsWithDamage) * Effort();
    std::copy_n(others.begin(), std::min(others.size(), wanted - chosen.size()), std::back_inserter(chosen));
    return chosen;
}
}

std::uint64_t AnnounceSeed(std::string_view check)
{
    const std::uint64_t seed = Setting("JOLLIVAST_SEED");
    fmt::print(stderr, "{} with JOLLIVAST_SEED={}\n", check, seed);
    return seed;
}

std::uint64_t Effort()
{
    return Setting("JOLLIVAST_EFFORT");
}

std::string CheckRandomFingers(const std::string& start, double seconds)
{
    const std::uint64_t seed = AnnounceSeed("Random fingers");
    // The default of 240 seconds gives 120 for each half, or 360 at effort 3.
    const double half = seconds * static_cast<double>(Effort()) / 2;
    const auto check = [&](std::string_view who, const PlayersFiles& files, std::uint64_t fingerSeed)
    {
        return Tell(
            who, seed,
            PlayGame(start, files, seed, [&](Player& player) { RandomFingers(player, fingerSeed).Play(half); }));
    };
    // Doubling keeps the finger seeds of different runs apart: seed 1 uses 2 and 3, seed 2 uses 4
    // and 5.
    const std::string faults = check("As a new player", {}, 2 * seed);
    return faults + check("After the play-through", FilesAfterPlayThrough(start), 2 * seed + 1);
}

std::string CheckDamagedRecord(const std::string& start, const std::string& file,
                               const std::vector<std::string>& toleratedErrors)
{
    const std::uint64_t seed = AnnounceSeed("Damaged records");
    PlayersFiles files = FilesAfterPlayThrough(start);
    if (!files.contains(file))
    {
        return fmt::format("The play-through of {} leaves no file \"{}\".\n", start, file);
    }
    // One generator chooses the damages first and then seeds the fingers of each start, so a
    // repeat needs the same order of draws.
    Random random(seed);
    const auto play = [&](Player& player)
    {
        player.Advance(SecondsToLoad);
        RandomFingers fingers(player, random.Int(0, 1 << 30));
        fingers.Restarts = false;
        fingers.Play(SecondsWithDamage);
    };
    const auto isTolerated = [&](const std::string& fault)
    {
        const auto isIn = [&](const std::string& text) { return fault.contains(text); };
        return isIn(file) || std::ranges::any_of(toleratedErrors, isIn);
    };
    std::string text;
    for (const auto& [damage, record] : ChooseDamages(Json::Parse(files[file], file), random))
    {
        fmt::print(stderr, "{}\n", damage); // for whoever finds a crash
        // Each record is a full copy with one damage, so this replaces the damage of the previous
        // start instead of adding to it.
        files[file] = record.ToText();
        std::vector<std::string> faults = PlayGame(start, files, seed, play);
        std::erase_if(faults, isTolerated);
        text += Tell("With " + damage, seed, faults);
    }
    return text;
}
}
