/*
 * Checks scene components whose effect shows only after some frames: random spawning, timed
 * removal, and a camera that widens its view on narrow screens. The random objects come from a
 * JSON template that is added as an asset and instantiated by a task. The camera test builds its
 * node directly, with a new game for each screen size.
 */
#include "Engine/Content/Loading.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Testing/GameTest.h"
#include "Legacy/Scripts/Cameras/NarrowScreenCameraFovAdjuster.h"

namespace Corvalenta::Legacy
{
namespace
{
// The key is taken by value so that the coroutine owns it while it is suspended.
Task<> Add(std::string key, CancellationToken token)
{
    co_await InstantiateAsync<Node>(key);
}

constexpr const char* Garden = R"([{ "key": "Garden", "template": {
    "EnableRandom": { "_onlyEnableOne": true, "_objectPool": [
        { "Object": "Tree", "enableChange": 0 }, { "Object": "Bush", "enableChange": 1 }, { "Object": "Rock", "enableChange": 0 } ] },
    "children": [ { "name": "Tree" }, { "name": "Bush" }, { "name": "Rock" }, { "name": "Flower" },
        { "name": "Always", "ChanceToSpawn": { "_chance": 1, "_template": "Flower" } },
        { "name": "Never", "ChanceToSpawn": { "_chance": 0, "_template": "Flower" }, "children": [ { "name": "Weed" } ] },
        { "name": "Some", "SelectRandom": { "_alternatives": [ "Flower", null ] }, "children": [ { "name": "Weed" } ] },
        { "name": "Smoke", "DestroyAfterSeconds": { "_seconds": 0.5, "_tweenOutTime": 0.5 } } ] } }])";

TEST(RandomObjects, StayOrGoByTheirChances)
{
    GameTest game{"Empty"};
    game.AddAssets(Garden);
    Add("Garden", {}).Forget();
    game.Advance(0.2);

    const Node& garden = *Scene::Active().Roots().front();
    const auto has = [&garden](const char* path) { return garden.FindBelow(path) != nullptr; };
    EXPECT_FALSE(has("Tree"));
    // Bush alone has an enableChange above 0, so the outcome is the same for every seed.
    EXPECT_TRUE(has("Bush"));
    EXPECT_FALSE(has("Rock"));
    EXPECT_TRUE(has("Always/Flower"));
    EXPECT_FALSE(has("Weed"));
    // About 0.7 seconds have passed after this step: the 0.5 seconds of waiting are over, but the
    // tween of another 0.5 still runs. After the next step, at 1.2, both are over.
    game.Advance(0.5);
    EXPECT_TRUE(has("Smoke"));
    game.Advance(0.5);
    EXPECT_FALSE(has("Smoke"));
}

TEST(NarrowScreen, ShowsMoreFromTopToBottom)
{
    // At a height of 2400 the usual width is 2400 * 1080 / 1920 = 1350, so 1080 lacks 0.2 of it
    // and the divisor is 1 - 0.85 * 0.2 = 0.83. At 4800 the missing share is 0.6, which counts as
    // 0.5 and gives 0.575.
    const struct
    {
        const char* Name;
        Vector2Int Screen;
        float FieldOfView; // 60 / (1 - 0.85 * the missing share of the usual width, of which at most a half counts)
    } cases[] = {
        {"usual", {1080, 1920}, 60},
        {"narrow", {1080, 2400}, 60 / 0.83f},
        {"less than half the usual width", {1080, 4800}, 60 / 0.575f},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        GameTest game{"Empty", {.ScreenSize = c.Screen}};
        Node& node = Node::Create("Camera");
        const auto& camera = node.Add<Camera>();
        node.Add<NarrowScreenCameraFovAdjuster>();
        game.Advance(0.1);
        EXPECT_NEAR(camera.Lens().FieldOfView, c.FieldOfView, 0.01f);
    }
}
}
}
