/*
 * Runs the commands that use, provide and reward tokens through one table and checks what they
 * return, the count they leave behind and what they log. Every row gets its own state with 5
 * tokens, so the rows depend neither on their order nor on each other. A refused command must
 * return false, keep the 5 tokens and log its reason; an accepted one must log nothing.
 */
#include "Application/Scripts/BoostTokens/BoostTokensCommands.h"
#include "Application/Scripts/BoostTokens/BoostTokensRewardConfig.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Engine/Core/Log.h"
#include "Engine/Engine.h"

#include <climits>
#include <gtest/gtest.h>

namespace Corvalenta::Application
{
TEST(BoostTokensCommands, ChangeTheCountOrSayWhyNot)
{
    using Use = UseBoostTokensSaveStateCommand;
    using Provide = ProvideFreeTutorialBoostTokensSaveStateCommand;
    using Reward = RewardBoostTokensSaveStateCommand;
    const BoostTokensRewardConfig two{2};
    const BoostTokensRewardConfig none{0, "Nothing"};
    // Added to the 5 tokens at hand, this would overflow an int; the rows expect the count to stop
    // at INT_MAX.
    const BoostTokensRewardConfig most{INT_MAX};
    // The player has 5 tokens, and "Slide Race" has given its free ones.
    const struct
    {
        SaveStateCommand Command;
        int CountAfter;
        // Only a part of the logged text; left empty, it means that the command must succeed.
        std::string Refusal{};
    } cases[] = {
        {Use{5}, 0},
        {Use{6}, 5, "Not enough tokens (5) to use 6 tokens."},
        {Use{0}, 5, "Attempt to use negative or 0 amount of (0) tokens."},
        {Use{-1}, 5, "Attempt to use negative or 0 amount of (-1) tokens."},
        {Provide{GameId{"Other"}, 3}, 8},
        {Provide{GameId{"Other"}, INT_MAX}, INT_MAX},
        {Provide{GameId{"Other"}, 0}, 5, "none or a negative amount"},
        {Provide{GameId{"Slide Race"}, 3}, 5, "they have already been provided"},
        {Reward{two, 3}, 7}, // the multiplier has no effect
        {Reward{most, 1}, INT_MAX},
        {Reward{none, 1}, 5, "reward config 'Nothing': Amount (0) must be greater than 0."},
        {Reward{two, -1.259f}, 5, "Multiplier (-1.25) must be greater than 0."}, // cut off, not rounded
    };

    Engine engine{{}};
    for (const auto& c : cases)
    {
        SCOPED_TRACE(&c - cases);
        std::string logged;
        const Subscription listening = engine.Logged.Subscribe([&](const LogEntry& entry) { logged += entry.Text; });
        ApplicationSaveState state;
        state.BoostTokens.Edit().TokenCount = 5;
        // This entry is why "Slide Race" is refused: its id is recorded in lower case and without
        // the space.
        state.BoostTokens.Edit().HasReceivedFreeTutorialTokensPerGame.Edit() = {"sliderace"};

        EXPECT_EQ(c.Command.Execute(&state), c.Refusal.empty());
        EXPECT_EQ(state.BoostTokens->TokenCount, c.CountAfter);
        EXPECT_TRUE(c.Refusal.empty() ? logged.empty() : logged.contains(c.Refusal)) << logged;
    }
}
}
