#include "Legacy/Scripts/Player/PlayerController.h"
#include "Legacy/Scripts/Units/NPC.h"
#include "Legacy/Tests/PrototypeTest.h"

#include <gtest/gtest.h>

namespace Corvalenta::Legacy
{
TEST(DebugMenu, IsInEveryPrototypeForDevelopersOnly)
{
    constexpr const char* toggle = "DebugMenu/_toggleButton";
    for (const char* scene : {"Hexa", "SandBox", "Slide", "Scenes/Home Legacy"})
    {
        SCOPED_TRACE(scene);
        PrototypeTest game{scene};
        const int gems = PrototypeTest::Gems();
        game.Tap(toggle);
        game.Tap("DebugMenu/_gemsButton");
        EXPECT_EQ(PrototypeTest::Gems(), gems + 100);
        game.Tap("DebugMenu/_nextCharacterButton");
        game.Tap("DebugMenu/_nextPropButton");
        const std::size_t units = FindAllInScenes<NPC>(Search::Active).size();
        game.Tap("DebugMenu/_petButton");
        game.Advance(2);
        EXPECT_EQ(FindAllInScenes<NPC>(Search::Active).size(), units + (PlayerController::Instance() ? 1 : 0));
    }

    GameTest game{"Hexa"};
    game.Advance(0.5);
    EXPECT_FALSE(game.IsShown(toggle));
}
}
