/*
 * Takes one kind of token through its life on a real save state, in steps that build on each
 * other: none to use, refused at a limit of 0, added up to the limit of 1, and used once.
 */
#include "Application/Scripts/AdsToken/AdsTokenController.h"
#include "Application/Scripts/SaveState/SaveStateController.h"
#include "Engine/Engine.h"

#include <gtest/gtest.h>

namespace Corvalenta::Application
{
TEST(AdTokens, AreFilledUpToTheirLimitAndUsedOnce)
{
    Engine engine;
    // Declared first because it must outlive the token controller.
    const auto saveState = MakeOwned<SaveStateController>(engine.GetFiles(), engine.GetPlatform());
    const auto tokens = MakeOwned<AdsTokenController>(*saveState);
    constexpr int limit = 1;
    EXPECT_FALSE(tokens->TryUseToken("speed"));
    EXPECT_FALSE(tokens->TryAddToken("speed", 0)) << "a limit of 0 allows no token";
    EXPECT_TRUE(tokens->TryAddToken("speed", limit));
    EXPECT_FALSE(tokens->TryAddToken("speed", limit));
    EXPECT_EQ(tokens->GetTokenCountWithEnoughProgressFor("speed"), 1);
    EXPECT_EQ(tokens->GetTokenCountFor("Speed"), 0) << "another id";
    EXPECT_TRUE(tokens->TryUseToken("speed"));
    EXPECT_FALSE(tokens->TryUseToken("speed"));
}
}
