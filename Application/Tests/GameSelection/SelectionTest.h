#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/SaveState/SaveStateCommand.h"
#include "Application/Testing/ShellTest.h"

namespace Corvalenta::Application
{
class IGameInfo;

using Lines = std::vector<std::string>;

// In the order in which they open.
extern const Lines AllGames;

struct SelectionOptions
{
    // Each has a preview, and its first two letters as its short code.
    Lines Games{"RaraDuvavad", "GrowthEater", "DedozIvozir", "Home"};
    // Members of the player's file, without the braces.
    std::string SavedState{};
    // What the player began with, and what they are playing.
    std::string FirstGame = "RaraDuvavad";
    std::string CurrentGame = "RaraDuvavad";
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
    // Since the first start.
    void SetMinutes(double minutes);
    const IGameInfo& Info(const std::string& game) const;
    // With the bar, as a game's button does.
    void OpenSelection(CancellationToken ct = {});
    void OpenPage(const std::string& game);
    void Scroll(float units);

private:
    void AwaitGame();
};
}
