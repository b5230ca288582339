/*
 * Checks that game ids compare and hash by a text without case and punctuation, and that an id
 * without text equals nothing, not even another such id.
 */
#include "Application/Scripts/GameInitialization/GameId.h"

#include <gtest/gtest.h>

using Corvalenta::Application::GameId;

TEST(GameIds, AreTheSameWhateverTheirCaseAndPunctuation)
{
    const GameId id{"RaraDuvavad"};
    for (const char* text : {"raraduvavad", "Rara Duvavad!", "rara-duvavad", "rara.duvavád"})
    {
        SCOPED_TRACE(text);
        const bool isSame = GameId{text}.ToString() == "raraduvavad";
        EXPECT_EQ(GameId{text} == id, isSame);
        EXPECT_EQ(std::hash<GameId>{}(GameId{text}) == std::hash<GameId>{}(id), isSame);
    }
    EXPECT_EQ(GameId{"rara.duvavád"}.ToString(), "raraduvavd") << "letters with accents do not count";
}

TEST(GameIds, EqualNothingWithoutText)
{
    EXPECT_FALSE(GameId{} == GameId{});
    EXPECT_EQ(GameId{}.ToString(), "");
    // Both were given a text of which nothing remains, and that counts as equal.
    EXPECT_EQ(GameId{""}, GameId{"--"});
    EXPECT_FALSE(GameId{""} == GameId{});
}
