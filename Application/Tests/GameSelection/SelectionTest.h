#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/SaveState/SaveStateCommand.h"
#include "Application/Testing/ShellTest.h"

namespace Corvalenta::Application
{
class IGameInfo;

using Lines = std::vector<std::string>;

// The ids of all games, in the order in which they open.
extern const Lines AllGames;

// When games open by themselves, in minutes after the first start.
inline constexpr double GrowthEaterOpens = 2, RovivOvoduzeOpens = 20;

struct SelectionOptions
{
    // The games that exist. Each has a preview, and its first two letters as its short code.
    Lines Games{"RaraDuvavad", "GrowthEater", "DedozIvozir", "Home"};
    // Members of the player's file, without the braces.
    std::string SavedState{};
    // The game that the player began with, and the one that is running.
    std::string FirstGame = "RaraDuvavad";
    std::string CurrentGame = "RaraDuvavad";
    // The remote configuration, as JSON.
    std::string RemoteValues = "{}";
    // Entries of a file in `Assets/`, without the brackets.
    std::string Assets{};
};

// The whole application, in a game that does nothing, for a player whose first session began at `FirstStart`.
class SelectionTest : public ShellTest
{
public:
    static inline const DateTime FirstStart{2025, 3, 12, 10};

    explicit SelectionTest(const SelectionOptions& options = {});

    void StartAgain(const std::string& remoteValues);
    // Sets the time, counted from the first start.
    void SetMinutes(double minutes);
    const IGameInfo& Info(const std::string& game) const;
    // Opens the list of games with the bottom bar, as a game's button does.
    void OpenSelection(CancellationToken ct = {});
    // Taps a game's card in the list. `game` is the id in small letters, after which the card is named.
    void OpenPage(const std::string& game);
    // Drags the open screen upwards, or downwards if `units` is negative.
    void Scroll(float units);

private:
    void AwaitGame();
};
}
