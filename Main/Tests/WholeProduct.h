#pragma once

#include "Engine/Random/Random.h"
#include "Engine/Testing/Player.h"
#include "Engine/Testing/TestSession.h"

#include <cstddef>
#include <limits>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace Corvalenta::Main
{
// The names of the shell's games. No engine may be running.
std::vector<std::string> AllGames();

// The files of a player who has given his consent, has all these games open, and has nothing else yet.
PlayersFiles FilesWithOpenGames(const std::vector<std::string>& games);

// Touches the screen at random, like `RandomFingers`, but never restarts the program.
void Fiddle(Player& player, Random& random, double seconds);

// Finds money that comes or goes without a reason. Gems and tokens may change only by what the analytics are told.
// Coins may come out of chests and rewards, and change otherwise only in the games that deal in them.
class WalletWatch
{
public:
    explicit WalletWatch(const TestSession& session) : _session(session) {}

    // Must be called after every frame.
    void Look();
    const std::vector<std::string>& Faults() const { return _faults; }

private:
    struct Wallet
    {
        int Coins = 0;
        int Gems = 0;
        int Tokens = 0;
    };

    void Book(std::string_view report);
    void Compare(std::string_view currency, int booked, int saved);

    const TestSession& _session;
    std::size_t _linesRead = 0;
    std::optional<Wallet> _books; // from the first game on
    double _lastReward = -std::numeric_limits<double>::infinity();
    std::vector<std::string> _faults;
};

// Reads what a player reads, and finds what is not meant for him: ids, names from the code and placeholders.
class ScreenWatch
{
public:
    // Must be called after every frame.
    void Look();
    const std::set<std::string>& Faults() const { return _faults; }

private:
    void Read(const std::string& text, const Node& place);

    std::set<std::string> _read;
    std::set<std::string> _faults;
};
}
