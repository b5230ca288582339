/*
 * Checks how pets choose targets, fight, follow, wander and dig, by letting game time run and
 * reading health, distances, log entries, animator states and holes. Animal() switches off
 * wandering, following and digging, so that distances and the times of blows can be foretold,
 * while Follower() makes a dog beside the player whose digging is either certain or ruled out.
 * Several tests measure from an awaited event, such as the first attack or a death, so their steps
 * of time build on each other and cannot be reordered.
 */
#include "Engine/Animation/Animator.h"
#include "Engine/Drawing/Renderer.h"
#include "Engine/Navigation/NavigationAgent.h"
#include "Engine/Physics/Body.h"
#include "Games/VarIvur/Tests/MeadowTest.h"

namespace Corvalenta::VarIvur
{
namespace
{
// Twenty blows of Damage use it up, so a fight of a few seconds hurts a pet without killing it.
constexpr float FullHealth = 40;
constexpr float Damage = 2;

// An animal that neither digs nor follows the player, and stays where it is put. Two of them touch if they are less
// than 3 units apart.
std::string Animal(const char* name, const char* team, float x, float health = FullHealth, float damage = Damage)
{
    // Height and depth are the same for all of them, so two animals are as far apart as their x
    // values.
    return fmt::format(R"({{ "name": "{}", "base": "VarIvur/Cat", "position": [{}, 0, 5], "Entity": {{ "health": {} }},
        "PetBehavior": {{ "MyTeam": "{}", "attackDamage": {}, "followPlayer": false, "wanderRadius": 0, "holeDigChance": 0 }} }})",
                       name, x, health, team, damage);
}

// A dog that stands near the player and looks to the right.
std::string Follower(float digChance)
{
    return fmt::format(R"({{ "name": "A", "base": "VarIvur/Dog", "position": [0, 0, -12.5], "rotation": [0, 90, 0],
        "PetBehavior": {{ "holeDigChance": {} }} }})",
                       digChance);
}

Animator& AnimatorOf(const char* name)
{
    return *FindNode(name)->GetBelow<Animator>(Search::All);
}

float DistanceOf(const char* one, const char* other)
{
    return glm::distance(PlaceOf(one), PlaceOf(other));
}

TEST(VarIvurPets, FightThoseOfOtherTeamsThatTheyTouch)
{
    const struct
    {
        const char* Team;
        const char* OtherTeam;
        float Distance;
        bool Fight;
    } cases[] = {
        {"Player", "Player", 2, false}, {"Player", "Wild", 2.9f, true}, {"Player", "Wild", 3.1f, false},
        {"Neutral", "Player", 2, true}, {"Neutral", "Wild", 2, true},   {"Neutral", "Neutral", 2, false},
    };
    // The distances 2.9 and 3.1 lie just inside and just outside the reach of 3. Each case gets a
    // game of its own, as a fight leaves its marks.
    for (const auto& c : cases)
    {
        SCOPED_TRACE(fmt::format("{} and {}, {} apart", c.Team, c.OtherTeam, c.Distance));
        MeadowTest game{Animal("A", c.Team, 0) + "," + Animal("B", c.OtherTeam, c.Distance)};
        game.Advance(4);
        EXPECT_EQ(EntityOf("A").Health() < FullHealth, c.Fight);
        EXPECT_EQ(EntityOf("B").Health() < FullHealth, c.Fight);
        // Both sides report their target, hence two entries for one fight.
        EXPECT_EQ(game.CountLogged("Has target "), c.Fight ? 2 : 0);
    }
}

TEST(VarIvurPets, WalkUpToATargetAndStrikeInTheRhythmOfTheClip)
{
    // Differs from Damage, so that the losses of the two cannot be mistaken for each other.
    constexpr float damageOfB = 3;
    MeadowTest game{Animal("A", "Player", 0) + "," + Animal("B", "Wild", 2.9f, FullHealth, damageOfB)};
    game.Await([&] { return game.CountLogged("Attacking! ") > 0; }, "they attack");
    EXPECT_GE(game.CountLogged("Has target "), 1);
    EXPECT_LE(DistanceOf("A", "B"), 2) << "from farther away they would walk on";

    // The clip takes 0.8 seconds, and the blow is in its middle.
    game.Advance(0.3);
    EXPECT_EQ(EntityOf("B").Health(), FullHealth);
    game.Advance(0.2);
    EXPECT_EQ(EntityOf("B").Health(), FullHealth - Damage);
    // Now 3.7 seconds have passed since the attack began. Blows fall at 0.4, 1.2, 2.0, 2.8 and 3.6
    // seconds, five in all, which leaves B with 30 and A with 25.
    game.Advance(4 * 0.8);
    EXPECT_EQ(EntityOf("B").Health(), FullHealth - 5 * Damage) << "being hit costs no blow";
    EXPECT_EQ(EntityOf("A").Health(), FullHealth - 5 * damageOfB);
    EXPECT_LT(Angle(FindNode("A")->Forward(), PlaceOf("B") - PlaceOf("A")), 1);
}

TEST(VarIvurPets, KeepTheirTargetUntilItHasVanishedAndTakeNoneThatTheyTouchedMeanwhile)
{
    // B dies of two blows. C deals no damage, so a loss of A's health can only come from B.
    MeadowTest game{Animal("A", "Player", 0) + "," + Animal("B", "Wild", 1.5f, 4) + "," +
                    Animal("C", "Wild", -8, FullHealth, 0)};
    game.Advance(0.2);
    FindPet("C")->Get<NavigationAgent>()->Warp({-1.5f, 0, 5}); // to the other side of A
    game.Await([] { return EntityOf("B").Health() <= 0; }, "B dies");
    game.Advance(0.1);
    const float health = EntityOf("A").Health();
    // B stays for 1.8 seconds after its death and is gone by 2.1. A keeps its target for that
    // long, although C has been touching it.
    game.Advance(1.7);
    EXPECT_EQ(FindPet("A")->AttackTarget.Get(), &EntityOf("B"));
    EXPECT_EQ(AnimatorOf("A").GetValue("Attacking"), 1);
    EXPECT_EQ(AnimatorOf("B").State(), "Die");
    EXPECT_EQ(EntityOf("A").Health(), health) << "the dead strike no more";

    game.Await([] { return !FindPet("B"); }, "B has vanished", 0.3);
    game.Advance(0.05);
    // C is still beside A, but the touch happened while A was busy and is not made up for.
    EXPECT_EQ(AnimatorOf("A").State(), "Idle");
    EXPECT_FALSE(FindPet("A")->AttackTarget);
}

TEST(VarIvurPets, StrikeAtAnyDistanceAndTheOneThatIsHitFlashesAndTurns)
{
    MeadowTest game{Animal("A", "Player", 0) + "," + Animal("B", "Wild", 10)};
    const Renderer& legs = *FindNode("B/Model")->FindBelow("LegsA")->Get<Renderer>();
    const Color ownColor = legs.GetTint();
    // Ten units are far beyond touching, so the target is set by hand. Attack() strikes at once,
    // without the wait for the middle of the clip, and the target is cleared before time goes on,
    // so that no second blow follows.
    FindPet("A")->AttackTarget = EntityOf("B");
    FindPet("A")->Attack();
    FindPet("A")->AttackTarget = nullptr;
    EXPECT_EQ(EntityOf("B").Health(), FullHealth - Damage);
    EXPECT_NEAR(Yaw(FindNode("A")->Forward()), 90, 0.1f);
    EXPECT_NEAR(Yaw(FindNode("B")->Forward()), -90, 0.1f);
    const Color red{1, 0, 0, 1};
    EXPECT_EQ(legs.GetTint(), red);
    game.Advance(0.25);
    EXPECT_NEAR(FindPet("B")->Mesh->GetTint().G, 0.5f, 0.05f) << "half of the flash is over";
    game.Advance(0.3);
    EXPECT_EQ(legs.GetTint().ToString(), ownColor.ToString());
}

TEST(VarIvurPets, AFollowerLooksAtThePlayerAndCatchesUpWhileOthersStayAtHome)
{
    MeadowTest game{Follower(0) + R"(, { "name": "B", "base": "VarIvur/Fox", "position": [-14, 0, 4] })"};
    game.Advance(0.8);
    const Node& head = *FindNode("A")->FindBelow("Head");
    // The head must have turned by more than 50 of the 90 degrees between the dog's own direction
    // and the player.
    EXPECT_GT(Yaw(head.Forward()), 140) << "the player stands at 180 degrees, and the dog itself looks to 90";

    FindNode("Character")->Get<Body>()->Teleport(Vector3(10, 0, -4)); // beyond the pond
    // One unit and a half at most, and a tenth to spare.
    EXPECT_TRUE(game.AdvanceUntil([] { return DistanceOf("A", "Character") < 1.6f; }, 4))
        << "it stops half a unit before a place that is at most one unit from him";
    EXPECT_EQ(FindNode("A")->FindBelow("_lookTarget")->LocalPosition(), Vector3(0));

    float farthest = 0;
    game.OnFrame = [&] { farthest = std::max(farthest, glm::distance(PlaceOf("B"), Vector3(-14, 0, 4))); };
    game.Advance(40);
    // The lower bound shows that the fox moves at all, without which the upper one would prove
    // nothing.
    EXPECT_GT(farthest, 0.5f);
    EXPECT_LT(farthest, 3.1f) << "foxes wander up to 3 units away";
    EXPECT_EQ(HoleCount(), 0);
}

TEST(VarIvurPets, TakeTheirTimeWhenThePlayerIsOutOfReachAndStandStillOffTheSurface)
{
    MeadowTest game{Follower(0) + R"(, { "name": "B", "base": "VarIvur/Cat", "position": [40, 0, 0],
        "PetBehavior": { "holeDigChance": 0 } })"};
    Body& player = *FindNode("Character")->Get<Body>();
    // A kinematic body is not pulled down by gravity, so he stays beyond the rim, where there is
    // no ground to hold him.
    player.SetKinematic(true);
    player.Teleport(Vector3(0, 0, -30));
    game.Advance(5);
    EXPECT_LT(PlaceOf("A").z, -18.5f) << "it has followed him to the rim, which begins at -20";
    EXPECT_EQ(PlaceOf("B"), Vector3(40, 0, 0));

    // Every walk is an order to the agent, and takes a frame, as does the rest before it.
    const auto frames = static_cast<int>(game.GetEngine().GetClock().FrameCount());
    for (const char* name : {"A", "B"})
    {
        // With two frames to a walk, 300 frames allow 150 orders at most. A pet that asked for a
        // new path in each frame would have twice as many.
        EXPECT_LE(FindNode(name)->Get<NavigationAgent>()->OrderNumber(), frames / 2) << name;
    }
}

TEST(VarIvurPets, AStoppingDistanceOf100MeansTheDefault)
{
    MeadowTest game{Follower(0)};
    const NavigationAgent& agent = *FindNode("A")->Get<NavigationAgent>();
    FindPet("A")->MoveToTarget({0, 0, 0}, 100);
    EXPECT_EQ(agent.StoppingDistance(), 2);
    // Just the exact value 100 is replaced, as its neighbour 99 is taken literally.
    FindPet("A")->MoveToTarget({0, 0, 0}, 99);
    EXPECT_EQ(agent.StoppingDistance(), 99);
}

TEST(VarIvurPets, DigInFrontOfThemselvesAndOnlyTheNewest30HolesStay)
{
    MeadowTest game{Follower(1)};

    // The hole opens 0.7 seconds after the dog has begun to dig, and the next one 4.7 seconds later.
    game.Advance(0.6);
    EXPECT_EQ(HoleCount(), 0);
    game.Advance(0.2);
    ASSERT_EQ(HoleCount(), 1);
    // The Ref turns false once its node is destroyed, which shows below that the oldest hole was
    // the one to go.
    const Ref<Node> first = GetPetEngine().GetNode().Child(0);
    EXPECT_LT(glm::distance(first->Position(), PlaceOf("A") + Vector3(0.5f, 0, 0)), 0.001f);
    game.Advance(4.5);
    EXPECT_EQ(HoleCount(), 1);
    game.Advance(0.3);
    EXPECT_EQ(HoleCount(), 2);

    // The dog's next hole is one too many.
    for (std::size_t holes = 2; holes < PetEngine::MostHoles; ++holes)
    {
        GetPetEngine().AddHole({});
    }
    // The dog's third hole is due at 0.7 + 2 * 4.7 = 10.1 seconds. The first check comes at 7.6
    // and the second at 11.6, one on either side of it.
    game.Advance(2);
    EXPECT_TRUE(first);
    game.Advance(4);
    EXPECT_FALSE(first);
    EXPECT_EQ(HoleCount(), 30);
}

TEST(VarIvurPets, OneThatDiesWhileItBeginsToDigLeavesNoHoleInTheAir)
{
    MeadowTest game{Follower(1)};
    // The blow falls before the 0.7 seconds of digging are over, and the wait afterwards outlasts
    // both the digging and the dying.
    EntityOf("A").TakeDamage(EntityOf("A").Health(), *FindNode("Character"));
    game.Advance(3);
    EXPECT_EQ(HoleCount(), 0);
}
}
}
