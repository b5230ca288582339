/*
 * Plays short scenes with one or two animals or plants and checks how an entity takes damage and
 * how a plant gives way and sways. A test builds a MeadowTest from JSON, acts on the node called
 * "A" or "P", lets game time pass and then reads bars, animator values and places. The helpers
 * look their node up anew on each call, so they can follow a bar that comes and goes, but it has
 * to exist at that moment.
 */
#include "Engine/Animation/Animator.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Physics/Collider.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/UIElement.h"
#include "Games/VarIvur/Scripts/Entities/HealthBar.h"
#include "Games/VarIvur/Tests/MeadowTest.h"

namespace Corvalenta::VarIvur
{
namespace
{
// Both the fox and the stump are called "A", and have a health of 10. The stump can be hurt, but is no animal.
constexpr const char* Fox = R"({ "name": "A", "base": "VarIvur/Fox", "position": [-12, 0, 10] })";
constexpr const char* Stump = R"({ "name": "A", "Entity": {}, "position": [0, 0, -10] })";

// Null as long as there is no bar. Slider and BarFlag follow the result unchecked, so a hit or
// CreateHealthBar has to come before them.
HealthBar* FindBar()
{
    return FindInScenes<HealthBar>(Search::All);
}

Image& Slider(const char* name)
{
    return *FindBar()->GetNode().FindBelow(name)->Get<Image>();
}

float BarFlag(const char* name)
{
    return FindBar()->GetNode().GetBelow<Animator>(Search::All)->GetValue(name);
}

void Hit(float amount)
{
    EntityOf("A").TakeDamage(amount, *FindNode("Character"));
}

TEST(VarIvurEntities, TheFirstHitOpensABarWhosePaleRestDrainsAndTheLastRemovesIt)
{
    MeadowTest game{Stump};
    game.Advance(3);
    EXPECT_EQ(FindBar(), nullptr);

    Hit(2);
    ASSERT_NE(FindBar(), nullptr);
    EXPECT_FLOAT_EQ(Slider("_slider").GetFill(), 0.8f);
    EXPECT_EQ(Slider("_damageSlider").GetFill(), 1);
    // Of 10 health 2 are gone, so the pale part has to shrink from 1 to 0.8. At half a second it
    // stands at 0.9.
    game.Advance(0.5);
    EXPECT_NEAR(Slider("_damageSlider").GetFill(), 0.9f, 0.01f) << "half of the loss has drained";
    EXPECT_EQ(BarFlag("Open"), 1);
    const Vector3 barOffset{0, 1.55f, 0}; // that of the bar's template
    const Vector2 above = Camera::Main()->WorldToScreen(PlaceOf("A") + barOffset);
    EXPECT_LT(glm::distance(FindBar()->Get<UIElement>()->ScreenRect().Center(), above), 2);

    // Health goes from 8 to -1, as a blow is not cut off at zero. If the next hit counted too, it
    // would be -3.
    Hit(9);
    Hit(2);
    EXPECT_EQ(EntityOf("A").Health(), -1) << "the last hit came too late to count";
    EXPECT_EQ(Slider("_slider").GetFill(), 0);
    EXPECT_EQ(BarFlag("Open"), 0);
    // The bar goes before its owner does: after 1.1 seconds the stump still stands there without
    // one, and after 2.1 it is gone too.
    game.Advance(1.1);
    EXPECT_EQ(FindBar(), nullptr);
    EXPECT_NE(FindNode("A"), nullptr);
    game.Advance(1);
    EXPECT_EQ(FindNode("A"), nullptr);
}

TEST(VarIvurEntities, OnlyTheWildHaveRedBars)
{
    for (const auto& [kind, isRed] : {std::pair{"Fox", true}, {"Sheep", false}, {"Dog", false}})
    {
        SCOPED_TRACE(kind);
        MeadowTest game{fmt::format(R"({{ "name": "A", "base": "VarIvur/{}" }})", kind)};
        Hit(1);
        const Color color = Slider("_slider").GetColor();
        EXPECT_EQ(color.R > color.G, isRed);
    }
}

TEST(VarIvurEntities, TheLoserHopsTwoUnitsBackAndShrinks)
{
    MeadowTest game{Fox};
    const Vector3 start = PlaceOf("A");
    // The way back leads straight away from the player, on the ground. From (0, 0, -14) to (-12,
    // 0, 10) it is (-12, 0, 24), so two units more end near (-12.9, 0, 11.8).
    const Vector3 behind = start + Normalized(WithY(start - PlaceOf("Character"), 0)) * 2.0f;
    Hit(10);
    float highest = 0;
    // The top of the hop lies between two checks, so the height is gathered frame by frame.
    game.OnFrame = [&] { highest = std::max(highest, PlaceOf("A").y); };
    game.Advance(0.9);
    EXPECT_EQ(BarFlag("Open"), 0) << "the start of the bar does not open it again";
    game.Advance(0.7);
    EXPECT_NEAR(highest, 2, 0.05f);
    EXPECT_LT(glm::distance(PlaceOf("A"), behind), 0.01f);
    EXPECT_EQ(FindNode("A")->LocalScale(), Vector3(0));
}

TEST(VarIvurEntities, ABarPreviewsAnAttackAndMarksOnlyAStrongOne)
{
    MeadowTest game{Stump};
    EntityOf("A").CreateHealthBar(/*updateBar=*/true);
    EXPECT_EQ(Slider("_slider").GetFill(), 1);
    constexpr bool isStrong = true;
    // An attack of 3 on 8 of 10 health: the front part shows what would be left, (8 - 3) / 10, and
    // the pale one what there is now, 8 / 10.
    const auto preview = [](bool strong) { FindBar()->PreviewDamage(3, 8, 10, !strong, strong); };
    preview(!isStrong);
    EXPECT_FLOAT_EQ(Slider("_slider").GetFill(), 0.5f);
    EXPECT_FLOAT_EQ(Slider("_damageSlider").GetFill(), 0.8f);
    EXPECT_EQ(BarFlag("Weak") + BarFlag("Strong"), 0);
    preview(isStrong);
    EXPECT_EQ(BarFlag("Strong"), 1);
    FindBar()->Unselect();
    EXPECT_EQ(BarFlag("Strong"), 0);
}

// Right before the player.
constexpr const char* Poppy = R"({ "name": "P", "base": "VarIvur/Poppy", "position": [0, 0, -12] })";

bool IsSolid()
{
    return FindNode("P")->GetBelow<CapsuleCollider>(Search::All)->IsEnabled();
}

Vector3 Sway(const char* plant)
{
    return FindNode(plant)->FindBelow("_body")->LocalPosition();
}

TEST(VarIvurPlants, GiveWayUntilThePlayerHasLeftAndASecondHasPassed)
{
    MeadowTest game{"", Poppy};
    // A plant starts out giving way, and turns solid about a second later even if nobody has come
    // near.
    game.Advance(0.9);
    EXPECT_FALSE(IsSolid());
    game.Advance(0.2);
    EXPECT_TRUE(IsSolid());
    // The card has to be closed first, since the joystick does not work under it.
    game.Tap(ExitButton);
    game.Advance(1);

    game.Steer(0, 1);
    game.Await([] { return !IsSolid(); }, "he has bumped into it", 2);
    game.Advance(0.1);
    EXPECT_GT(Sway("P").z, 0.15f);
    EXPECT_GT(FindNode("P")->FindBelow("_model")->Up().z, 0.2f);
    game.Advance(0.8);
    EXPECT_GT(PlaceOf("Character").z, -10) << "he has left the poppy behind";
    EXPECT_FALSE(IsSolid());
    game.Advance(0.2);
    EXPECT_TRUE(IsSolid());

    game.Stand(2);
    game.WalkTo(PlaceOf("P"), 0.2f);
    // Three seconds are well over the one that makes a plant solid again, so it must be his
    // presence that holds it back.
    game.Stand(3);
    EXPECT_FALSE(IsSolid()) << "he stands in it";
}

TEST(VarIvurPlants, SwayEachInItsOwnWayNearTheirRootsAndTouchNothingElse)
{
    // Both plants stand in one place, where the sheep begins, and reach into the ground.
    MeadowTest game{R"({ "base": "VarIvur/Sheep", "position": [5, 0, 5] })",
                    R"({ "name": "P", "base": "VarIvur/Poppy", "position": [5, -0.2, 5] },
                       { "name": "Q", "base": "VarIvur/Poppy", "position": [5, -0.2, 5] })"};
    int contacts = 0;
    const auto count = [&contacts] { ++contacts; };
    const Node& plant = *FindNode("P");
    const Subscription bumps = plant.GetBelow<CapsuleCollider>(Search::All)->Contacts().Begin.Subscribe(count);
    const Subscription visits = plant.GetBelow<SphereCollider>(Search::All)->Contacts().Enter.Subscribe(count);
    Vector3 widest{0};
    game.OnFrame = [&] { widest = glm::max(widest, glm::abs(Sway("P"))); };
    game.Advance(30);
    EXPECT_EQ(contacts, 0);
    EXPECT_LT(widest.y, 0.0001f);
    // A spring of stiffness 12 under a steady push of 5 rests at 5 / 12, about 0.42, which bounds
    // the sway to either side.
    constexpr float strongestPush = 5; // of the wind, to either side
    constexpr float spring = 12;
    for (const float side : {widest.x, widest.z})
    {
        EXPECT_GT(side, 0.02f);
        EXPECT_LT(side, strongestPush / spring);
    }
    // Place and time are the same for both, so the difference has to come from the plants
    // themselves.
    EXPECT_NE(Sway("P"), Sway("Q"));
}
}
}
