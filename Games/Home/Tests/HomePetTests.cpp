/*
 * Checks how a pet behaves around its owner, its food, its bed and a seat, above all when one of
 * these is moved or vanishes midway. Each test starts a visit with a saved pet, waits for the
 * garden, and then moves things by fingers or directly through their holders. Whether a pet lies
 * on a bed is read from the spot's MyPet, and whether it leaps or sits from its height.
 */
#include "Engine/Core/Ref.h"
#include "Engine/Input/InputEvent.h"
#include "Engine/Math/Vector.h"
#include "Engine/Scene/Node.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Tasks/Cancellation.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Tasks/Task.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Testing/Spot.h"
#include "Games/Home/Scripts/Grid/GridEngine.h"
#include "Games/Home/Scripts/Grid/GridItemHolder.h"
#include "Games/Home/Scripts/Grid/GridTypes.h"
#include "Games/Home/Scripts/Pets/PetBehaviour.h"
#include "Games/Home/Scripts/Pets/PetThings.h"
#include "Games/Home/Tests/Visit.h"
#include "Shared/Scripts/PlayerCharacter/PlayerCharacterEngine.h"

#include <fmt/format.h>
#include <gtest/gtest.h>
#include <string>

namespace Corvalenta::Home
{
namespace
{
// A player who has seen the tutorials, and whom this pet accompanies.
std::string OwnerOf(const std::string& pet)
{
    // The doubled braces come out as single ones. The result is a row of fields without braces
    // around it, so a test can append more, as the one with the bed in the bar does.
    return fmt::format(R"({}, "PetsSaveState": {{"UnlockedPets": ["{}"], "CurrentPrimaryPet": "{}"}})", TutorialsSeen,
                       pet, pet);
}

TEST(HomePet, ALeapThatIsBrokenOffLeavesNoFoodBehind)
{
    Visit visit{OwnerOf("fox"), Plot("", Item("food_dispenser", 1, 11))};
    visit.AwaitGarden();
    PetBehaviour& pet = *FindInScenes<PetBehaviour>(Search::Active);
    // On the ground the pet stays below this height, so anything above it is a leap.
    const auto isLeaping = [&] { return pet.GetNode().Position().y > 0.3f; };
    // A pet does not look for food, but eats what it happens to touch.
    for (int helping = 0; helping < 12 && !isLeaping(); ++helping)
    {
        visit.TapDispenser();
        visit.AdvanceUntil(isLeaping, 4);
    }
    ASSERT_TRUE(isLeaping());
    // The pet is in the air now. The food must be gone within 12 seconds although the leap does
    // not end as it began.
    pet.LeavePlayerPoint();
    EXPECT_TRUE(visit.AdvanceUntil([] { return !FindInScenes<PetFood>(Search::Active); }, 12));
}

TEST(HomePet, RestsBesideItsOwnerAndNotInHim)
{
    Visit visit{OwnerOf("dog"), Plot(R"("C1", "E1", "W1")")};
    visit.AwaitGarden();
    const Node& pet = FindInScenes<PetBehaviour>(Search::Active)->GetNode();
    const auto& owner = *FindInScenes<Shared::PlayerCharacterEngine>(Search::Active);
    int looks = 0;
    int collisions = 0;
    for (int walk = 0; walk < 100; ++walk)
    {
        // Even walks go to the right and odd ones to the left, so that he stays in the same part
        // of the garden through all 100.
        visit.Steer(walk % 2 == 0 ? 1 : -1, 0);
        visit.Advance(1.2);
        visit.Steer(0, 0);
        for (int second = 0; second < 6; ++second, ++looks)
        {
            visit.Advance(1);
            // The comparison adds 1 or 0. With 100 walks of 6 looks each there are 600 looks, so
            // fewer than 20 of them may find the two this close.
            collisions += glm::distance(pet.Position(), owner.GetCharacterPosition()) < 0.7f;
        }
    }
    EXPECT_LT(collisions, looks / 30) << "a pet that walks may brush against him";
}

TEST(HomePet, CanVanishWhileItWalks)
{
    // Four different moments, each in a visit of its own, so that the pet is caught in different
    // parts of its walk.
    for (const double seconds : {2.0, 4.0, 6.0, 8.0})
    {
        Visit visit{OwnerOf("fox"), Plot("")};
        visit.AwaitGarden();
        Ref<PetBehaviour> pet = FindInScenes<PetBehaviour>(Search::Active);
        ASSERT_TRUE(pet);
        // This wait is older than those of the pet, so they are still checked in the frame in which the pet is
        // destroyed.
        Start(*FindInSceneRoots<GridEngine>(Search::Active),
              [pet, seconds](CancellationToken) -> Task<>
              {
                  co_await Delay(seconds);
                  Destroy(pet->GetNode());
              });
        // The half second after the delay gives waits that still refer to the pet a chance to run
        // without it.
        visit.Advance(seconds + 0.5);
        EXPECT_FALSE(pet);
    }
}

TEST(HomePet, LiesOnItsBedOrLeavesItWhenThatIsMoved)
{
    Visit visit{OwnerOf("fox") + R"(, "InventoryItems": [{"ItemId": "pet_bed", "Amount": 1}])", ""};
    visit.AwaitGarden();
    visit.OpenBar();
    const Node& pet = FindInScenes<PetBehaviour>(Search::Active)->GetNode();
    const auto hasPet = []
    {
        const auto* const spot = FindInScenes<PetSpot>(Search::Active);
        return spot && spot->MyPet;
    };

    // The player drags the bed out of the bar, and holds it over the pet until the pet leaps at it.
    visit.Post(FingerDown{1, Spot{"_panel/pet_bed"}.Look().Pixel});
    for (int i = 0; i < 100 && !hasPet(); ++i)
    {
        // The pet may walk on, so the finger aims at it anew each time.
        visit.Post(FingerMove{1, Spot{pet.Position()}.Look().Pixel});
    }
    ASSERT_TRUE(hasPet());

    const Vector2 goal = Spot{Vector3{-3.5f, 0, 17.5f}}.Look().Pixel;
    visit.Post(FingerMove{1, goal});
    // The bed is put down away from the pet, which must give it up at once and not be carried
    // along.
    visit.Post(FingerUp{1, goal});
    EXPECT_FALSE(hasPet());

    const Node& bed = visit.Placed("pet_bed");
    bed.Get<GridItemHolder>()->SnapToPosition(WithY(pet.Position(), 0));
    visit.Await(hasPet, "the pet leaps at the bed", 1);
    // The spot is taken as soon as the leap begins. Only after it has ended can the pet be
    // expected to lie exactly there.
    visit.Advance(2);
    EXPECT_LT(glm::distance(pet.Position(), bed.GetBelow<PetSpot>(Search::Active)->GetNode().Position()), 0.01f);

    // The bed turns without leaving its place, and that alone must make the pet leave.
    bed.Get<GridItemHolder>()->TurnTo(bed.Position(), GridRotation::East);
    EXPECT_FALSE(hasPet());
}

TEST(HomePet, JumpsDownWhenTheSeatBesideItsOwnerIsMovedAway)
{
    Visit visit{OwnerOf("fox"), Plot("", Item("chair", 0, 15) + "," + Item("bench", 1, 15))};
    visit.AwaitGarden();
    const Node& pet = FindInScenes<PetBehaviour>(Search::Active)->GetNode();
    const auto& owner = *FindInScenes<Shared::PlayerCharacterEngine>(Search::Active);
    const auto isOnBench = [&] { return pet.Position().y > 0.55f; };
    visit.WalkTo(InFrontOfChair, 0.15f);
    visit.Await(isOnBench, "the pet leaps at the bench", 15);
    // The wait above ends as soon as the pet is high enough, which may be in mid-leap. If it is
    // still up after two seconds, it sits.
    visit.Advance(2);
    ASSERT_TRUE(isOnBench());

    visit.OpenBar();
    // Only the bench moves. The chair stays, so the owner must keep his seat while the pet comes
    // down.
    visit.Drag(visit.Placed("bench"), Vector3{2, 0, 11}, 0.8);
    visit.Advance(1);
    EXPECT_LT(pet.Position().y, 0.1f);
    EXPECT_TRUE(owner.CurrentInteractionPoint().Get()) << "he still sits on the chair";
}

TEST(HomePet, DoesNotFollowItsBedOutToSea)
{
    Visit visit{OwnerOf("fox"), Plot("", Item("pet_bed", 3, 17))};
    visit.AwaitGarden();
    const Node& pet = FindInScenes<PetBehaviour>(Search::Active)->GetNode();
    GridItemHolder& bed = *visit.Placed("pet_bed").Get<GridItemHolder>();
    bed.PutAt(WithY(pet.Position(), 0));
    visit.Await([] { return FindInScenes<PetSpot>(Search::Active)->MyPet != nullptr; }, "the pet leaps at the bed", 1);
    const Vector3 sea{0, 0, 30};
    // The bed now stands at z = 30, far beyond the land. A pet that went with it would fail the
    // check below, which allows less than 20.
    bed.PutAt(sea);
    visit.Advance(2);
    EXPECT_LT(pet.Position().z, 20) << "where his land ends";
}
}
}
