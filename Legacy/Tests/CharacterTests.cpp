/*
 * Checks the character that players see: its model, its prop, the point it follows and its
 * animations. The fixture loads one `CharacterVisuals` into an otherwise bare scene, and the tests
 * change it through its methods, then look at the names of the nodes in its slots, its position or
 * the state of its animator.
 */
#include "Engine/Animation/Animator.h"
#include "Engine/Content/Loading.h"
#include "Engine/Testing/GameTest.h"
#include "Legacy/Scripts/Characters/CharacterPallette.h"
#include "Legacy/Scripts/Characters/CharacterVisuals.h"

namespace Corvalenta::Legacy
{
namespace
{
// Writes through the reference once loading is done, so `holder` must outlive the task. Here it is
// a member of the fixture.
Task<> AddHolder(Ref<CharacterVisuals>& holder, CancellationToken token)
{
    holder = co_await InstantiateAsync<CharacterVisuals>("Legacy/CharacterHolder");
}

// Indices in `Legacy/CharacterPallette`.
constexpr int TopHat = 2;
constexpr int Bunny = 1;
constexpr int Fox = 3;
// Bounds the loop over all characters below; a new character is tested only after this number
// grows.
constexpr int CharacterCount = 4;

class CharacterTest : public testing::Test
{
protected:
    CharacterTest()
    {
        AddHolder(Holder, {}).Forget();
        // Gives the load time to finish, since the tests use `Holder` without checking it.
        Game.Advance(0.1);
    }

    // The names of what the character has in this slot.
    std::vector<std::string> On(const char* slot) const
    {
        std::vector<std::string> names;
        for (const Node* node : Holder->GetNode().FindBelow(slot)->Children())
        {
            names.push_back(node->Name());
        }
        return names;
    }

    GameTest Game{"Empty"};
    Ref<CharacterVisuals> Holder;
};

TEST_F(CharacterTest, AnotherModelKeepsThePropAndGetsAnItemOfItsOwn)
{
    int changes = 0;
    const auto listening = CharacterVisuals::CharacterUpdated().Subscribe([&changes] { ++changes; });
    Holder->SetProp(TopHat);
    Holder->SetCharacter(Bunny);
    Holder->SetCharacter(Fox);
    EXPECT_EQ(changes, 2) << "one for each model";
    // Two models have been set, so a count of 2 would mean that the old one was left behind.
    EXPECT_EQ(Holder->CharacterSlot().ChildCount(), 1);
    EXPECT_EQ(On("Prop Slot"), std::vector<std::string>{"Top Hat"});
    EXPECT_EQ(On("Slot.R"), std::vector<std::string>{"Lollipop"});

    Holder->SetProp(CharacterVisuals::NoProp);
    // A change of model must not bring back the prop that was taken off.
    Holder->SetNextCharacter();
    EXPECT_TRUE(On("Prop Slot").empty());
}

TEST_F(CharacterTest, PropsComeInTurnWithNoneBetweenTheLastAndTheFirst)
{
    std::vector<std::string> worn;
    for (int i = 0; i < 6; ++i)
    {
        Holder->SetNextProp();
        worn.push_back(On("Prop Slot").empty() ? "" : On("Prop Slot").front());
    }
    // Four props and one turn without any make a round of five, so the sixth step shows the first
    // prop again.
    EXPECT_EQ(worn, (std::vector<std::string>{"Crown", "Party Hat", "Top Hat", "Flower", "", "Crown"}));
}

TEST_F(CharacterTest, ItGoesWithItsPointAndBackToTheOneBefore)
{
    Node& cart = Node::Create("Cart");
    Node& seat = Node::Create("Seat");
    cart.SetPosition({1, 2, 3});
    seat.SetLocalScale(0.5f);
    Holder->SetTrackingPoint(cart);
    EXPECT_EQ(Holder->GetNode().Position(), Vector3(1, 2, 3));
    Holder->SetTrackingPoint(seat);
    EXPECT_EQ(Holder->GetNode().LocalScale(), Vector3(0.5f));
    Holder->SetPreviousTrackingPoint();
    // Only the cart came before the seat. The second call finds no earlier point and must leave
    // the character with the cart.
    Holder->SetPreviousTrackingPoint();
    // Moving the cart now shows that the character follows it again and was not just placed there
    // once.
    cart.SetPosition({4, 0, 0});
    Game.Advance(0.02);
    EXPECT_EQ(Holder->GetNode().Position(), Vector3(4, 0, 0));
}

TEST_F(CharacterTest, EveryAnimationIsThereForEveryCharacter)
{
    using Animation = void (CharacterVisuals::*)();
    const std::pair<Animation, const char*> animations[] = {
        {&CharacterVisuals::AnimMove, "Move"},
        {&CharacterVisuals::AnimStopMove, "Idle"},
        {&CharacterVisuals::AnimSit, "Sit"},
        {&CharacterVisuals::AnimReset, "Idle"},
        {&CharacterVisuals::AnimFly, "Fly"},
        {&CharacterVisuals::AnimSwim, "Swim"},
        {&CharacterVisuals::AnimSlide, "Slide"},
        {&CharacterVisuals::AnimSlideTakeDamage, "Slide Damage"},
        {&CharacterVisuals::FreeFallStart, "Fall"},
        {&CharacterVisuals::AnimJump, "Jump"},
        {&CharacterVisuals::AnimDieAgainstSurface, "Splat"},
        {&CharacterVisuals::AnimAppear, "Player Appear"},
    };
    // The animations run one after another on the same model, so each state must also be reachable
    // from the one before it in the table.
    for (int character = 0; character < CharacterCount; ++character)
    {
        Holder->SetCharacter(character);
        for (const auto& [animation, state] : animations)
        {
            SCOPED_TRACE(state);
            ((*Holder).*animation)();
            Game.Advance(0.05);
            EXPECT_EQ(Holder->GetAnimator().State(), state);
        }
    }
}
}
}
