#pragma once

#include "Engine/Testing/Player.h"
#include "Engine/Testing/ScreenReport.h"
#include "Engine/Testing/TestSession.h"

#include <exception>
#include <gtest/gtest.h>
#include <iostream>

namespace Corvalenta
{
// A player with a game of its own, for one test: `GameTest game{"SlideRace"};`. Errors that the game logs, and what it
// leaves behind at its end, fail the test.
class GameTest : public TestSession, public Player
{
public:
    explicit GameTest(std::string start = {}, EngineOptions options = {}, const PlayersFiles& files = {})
        : TestSession(std::move(options), std::move(start), files), Player(GetSession())
    {
    }

    ~GameTest() override
    {
        if (testing::Test::HasFailure() || std::uncaught_exceptions() > _exceptions)
        {
            const testing::TestInfo* test = testing::UnitTest::GetInstance()->current_test_info();
            std::cout << Report() << SavePicture(std::string(test->test_suite_name()) + "." + test->name());
        }
        for (const std::string& fault : Finish())
        {
            ADD_FAILURE() << fault;
        }
    }

private:
    int _exceptions = std::uncaught_exceptions();
};
}
