/*
 * Checks which game is read from a link: the text behind the games path, without the query, even
 * when other text stands before the link.
 */
#include "Application/Scripts/DeferredDeepLink/DeferredDeepLinkHelper.h"

#include "Application/Scripts/GameInitialization/GameId.h"

#include <gtest/gtest.h>

using namespace Corvalenta::Application;

TEST(DeepLinks, NameTheGameBehindTheirGamesPath)
{
    const struct
    {
        const char* Link;
        const char* Game; // null: none
    } cases[] = {
        {"quellmoor://games/raraduvavad?ref=x", "raraduvavad"},
        {"quellmoor://games/town merge", "town merge"},
        {"see quellmoor://games/dedozivozir", "dedozivozir"},
        {"quellmoor://games//quellmoor://games/home", "home"},
        {"quellmoor://games//raraduvavad", nullptr},
        {"quellmoor://game/raraduvavad", nullptr},
        {"QUELLMOOR://games/raraduvavad", nullptr},
        {"quellmoor://games/  \n", nullptr},
        {"", nullptr},
    };

    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Link);
        const auto game = TryParseGameIdFromDeepLink(c.Link);
        // Value() is optional itself, so no game and a game without text both compare as none. A
        // null Game must not reach std::string.
        EXPECT_EQ(game ? game->Value() : std::nullopt, c.Game ? std::optional<std::string>(c.Game) : std::nullopt);
    }
}
