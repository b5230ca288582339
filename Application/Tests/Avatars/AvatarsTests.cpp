#include "Application/Scripts/AvatarExtensions/IAvatarExtensionsController.h"
#include "Application/Scripts/Avatars/AvatarRewardUI.h"
#include "Application/Scripts/MissionSystem/MissionSystemSaveState.h"
#include "Application/Scripts/SaveState/FirstTimeUserExperienceSaveState.h"
#include "Application/Testing/ScreenTest.h"
#include "Application/Tests/Avatars/AvatarsTest.h"

namespace Corvalenta::Application
{
TEST(Avatars, EverybodyStartsWithAnAvatarAndLosesNoIds)
{
    const struct
    {
        const char* Record;
        const char* Current;
        Ids Saved;
        int OwnedCount;
        int Warnings;
    } cases[] = {
        {"", "default", {"default"}, 1, 0},
        {R"("UnlockedAvatars": ["chef"])", "default", {"chef", "default"}, 2, 1},
        {R"("UnlockedAvatars": ["default", "yeti"], "Current": "yeti")", "default", {"default", "yeti"}, 2, 1},
        {R"("UnlockedAvatars": ["chef", "yeti", "chef"], "Current": "chef", "UnlockedAvatarExtensions": {"Hats": {"Current": "fez"}, "Tails": {}})",
         "chef",
         {"chef", "yeti", "chef"},
         2,
         0},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Record);
        AvatarsTest test{{.SavedState = fmt::format(R"("AvatarsSaveState": {{ {} }})", c.Record)}};
        EXPECT_EQ(LookOf(test.NewDressedCharacter().Avatar()), std::string{c.Current} + " - - - -");
        EXPECT_EQ(*test.Saved().AvatarsSaveState->UnlockedAvatars, c.Saved);
        EXPECT_EQ(test.Avatars().Avatars().Count(), c.OwnedCount);
        EXPECT_FALSE(test.Avatars().HasNewAvatars());
        EXPECT_EQ(test.CountLogged("the player wears the default one"), c.Warnings);
    }
}

TEST(Avatars, OneGivenTwiceIsAnnouncedTwiceButOwnedOnce)
{
    AvatarsTest test;
    IAvatarsController& avatars = test.Avatars();
    int unlocks = 0;
    const Subscription counting = avatars.OnAvatarUnlocked().Subscribe([&] { ++unlocks; });

    avatars.AddAvatar(AvatarId{"chef"}, true);
    EXPECT_TRUE(avatars.HasNewAvatars());
    avatars.ClearNewAvatars();
    avatars.AddAvatar(AvatarId{"chef"}, true);
    avatars.AddAvatar({}, true);
    avatars.SetAvatarUsed(AvatarId{"chef"});
    avatars.SetAvatarUsed({});

    EXPECT_EQ(unlocks, 3);
    EXPECT_FALSE(avatars.HasNewAvatars());
    EXPECT_EQ(avatars.Avatars().Count(), 2);
    EXPECT_EQ(avatars.CurrentAvatar(), DefaultAvatarId);
    EXPECT_EQ(test.CountLogged(R"(avatar_added {"id":"chef"})"), 1);
    EXPECT_EQ(test.FirstMissing({"avatars_seen {}", R"(avatar_added {"id":"<invalid-id>"})",
                                 R"(avatar_selected {"id":"<no-avatar>"})"}),
              "");
}

TEST(Avatars, AvatarsAndHatsCountForTheirMissionsEachTimeTheyAreGiven)
{
    constexpr const char* missions = R"({ "key": "Corva Lenta/MissionListConfig", "labels": ["application"],
        "MissionListConfig": { "missionConfigs": [ { "type": "unlock-new-hat", "goal": { "intValue": 9 } },
                                                   { "type": "unlock-new-avatar", "goal": { "intValue": 9 } } ] } })";
    for (const auto& [mission, progress] : {std::pair{0, 2}, {1, 1}})
    {
        AvatarsTest test{
            {.SavedState = fmt::format(R"("MissionSystemSaveState": {{ "CurrentMissionIndex": {} }})", mission),
             .Assets = missions}};
        test.Hats().AddHat({"cap"}, true);
        test.Hats().AddHat({"cap"}, true);
        test.Avatars().AddAvatar(DefaultAvatarId, true);
        EXPECT_EQ(test.State().MissionSystemSaveState->IntValue, progress);
    }
}

TEST(Avatars, IconsComeInTheOrderAskedForWithoutUnknownOnes)
{
    AvatarsTest test;
    const auto icons = test.Finish(test.Avatars().GetIconsForAvatarsWithDisposalTarget(
        {AvatarId{"robot"}, AvatarId{"yeti"}, {}, AvatarId{"AvatarConfig"}, AvatarId{"chef"}}, Node::Create("List"),
        {}));
    ASSERT_EQ(icons.size(), 2u);
    EXPECT_EQ(icons[0].Id, AvatarId{"robot"});
    EXPECT_EQ(icons[1].Id, AvatarId{"chef"});
    EXPECT_TRUE(icons[0].Icon && icons[1].Icon);
}

TEST(Avatars, TheRewardPopupEndsWithTheBackKey)
{
    ScreenTest screens;
    const auto handle = screens.Show<AvatarRewardUIHandle>(Template<Node>{}, "Chef", "Cooks.");
    EXPECT_EQ(screens.TextOf("AvatarRewardUI/Title"), "Chef");
    screens.PressBack();
    EXPECT_EQ(handle->State(), UIState::Done);
}

TEST(AvatarExtensions, WhoeverHoldsTheirDataHearsOfEveryChange)
{
    AvatarsTest test;
    IHatsController& hats = test.Hats();
    const IAvatarExtensionData& data = *hats.Hats();
    std::vector<bool> dots;
    const Subscription watching = hats.HasNewHats().Subscribe([&](bool isNew) { dots.push_back(isNew); });

    hats.AddHat({"cap"}, false);
    hats.ClearNewHats();
    hats.AddHat({"cap"}, true);
    hats.SetHatUsed({{"cap"}});

    EXPECT_EQ(dots, (std::vector{false, true, false, true}));
    EXPECT_EQ(data.Items().Count(), 2);
    EXPECT_EQ(data.NewItems().Count(), 1);
    EXPECT_EQ(hats.CurrentHat(), AvatarExtensionId{"cap"});

    hats.SetHatUsed({});
    test.Get<IAvatarExtensionsController>().EquipExtension("hats", {{"cap"}});
    EXPECT_FALSE(test.Kind("Hats").Current);
    EXPECT_FALSE(test.Kind("hats").Current);
    EXPECT_EQ(test.FirstMissing({R"(avatar_extension_added {"id":"cap","type":"Hats"})", "hats_seen {}",
                                 R"(avatar_extension_equipped {"type":"Hats","id":"None"})",
                                 R"(hat_selected {"id":"<no-hat>"})"}),
              "");
}

TEST(AvatarExtensions, OfTwoHatsForOneHeadTheLaterWins)
{
    AvatarsTest test;
    Node& head = Node::Create("Head");
    // This one is there at once, while the other has to be loaded.
    test.Finish(test.Hats().AttachHatToObject({"crown"}, Node::Create("Other"), {}));

    Task<Node*> slow = test.Hats().AttachHatToObject({"cap"}, head, {});
    test.Finish(test.Hats().AttachHatToObject({"crown"}, head, {}));

    EXPECT_EQ(test.Finish(std::move(slow)), nullptr);
    ASSERT_EQ(head.ChildCount(), 1);
    EXPECT_EQ(head.Child(0).Name(), "crown");
}

TEST(ExtensionRewards, GiveTheirKindAndPutNothingButTheFirstHatOn)
{
    AvatarsTest test;
    const PlayerCharacterVisuals& character = test.NewDressedCharacter();
    for (const char* const reward : {"Outfits/tutu", "Faces/wink", "Bags/cape", "Hats/cap"})
    {
        test.Receive(reward);
    }
    test.Advance(0.2);
    EXPECT_EQ(LookOf(character.Avatar()), "default cap - - -");
    EXPECT_EQ(*test.Kind("Outfits").NewItems, Ids{"tutu"});
    EXPECT_EQ(*test.Kind("Faces").NewItems, Ids{"wink"});
    EXPECT_EQ(*test.Kind("Back").NewItems, Ids{"cape"});
    EXPECT_EQ(test.FirstMissing({R"(reward_claimed {"type":"outfit","id":"tutu"})",
                                 R"(reward_claimed {"type":"face","id":"wink"})",
                                 R"(reward_claimed {"type":"back_attachment","id":"cape"})",
                                 R"(reward_claimed {"type":"hat","id":"cap"})"}),
              "");

    test.Hats().SetHatUsed({});
    test.Receive("Hats/crown");
    EXPECT_FALSE(test.Kind("Hats").Current);
}

TEST(ExtensionRewards, TheFirstHatWaitsForABareHead)
{
    AvatarsTest test{{.SavedState = DressedPlayer}};
    test.Receive("Hats/halo");
    EXPECT_EQ(test.Kind("Hats").Current, "cap");
    EXPECT_FALSE(test.State().FirstTimeUserExperienceSaveState->FirstHatEquipDone);

    test.Hats().SetHatUsed({});
    test.Receive("Hats/beanie");
    EXPECT_EQ(test.Kind("Hats").Current, "beanie");
}
}
