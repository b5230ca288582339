#pragma once

#include "Engine/Testing/Player.h"
#include "Engine/Testing/ScreenReport.h"
#include "Engine/Testing/TestSession.h"

#include <exception>
#include <gtest/gtest.h>
#include <iostream>

namespace Corvalenta
{
// Runs a game with a scripted player for one test: `GameTest game{"SlideRace"};`. The test fails if the game logs an
// unexpected error or leaves something behind at its end. If the test has failed before that end, a report and a
// picture of the screen are written.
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
    int _exceptions = std::uncaught_exceptions(); // if there are more at the end, one of them has ended the test
};
}
