/*
 * Checks how characters in the scene are dressed and how they follow the player's choices. A
 * character is added to the visuals controller, which yields a handle; the handle builds the
 * model, and closing the wardrobe brings the change to the characters that still have one.
 * Listeners registered on a handle hear the steps in order. The cases cover changes that overlap,
 * handles that end halfway, random looks, outlines and animations. The look "nobody" means that
 * the character has no avatar.
 */
#include "Application/Tests/Avatars/AvatarsTest.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Drawing/Renderer.h"
#include "Engine/Random/Random.h"
#include "Engine/Tasks/Waits.h"

#include <algorithm>

namespace Corvalenta::Application
{
namespace
{
// Writes down which of its methods are called.
class Listener final : public ICharacterVisualsHandle::IVisualChangeListener
{
public:
    void OnStartOfAvatarChange() override { _heard += "start "; }
    // Takes a frame to finish, while the other steps complete at once, so the dressing also has to
    // cope with a listener that suspends.
    Task<> OnAvatarChanged(IAvatarBehaviour& avatar, CancellationToken ct) override
    {
        _heard += "avatar ";
        co_await NextFrame();
    }
    Task<> OnHatChanged(CancellationToken ct) override { return Hear("hat "); }
    Task<> OnOutfitChanged(CancellationToken ct) override { return Hear("outfit "); }
    // The missing blank is deliberate: this step comes last, and a step heard after it would run
    // into the word and fail the comparison.
    void OnAllAccessoriesChanged(IAvatarBehaviour* avatar) override { _heard += "all"; }

    // Empties the record while returning it, so each visit is compared with its own steps alone.
    std::string TakeHeard() { return std::exchange(_heard, {}); }

private:
    Task<> Hear(const char* word)
    {
        _heard += word;
        return {};
    }

    std::string _heard;
};

// `hundredths` is the expected width in hundredths of a unit, as in `OutlineSetup`.
bool IsOutlined(const IAvatarBehaviour& avatar, int hundredths)
{
    // For example, 3 becomes 0.03. The comparison allows a tiny difference because such widths
    // have no exact float value.
    const float width = static_cast<float>(hundredths) / 100;
    return std::ranges::all_of(avatar.GameObject()->GetAllBelow<Renderer>(Search::All),
                               [&](const Renderer* solid) { return std::abs(solid->Outline() - width) < 1e-6f; });
}
}

TEST(CharacterVisuals, ListenersHearOnlyTheStepsOfWhatChanged)
{
    Listener listener;
    AvatarsTest test{{.SavedState = DressedPlayer}};
    PlayerCharacterVisuals& character = test.NewCharacter();
    // AddVisuals does not dress the character yet. This leaves time to register the listener
    // before InstantiateVisuals, so that it hears the first dressing from its start.
    const auto handle = test.Visuals().AddVisuals(character);
    handle->RegisterListener(listener);
    test.Finish(handle->InstantiateVisuals({}));
    // Faces and back attachments are announced like outfits.
    EXPECT_EQ(listener.TakeHeard(), "start avatar hat outfit outfit outfit all");

    const struct
    {
        Ids Taps;
        const char* Heard;
        // Looks build on each other, since all visits share one player: the panda still wears the
        // crown of the second visit and lacks the face removed in the third. The ghost takes a hat
        // but shows no outfit, face or back attachment, and those steps aren't announced for it.
        const char* Look;
    } visits[] = {
        {{}, "", "default cap tutu wink cape"},
        {{"_hatsTabButton", "crown"}, "hat all", "default crown tutu wink cape"},
        {{"_facesTabButton", "_facesTab/_removeButton"}, "outfit all", "default crown tutu - cape"},
        {{"panda"}, "start avatar hat outfit outfit outfit all", "panda crown tutu - cape"},
        {{"ghost"}, "start avatar hat all", "ghost crown - - -"},
    };
    for (const auto& visit : visits)
    {
        SCOPED_TRACE(visit.Look);
        test.OpenWardrobe();
        test.Choose(visit.Taps);
        // The steps are heard by the time the wardrobe has closed. A visit without a choice must
        // leave the characters alone, hence the empty first entry.
        test.Choose({"_closeButton"});
        EXPECT_EQ(listener.TakeHeard(), visit.Heard);
        EXPECT_EQ(LookOf(character.Avatar()), visit.Look);
    }
}

TEST(CharacterVisuals, ANewModelKeepsTheOutlineAndGoesOnWalking)
{
    AvatarsTest test{{.SavedState = DressedPlayer}};
    PlayerCharacterVisuals& character = test.NewDressedCharacter();
    character.AnimMove();
    // Of two outlines that are asked for in the same frame, the later one counts.
    character.Avatar()->ApplyOutlines({.OutlineWidth = 5}, {}).Forget();
    test.Finish(character.Avatar()->ApplyOutlines({.OutlineColor = Color::Black, .OutlineWidth = 3}, {}));

    test.OpenWardrobe();
    test.Choose({"panda", "_closeButton"});
    // The avatar has to be asked for again, because the one that got the outlines has been
    // replaced by the panda.
    IAvatarBehaviour& panda = *character.Avatar();
    EXPECT_TRUE(IsOutlined(panda, 3));
    EXPECT_EQ(panda.SkinnedMeshRenderers().front()->OutlineColor(), Color::Black);
    EXPECT_EQ(panda.GameObject()->Get<Animator>()->State(), "Run");

    // Hiding sets the drawn width to 0 but keeps the stored outline.
    panda.HideOutlines();
    EXPECT_TRUE(IsOutlined(panda, 0));
    EXPECT_TRUE(panda.Outline()) << "the next model gets it back";
}

TEST(CharacterVisuals, AHandleLastsUntilItIsDisposedOfOrItsHolderGoes)
{
    AvatarsTest test{{.SavedState = DressedPlayer}};
    // Nobody keeps the handles. The weak pointers only tell whether they still exist.
    const auto dress = [&](PlayerCharacterVisuals& character)
    { return std::weak_ptr{test.Finish(test.Visuals().AddVisualsAndUpdateAppearance(character, {}))}; };
    PlayerCharacterVisuals& destroyed = test.NewCharacter();
    PlayerCharacterVisuals& disposed = test.NewCharacter();
    PlayerCharacterVisuals& dropped = test.NewCharacter();
    const auto ofDestroyed = dress(destroyed);
    const auto ofDisposed = dress(disposed);
    dress(dropped);

    // Here the node goes without a call to Dispose. The handle must notice this by itself and be
    // gone once the wardrobe has closed.
    Destroy(destroyed.GetNode());
    // The locked pointer lives only in this block. If it lasted longer, it would keep the handle
    // alive and expired() below would be false.
    if (const auto handle = ofDisposed.lock())
    {
        handle->Dispose();
        handle->Dispose(); // does nothing more
    }
    test.OpenWardrobe();
    test.Choose({"panda", "_closeButton"});

    EXPECT_TRUE(ofDestroyed.expired() && ofDisposed.expired());
    EXPECT_EQ(disposed.CharacterContainer().ChildCount(), 0);
    // The result of the third dressing was thrown away, yet the character still follows the
    // player. So the controller keeps the handle alive, until ClearHandles lets go of it and the
    // model disappears.
    EXPECT_EQ(LookOf(dropped.Avatar()), "panda cap tutu wink cape");
    test.Visuals().ClearHandles();
    EXPECT_EQ(LookOf(dropped.Avatar()), "nobody");
}

TEST(CharacterVisuals, ACharacterThatEndsDuringAChangeDoesNotHoldUpTheOthers)
{
    AvatarsTest test{{.SavedState = DressedPlayer}};
    struct Quitter final : ICharacterVisualsHandle::IVisualChangeListener
    {
        Task<> OnAvatarChanged(IAvatarBehaviour& avatar, CancellationToken ct) override
        {
            // Disposes of the handle in the middle of the very change that handle is announcing,
            // and then goes on for another frame. The change must survive both.
            Handle.lock()->Dispose();
            co_await NextFrame();
        }
        // Weak, so that the listener does not itself keep the handle alive.
        std::weak_ptr<ICharacterVisualsHandle> Handle;
    } quitter;
    PlayerCharacterVisuals& first = test.NewCharacter();
    quitter.Handle = test.Finish(test.Visuals().AddVisualsAndUpdateAppearance(first, {}));
    // Registered only after the first dressing. During that one Handle would still be empty, and
    // lock() would give null.
    quitter.Handle.lock()->RegisterListener(quitter);
    const PlayerCharacterVisuals& second = test.NewDressedCharacter();

    test.OpenWardrobe();
    test.Choose({"panda", "_closeButton"});
    EXPECT_EQ(LookOf(first.Avatar()), "nobody");
    EXPECT_EQ(LookOf(second.Avatar()), "panda cap tutu wink cape");
}

TEST(CharacterVisuals, DressingsThatOverlapLeaveOneOfEverything)
{
    AvatarsTest test{{.SavedState = DressedPlayer}};
    PlayerCharacterVisuals& character = test.NewCharacter();
    const auto handle = test.Visuals().AddVisuals(character);
    Task<> earlier = handle->InstantiateVisuals({});
    // The avatar changes while the first dressing is under way. The second one then starts without
    // waiting, so both are at work on the same container.
    test.Avatars().SetAvatarUsed(AvatarId{"panda"});
    handle->InstantiateVisuals({}).Forget();
    test.Finish(std::move(earlier));
    // The second dressing was not awaited and needs this time to end. One child must remain, and
    // it must show the later choice.
    test.Advance(0.3);
    EXPECT_EQ(character.CharacterContainer().ChildCount(), 1);
    EXPECT_EQ(LookOf(character.Avatar()), "panda cap tutu wink cape");
}

TEST(CharacterVisuals, ARandomLookComesFromItsPoolsAndStays)
{
    AvatarsTest test{{.SavedState = DressedPlayer}};
    const auto dress = [&](std::vector<AvatarId> avatars, std::vector<AvatarExtensionId> hats) -> auto&
    {
        PlayerCharacterVisuals& character = test.NewCharacter();
        test.Finish(test.Visuals().AddRandomAvatarVisualsAndUpdateAppearance(avatars, hats, character, {}));
        return character;
    };
    // The avatar is drawn before the hat. Index 1 of chef and ninja is the ninja, and index 0 of
    // halo and beanie is the halo.
    test.GetEngine().GetRandom().QueueInts({1, 0}); // the second avatar and the first hat
    const auto& stranger = dress({AvatarId{"chef"}, AvatarId{"ninja"}}, {{"halo"}, {"beanie"}});
    test.OpenWardrobe();
    test.Choose({"panda", "_closeButton"});
    // The player's panda does not reach this character, which also gets none of the player's
    // outfit, face or cape.
    EXPECT_EQ(LookOf(stranger.Avatar()), "ninja halo - - -");

    test.ExpectError("AvatarIds given to RandomAvatarFromGivenPoolHandle is empty");
    // Without avatars there is nobody to dress. Without hats, as below, the avatar still appears,
    // with a bare head.
    EXPECT_EQ(LookOf(dress({}, {}).Avatar()), "nobody");
    test.ExpectError("HatIds given to RandomAvatarFromGivenPoolHandle is empty");
    EXPECT_EQ(LookOf(dress({AvatarId{"chef"}}, {}).Avatar()), "chef - - - -");
}

TEST(CharacterVisuals, TheCharacterJumpsSitsLiesAndVanishes)
{
    AvatarsTest test;
    PlayerCharacterVisuals& character = test.NewDressedCharacter();
    const Node& model = *character.Avatar()->GameObject();
    using Visuals = PlayerCharacterVisuals;
    // The order matters, since each call starts from the state the one before has left. The jump
    // still shows after 0.4 seconds and is over after 0.8, when the attack is checked.
    for (const auto& [call, state] : {std::pair{&Visuals::AnimJump, "Jump"},
                                      {&Visuals::Attack, "Idle"}, // does nothing, and the jump has ended
                                      {&Visuals::AnimStartSitting, "Sit"},
                                      {&Visuals::AnimStopSitting, "Idle"},
                                      {&Visuals::AnimStartLayingDown, "Lie"},
                                      {&Visuals::AnimStopLayingDown, "Idle"}})
    {
        (character.*call)();
        test.Advance(0.4);
        EXPECT_EQ(model.Get<Animator>()->State(), state);
    }

    // The model rises by one unit while it shrinks.
    const Vector3 gamePosition(0);
    character.AnimGoIntoGame(gamePosition);
    test.Advance(0.4);
    // An exact comparison, so the shrinking has to be finished by now and not merely close to its
    // end.
    EXPECT_EQ(model.LocalScale(), Vector3(0));
    EXPECT_FLOAT_EQ(model.Position().y, 1);
}
}
