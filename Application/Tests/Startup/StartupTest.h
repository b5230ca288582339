#pragma once

#include "Application/Testing/ShellTest.h"

namespace Corvalenta::Application
{
// The whole application, from its first scene on, with two games whose runs the test scripts: "ExampleGame" and "Home".
class StartupTest : public ShellTest
{
public:
    // More than the application needs until its first screen or game.
    static constexpr double SecondsToStart = 20;

    // `script` has one word for each run of a game: the id of the game that is to follow, "fail" for an error while the
    // game runs, or "break" for one while it is set up. Runs after the script's end go on until the test is over.
    // `savedState` is the content of the player's file. If it is null, the player is new.
    explicit StartupTest(std::vector<std::string> script = {}, const char* savedState = nullptr);

    // Waits until that many runs have begun. If the list of games is shown first, as to every newcomer, this chooses
    // "ExampleGame" there.
    void AwaitRuns(std::size_t count);
    // The ids of the games whose runs have begun, in that order.
    static const std::vector<std::string>& Runs();
};
}
