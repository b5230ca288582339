#pragma once

#include "Application/Testing/ShellTest.h"

namespace Corvalenta::Application
{
// The whole application, from its first scene on, with two games whose runs the test scripts: "ExampleGame" and "Home".
class StartupTest : public ShellTest
{
public:
    // `script` says what each run does: the game that it names as the next, "fail", or "break" before it begins. Those
    // after them play on.
    // `savedState` is what the player's file says.
    explicit StartupTest(std::vector<std::string> script = {}, const char* savedState = nullptr);

    // Until that many games have begun. A newcomer chooses "ExampleGame", although "Home" opens first.
    void AwaitRuns(std::size_t count);
    // All that have begun, by their ids.
    static const std::vector<std::string>& Runs();
};
}
