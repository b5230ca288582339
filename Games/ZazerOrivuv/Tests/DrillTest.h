#pragma once

#include "Application/Testing/ShellTest.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/FindNode.h"
#include "Games/ZazerOrivuv/Scripts/Ball/BallBehaviour.h"
#include "Games/ZazerOrivuv/Scripts/SaveState/ZazerOrivuvSaveState.h"
#include "Games/ZazerOrivuv/Scripts/Scene/IZazerOrivuvEngine.h"
#include "Games/ZazerOrivuv/Scripts/Stack/Stack.h"
#include "Games/ZazerOrivuv/Testing/Driller.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

namespace Corvalenta::ZazerOrivuv
{
// Assets that put these rings in place of the first level. "o" is soft and "x" hard, in the slot below the ball and so
// far round that the stack's spin changes nothing for some seconds.
inline std::string FirstLevel(std::string_view rings)
{
    std::vector<int> stack;
    for (const char ring : rings)
    {
        stack.push_back(ring == 'o' ? 0 : 1);
    }
    return fmt::format(
        R"([ {{ "key": "ZazerOrivuv/Level1", "ZazerOrivuvLevelData": {{ "RingSet": "ZazerOrivuv/Rings/Round",
        "Rings": [ {{ "PositiveRingSegments": "oooooooo" }}, {{ "PositiveRingSegments": "xxxxxxox" }} ],
        "Stack": [ {} ] }} }} ])",
        fmt::join(stack, ", "));
}

// The game in the whole shell, at a level that waits for its first touch.
class DrillTest : public Application::ShellTest, public Driller
{
public:
    explicit DrillTest(Application::ShellOptions options = {}, int levelIndex = 0)
        : ShellTest(WithGame(std::move(options), levelIndex)), Driller(static_cast<Player&>(*this))
    {
        AwaitLevel();
    }

    static int Broken() { return Level().LevelProgress().Get(); }
    ZazerOrivuvSaveState SavedRecord() const { return Record<ZazerOrivuvSaveState>("zazerorivuv.json"); }

private:
    static Application::ShellOptions WithGame(Application::ShellOptions options, int levelIndex)
    {
        options.RealGame = "ZazerOrivuv";
        options.Files = {{"zazerorivuv.json", fmt::format(R"({{ "CurrentLevelIndex": {} }})", levelIndex)}};
        return options;
    }
};
}
