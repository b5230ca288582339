#include "Application/Scripts/Avatars/IAvatarConfig.h"
#include "Application/Scripts/Outfits/OutfitBehaviour.h"
#include "Application/Scripts/UI/Utils/IUIModelBehaviour.h"
#include "Application/Tests/Avatars/AvatarsTest.h"
#include "Engine/Animation/Animator.h"
#include "Engine/Drawing/Renderer.h"

namespace Corvalenta::Application
{
namespace
{
// The parts of an avatar that its animations move.
constexpr const char* AnimatedPaths[] = {"Body", "Body/ArmLeft", "Body/ArmRight", "LegLeft", "LegRight"};

Node& Make(AvatarsTest& test, const std::string& key, Node* parent = nullptr)
{
    return Template<Node>{test.Load<Node>(key)}.Instantiate(parent);
}
}

// Avatars use the person's animations, and what they wear is made for his size.
TEST(AvatarContent, EveryAvatarIsBuiltLikeThePerson)
{
    AvatarsTest test;
    const Node& person = Make(test, "Models/Person");
    const auto configs = test.Finish(test.Avatars().GetAllAvatarConfigs({}));
    EXPECT_EQ(configs.size(), 12u);
    for (const Asset<IAvatarConfig>& config : configs)
    {
        SCOPED_TRACE(config.Key());
        const IAvatarBehaviour& avatar =
            *test.Finish(test.Avatars().UpdateAvatar(config->Id(), Node::Create("Stand"), {}));
        const Node& root = *avatar.GameObject();
        for (const char* const path : {"Body", "Body/Head", "Body/Head/Hat", "Body/Back", "Body/ArmLeft",
                                       "Body/ArmRight", "LegLeft", "LegRight"})
        {
            ASSERT_TRUE(root.FindBelow(path)) << path;
            EXPECT_LT(glm::distance(root.FindBelow(path)->Position(), person.FindBelow(path)->Position()), 0.02f)
                << path;
        }
        for (const Node* const slot :
             {avatar.FrontSlot(), avatar.BackSlot(), avatar.PropSlot(), avatar.RightHandSlot(), avatar.Head(),
              avatar.RightLeg(), avatar.LeftLeg(), avatar.RightShoe(), avatar.LeftShoe()})
        {
            EXPECT_TRUE(slot && slot->IsBelow(root));
        }
        EXPECT_EQ(avatar.PropSlot(), FindSlot(&avatar, "Hats"));
        // The ghost wears hats only, and the robot hats and faces.
        EXPECT_EQ(avatar.AvatarExtensions().size(), config.Key() == "ghost" ? 1u : config.Key() == "robot" ? 2u : 4u);
        EXPECT_TRUE(root.Get<Animator>());

        // The avatar's own headgear gives way to whatever is put on its head.
        Node::Create("Feather", avatar.PropSlot());
        test.Advance(0.02);
        EXPECT_NEAR(RendererBounds(root).Max().y, RendererBounds(person).Max().y, 0.1f);
        EXPECT_NEAR(RendererBounds(root).Min().y, 0, 0.03f);
    }
}

TEST(AvatarContent, EveryOutfitMovesWithItsWearerInTheSameFrame)
{
    AvatarsTest test;
    PlayerCharacterVisuals& character = test.NewDressedCharacter();
    const IAvatarBehaviour& wearer = *character.Avatar();
    character.AnimMove();
    for (const std::string& id : Assets::Current().FindKeys("OutfitConfig"))
    {
        SCOPED_TRACE(id);
        Node& outfit = Make(test, "Application/Outfits/" + id, FindSlot(&wearer, "Outfits"));
        ASSERT_TRUE(FitOutfit(outfit, wearer));
        test.Advance(0.17); // until the limbs have moved
        for (const char* const path : AnimatedPaths)
        {
            EXPECT_EQ(outfit.FindBelow(path)->WorldMatrix(), wearer.GameObject()->FindBelow(path)->WorldMatrix())
                << path;
        }
        Destroy(outfit);
    }
}

TEST(AvatarContent, ModelsInScreensAreScaledAndShiftTheirParentsByKind)
{
    AvatarsTest test{{.Assets = R"({ "key": "RaisedHat", "template": { "UIHatBehaviour": { "uiYOffset": 0.5 } } })"}};
    constexpr float parentScale = 3;
    // Hats and outfits shift their parent by an offset in the parent's scale, and bags by one in their own scale. In a
    // reward window, outfits also shift themselves.
    const struct
    {
        const char* Model;
        float Scale;
        float ParentShift;
        float OwnShift;
    } cases[] = {{"RaisedHat", 2, 0.5f * parentScale, 0},
                 {"Application/Bags/cape", 2, 1 * 2, 0},
                 {"Application/Outfits/tutu", 2, -1 * parentScale, -1},
                 {"Application/Items/bed", 1, 0, 0}};
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Model);
        Node& parent = Node::Create("Parent");
        parent.SetLocalScale(parentScale);
        const Node& model = Make(test, c.Model, &parent);
        model.Get<IUIModelBehaviour>()->SetupForUIWithUIScaleAndOffset(/*isTeaser=*/false, /*isRewardWindow=*/true);
        EXPECT_EQ(model.LocalScale(), Vector3(c.Scale));
        EXPECT_EQ(parent.LocalPosition(), Vector3(0, c.ParentShift, 0));
        EXPECT_EQ(model.LocalPosition(), Vector3(0, c.OwnShift, 0));
    }
}
}
