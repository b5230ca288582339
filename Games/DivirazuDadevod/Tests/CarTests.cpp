/*
 * Drives the truck through a staged game and checks what reaches its wheels, its body and the
 * monsters it meets. Touches and keys are posted first and the clock is advanced after them, so
 * that the checks read the state that those frames have left. Results come from the controls of
 * one front wheel, from the nodes in the scene and from the running SurvivorEngine. The last test
 * leaves the truck alone and drives a separate car by keyboard.
 */
#include "Engine/Input/Input.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Scene/World.h"
#include "Games/DivirazuDadevod/Scripts/Cars/CarController.h"
#include "Games/DivirazuDadevod/Tests/SiegeTest.h"

#include <algorithm>
#include <cmath>

namespace Corvalenta::DivirazuDadevod
{
namespace
{
// The truck's values.
constexpr float MotorTorque = 7500;
constexpr float BrakeTorque = 30000;
constexpr float SteeringAngle = 30;
constexpr float GreatestTilt = 45;

const WheelControls& FrontWheel()
{
    return FindNode("_frontLeftWheel")->Get<Wheel>()->Controls();
}

bool IsSeated()
{
    // Being seated is a matter of the scene tree: his node hangs below that of the truck.
    return Survivor::Hero().GetNode().IsBelow(Survivor::Truck());
}

int CountSplats()
{
    return static_cast<int>(std::ranges::count(Scene::Active().Roots(), "Splat", &Node::Name));
}

void HoldKey(Player& player, Key key, double seconds)
{
    Input& input = player.GetEngine().Get<Input>();
    input.Post(KeyChange{key, true});
    player.Advance(seconds);
    // The release is only posted, with no frame after it, so the caller can still check what the
    // held key does.
    input.Post(KeyChange{key, false});
}
}

TEST(DivirazuDadevodTruck, OneFingerSteersWhileAnotherHoldsAPedalAndHeGetsOutAtItsRight)
{
    SiegeTest game;
    game.GetIn();
    EXPECT_EQ(game.Count<SurvivorBomb>(), 0) << "it is hidden while he drives";
    const AudioSource& motor = *FindNode("_engineSound")->Get<AudioSource>();
    game.Steer(1, 0);
    for (const auto& [pedal, torque] :
         {std::pair{Survivor::ForwardPedal, MotorTorque}, {Survivor::BackwardPedal, -MotorTorque}})
    {
        game.Press(pedal);
        game.Advance(0.5);
        // Steering keeps its sign in reverse: the stick to the right gives 30 degrees with either
        // pedal, while the torque changes from 7500 to -7500.
        EXPECT_NEAR(FrontWheel().Steering, SteeringAngle, 0.5);
        EXPECT_EQ(FrontWheel().Torque, torque);
        EXPECT_TRUE(motor.IsPlaying());
        game.Lift();
        game.Advance(0.1);
        EXPECT_EQ(FrontWheel().Torque, 0);
        EXPECT_FALSE(motor.IsPlaying());
    }

    game.Steer(0, 0);
    HoldKey(game, Key::W, 0.5);
    EXPECT_EQ(FrontWheel().Torque, MotorTorque);
    HoldKey(game, Key::Space, 1);
    EXPECT_NEAR(game.TruckSpeed(), 0, 0.05);

    // The pedal is still held while he gets out. The motor must let go and the brake take hold all
    // the same, or the empty truck would drive off.
    game.Press(Survivor::ForwardPedal);
    game.GetOut();
    EXPECT_EQ(game.Run().MotorDirection, 0);
    EXPECT_EQ(FrontWheel().Brake, BrakeTorque);
    // Measured in the truck's own space, so the check holds whichever way the truck has turned by
    // now.
    EXPECT_NEAR(game.Truck().ToLocalPoint(game.Place()).x, 2, 0.2);
    EXPECT_EQ(game.Count<SurvivorBomb>(), 1);
}

TEST(DivirazuDadevodTruck, AHeldPedalDrivesAlsoAfterTheOtherWasLetGoAndWhenHeHasJustSatDown)
{
    SiegeTest game;
    // Changes one key and returns the torque a tenth of a second later. Keys stay as earlier calls
    // have left them, so the order of the calls is part of the test.
    const auto torqueAfter = [&](Key key, bool isDown)
    {
        game.GetEngine().Get<Input>().Post(KeyChange{key, isDown});
        game.Advance(0.1);
        return FrontWheel().Torque;
    };
    // W goes down while he is still on foot, and no further key event follows once he sits. The
    // torque must therefore come from the key being held, not from its press.
    torqueAfter(Key::W, true);
    game.GetIn();
    game.Advance(0.1);
    EXPECT_EQ(FrontWheel().Torque, MotorTorque);
    EXPECT_EQ(torqueAfter(Key::S, true), -MotorTorque);
    EXPECT_EQ(torqueAfter(Key::W, false), -MotorTorque);
    EXPECT_EQ(torqueAfter(Key::S, false), 0);

    game.Press(Survivor::ForwardPedal);
    // The key overrides the pedal on the screen while both are held, and the pedal takes over
    // again when the key is let go.
    EXPECT_EQ(torqueAfter(Key::S, true), -MotorTorque);
    EXPECT_EQ(torqueAfter(Key::S, false), MotorTorque);
}

TEST(DivirazuDadevodTruck, ALoneFingerSteersBySlidingFromItsPedal)
{
    SiegeTest game;
    game.GetIn();
    game.Press(Survivor::ForwardPedal);
    game.Slide(-0.15f, 0.2); // by more than half the pedal's width
    game.Advance(0.1);
    EXPECT_NEAR(FrontWheel().Steering, -SteeringAngle, 0.5);
    EXPECT_GT(FrontWheel().Torque, 0);
    game.Lift();
    game.Advance(0.1);
    EXPECT_EQ(FrontWheel().Steering, 0);
}

TEST(DivirazuDadevodTruck, TheHintToWalkByDraggingWaitsUntilHeGetsOut)
{
    constexpr const char* hint = "JoystickUI/_tutorial";
    SiegeTest game;
    EXPECT_TRUE(game.IsShown(hint));
    game.GetIn();
    EXPECT_FALSE(game.IsShown(hint));
    game.GetOut();
    EXPECT_TRUE(game.IsShown(hint));
}

TEST(DivirazuDadevodTruck, ItsButtonIsIgnoredWhileHeBoardsOrIsDeadAndWaitsForTheEndOfAClimb)
{
    SiegeTest game;
    game.Reaction = 0; // so that the second tap comes while he boards
    // The first round must end with him seated, the second with him on foot. If the second tap
    // counted, each round would end where it began.
    for (const bool isIn : {true, false})
    {
        game.Tap(Survivor::CarButton);
        game.Tap(Survivor::CarButton);
        game.Advance(1.5);
        EXPECT_EQ(IsSeated(), isIn);
        EXPECT_EQ(game.IsShown(SiegeTest::Pedals), isIn);
    }

    // A tap during a climb must not seat him at once, but be kept until the climb is over. In the
    // second round the attempt ends first, and the kept tap must end with it.
    for (const bool dies : {false, true})
    {
        game.WalkAtContainer();
        ASSERT_TRUE(game.AdvanceUntil([] { return Survivor::Hero().IsClimbing(); }));
        game.Tap(Survivor::CarButton);
        EXPECT_FALSE(IsSeated());
        game.Steer(0, 0);
        if (dies)
        {
            game.BeginAnew();
        }
        game.Advance(3);
        EXPECT_EQ(IsSeated(), !dies);
        if (!dies)
        {
            game.GetOut();
        }
    }

    game.KillHero();
    game.Tap(Survivor::CarButton);
    game.Advance(1.5);
    EXPECT_FALSE(IsSeated() || game.IsShown(SiegeTest::Pedals));
}

TEST(DivirazuDadevodTruck, AGentleTouchHurtsNobodyAndAFastOneRunsOverWithoutCrystals)
{
    SiegeTest game;
    game.ToggleShooting();
    game.GetIn();
    const Vector3 place = WithY(game.Truck().Position(), 0);
    // It has five seconds to walk up to the standing truck from 4 units behind and touch it, which
    // must not kill it.
    const SurvivorEnemy& leaning = PlaceMonster("Brute", place + Vector3{0, 0, -4});
    game.Run().CreatePickup(place + Vector3{0, 0, 5}).ReadyForPickup();
    game.Advance(5);
    EXPECT_FALSE(leaning.IsDead());

    SurvivorEnemy& ahead = PlaceMonster("Brute", place + Vector3{0, 0, 12});
    game.Drive(Survivor::ForwardPedal, [&] { return ahead.IsDead(); }, 4);
    EXPECT_FALSE(leaning.IsDead());
    EXPECT_FALSE(ahead.GetRunOver({})) << "it is dead already";
    game.Advance(7);
    EXPECT_EQ(CountSplats(), 1);
    EXPECT_EQ(game.Count<SurvivorEnemy>(), 2) << "the body stays";
    EXPECT_EQ(game.Count<DivirazuDadevodPickup>(), 1)
        << "the one that lay in the way, which he doesn't collect from the truck";
    EXPECT_EQ(game.Hero().Health(), 100);
}

TEST(DivirazuDadevodTruck, WhileItStandsItRunsOverNobodyWhoClimbsIt)
{
    SiegeTest game;
    game.ToggleShooting();
    game.GetEngine().GetClock().SetFrameTime(1.0 / 30);
    const Vector3 truck = game.Truck().Position();
    PlaceHero(WithY(truck, 1.4f)); // on its roof
    for (int i = 0; i < 12; ++i)
    {
        PlaceMonster("Runner", WithY(truck, 0) + DirectionOfYaw(static_cast<float>(i) * 30) * 4.5f);
    }
    // His loss of health proves that the runners have reached him on the roof. Without that,
    // twelve living monsters would say nothing about climbing.
    EXPECT_TRUE(game.AdvanceUntil([] { return Survivor::Hero().Health() < 50; }, 10));
    EXPECT_EQ(game.Run().Enemies().size(), 12u);
}

TEST(DivirazuDadevodTruck, ItPloughsThroughAHordeThatHasClosedRoundIt)
{
    SiegeTest game;
    game.ToggleShooting();
    constexpr Vector3 start{2, 0, -6};
    constexpr float goldenAngle = 137.5f; // spreads the horde evenly
    PlaceTruck(start);
    game.GetIn();
    for (int count = 0; count < 500; ++count)
    {
        const auto i = static_cast<float>(count);
        // The square root keeps the horde equally dense everywhere: the first monster stands
        // sqrt(9) = 3 units away, the last sqrt(9 + 499 / 3), or about 13.2.
        PlaceMonster(count % 3 == 0 ? "Brute" : "Runner",
                     start + DirectionOfYaw(i * goldenAngle) * std::sqrt(9 + i / 3));
    }
    game.Advance(2);
    game.Press(Survivor::ForwardPedal);
    game.Advance(5);
    EXPECT_GT(game.Truck().Position().z, start.z + 8);
}

TEST(DivirazuDadevodTruck, InTheAirItRightsItselfOnlyBeyondItsGreatestTilt)
{
    SiegeTest game;
    game.GetIn();
    Body& truck = *game.Truck().Get<Body>();
    for (const Vector3& tilt : {Vector3{40, 0, 0}, {50, 0, 0}, {0, 0, -50}})
    {
        truck.Teleport({{0, 30, 0}, FromEuler(tilt)});
        // Spin left over from the round before would be mistaken for righting.
        truck.SetAngularVelocity(Vector3(0));
        game.Advance(0.1);
        // The share of the spin that works against the tilt, positive while the truck turns
        // upright. One formula thus serves for tilts about either axis and in either direction.
        const float rightingSpeed = glm::dot(truck.AngularVelocity(), -Normalized(tilt));
        EXPECT_EQ(rightingSpeed > 1, glm::length(tilt) > GreatestTilt) << rightingSpeed;
    }
}

TEST(DivirazuDadevodTruck, WhoGetsOutAtTheFenceStaysInTheYard)
{
    SiegeTest game;
    constexpr float fence = 22;
    // The truck's middle is at 20.9, so 2 units to its right would be 22.9, beyond the fence at
    // 22.
    PlaceTruck({fence - 1.1f, 0, 0}); // he gets out 2 units to its right
    game.GetIn();
    game.GetOut();
    game.Advance(2);
    EXPECT_LT(game.Place().x, fence);
    EXPECT_GT(game.Place().y, -0.1f);
}

// Within a minute, more monsters than usually come in twenty.
TEST(DivirazuDadevodEndurance, ALongDriveLeavesOnlyTheNewestBodiesSplatsAndCrystals)
{
    SiegeTest game;
    game.GetIn();
    const int nodesBefore = World::Current().NodeCount();
    game.Press(Survivor::ForwardPedal);
    for (int pair = 0; pair < 750; ++pair)
    {
        // Back at z = -10 in each round, the truck has its next runner 2.5 units ahead of its
        // middle.
        game.Truck().Get<Body>()->Teleport({{0, 0.35f, -10}, FromEuler(0, 0, 0)});
        PlaceMonster("Runner", {0, 0, -7.5f}); // in front of the truck
        game.KillMonsterAt(DirectionOfYaw(static_cast<float>(pair) * 7) * 5.0f);
        game.Advance(0.06);
    }
    game.Advance(6);
    const int living = static_cast<int>(game.Run().Enemies().size());
    // Count finds the dead as well as the living, so taking away the living leaves the bodies.
    const int bodies = game.Count<SurvivorEnemy>() - living;
    EXPECT_EQ(bodies, 60);
    EXPECT_EQ(CountSplats(), 60);
    EXPECT_EQ(game.Count<DivirazuDadevodPickup>(), 200);
    EXPECT_LT(game.Count<Body>(), 280) << "60 + 200, the truck, the character, his shots and a few living monsters";
    EXPECT_LT(World::Current().NodeCount() - nodesBefore, 1000);
}

TEST(DivirazuDadevodKeyboardCar, SpeedsUpTurnsAndStopsButNeverReverses)
{
    SiegeTest game;
    Node& node = Node::Create("Car");
    const CarController& car = node.Add<CarController>();
    // In each second, the car's speed grows by 10 with W, and falls by 20 with S or 50 with Space. The car turns by 50
    // degrees.
    HoldKey(game, Key::W, 2);
    EXPECT_NEAR(car.CurrentSpeed, 20, 0.5);
    // At 10 more per second, the speed after two seconds is 20. The mean speed of 10 over two
    // seconds makes the way 20 as well.
    EXPECT_NEAR(node.Position().z, 20, 1);
    HoldKey(game, Key::A, 1);
    EXPECT_NEAR(Yaw(node.Forward()), -50, 2);
    HoldKey(game, Key::Space, 0.2);
    // Turning has left the speed at 20, and 0.2 seconds of Space take away 50 * 0.2 = 10.
    EXPECT_NEAR(car.CurrentSpeed, 10, 2);
    HoldKey(game, Key::S, 2);
    // Two seconds of S would take 40 from a speed of 10. It has to stop at 0 instead of going on
    // to -30.
    EXPECT_EQ(car.CurrentSpeed, 0);
}
}
