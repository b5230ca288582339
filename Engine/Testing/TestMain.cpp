// The main function of all test programs. Besides the program's own tests, it runs each of its play-throughs.
#include "Engine/Testing/GameTest.h"
#include "Engine/Testing/PlayThrough.h"

#include <algorithm>
#include <regex>

namespace Corvalenta
{
namespace
{
// Ids of things, 16 bytes in Base64, come from the system and differ from run to run on purpose.
PlayersFiles WithoutIds(PlayersFiles files)
{
    const std::regex id{"[A-Za-z0-9+/]{22}=="};
    for (auto& [name, text] : files)
    {
        text = std::regex_replace(text, id, "<id>");
    }
    return files;
}

// Runs each play-through twice, to check that the same seed and the same input give the same game.
class PlayThroughTest final : public testing::Test
{
public:
    explicit PlayThroughTest(const PlayThrough& script) : _script(script) {}

    void TestBody() override
    {
        const Traces first = Play();
        if (HasFailure())
        {
            return;
        }
        const Traces second = Play();
        const auto [before, now] = std::ranges::mismatch(first.Log, second.Log);
        EXPECT_TRUE(before == first.Log.end() && now == second.Log.end())
            << "The second time the game went another way.\nBefore: " << (before != first.Log.end() ? *before : "")
            << "\nNow: " << (now != second.Log.end() ? *now : "");
        EXPECT_EQ(first.Files, second.Files);
    }

private:
    struct Traces
    {
        std::vector<std::string> Log;
        PlayersFiles Files;
    };

    Traces Play() const
    {
        GameTest game{std::string(_script.Start)};
        _script.Play(game);
        return {game.Log(), WithoutIds(game.SavedFiles())};
    }

    const PlayThrough& _script;
};
}
}

int main(int argc, char** argv)
{
    using namespace Corvalenta;
    testing::InitGoogleTest(&argc, argv);
    for (const PlayThrough& script : PlayThrough::All())
    {
        testing::RegisterTest("PlayThrough", std::string(script.Start).c_str(), nullptr, nullptr, __FILE__, __LINE__,
                              [&script]() -> testing::Test* { return new PlayThroughTest(script); });
    }
    return RUN_ALL_TESTS();
}
