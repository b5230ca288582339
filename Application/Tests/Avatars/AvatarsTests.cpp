/*
 * Checks how avatars and the things worn with them are given, saved, announced and put on. Apart
 * from the popup, which a ScreenTest shows, the cases each build an AvatarsTest, some from saved
 * JSON or replaced assets. They call a controller or receive a reward and then compare the
 * character's look, the saved record, the marks for new things and the reported events. A look is
 * five words for avatar, hat, outfit, face and back attachment, with a dash where nothing is worn.
 */
#include "Application/Scripts/AvatarExtensions/IAvatarExtensionsController.h"
#include "Application/Scripts/Avatars/AvatarRewardUI.h"
#include "Application/Scripts/MissionSystem/MissionSystemSaveState.h"
#include "Application/Scripts/SaveState/FirstTimeUserExperienceSaveState.h"
#include "Application/Testing/ScreenTest.h"
#include "Application/Tests/Avatars/AvatarsTest.h"

namespace Corvalenta::Application
{
// Loading repairs what is worn without throwing away what was saved. An unknown id stays in the
// list and is counted, while a repeated id stays in the list but is counted once: chef, yeti, chef
// gives three saved ids and two owned avatars. The default avatar is appended only where the saved
// one can't be worn and the list lacks it, so the last case stays without it.
TEST(Avatars, EverybodyStartsWithAnAvatarAndLosesNoIds)
{
    // The game has no yeti, no fez and no tails. They may have been saved by another version of it.
    const struct
    {
        const char* Name;
        const char* Record;
        const char* Worn;
        Ids SavedIds;
        int OwnedCount;
        // How often the fallback to the default avatar is logged. A new player gets it silently,
        // because an empty record is no damage.
        int Warnings;
    } cases[] = {
        {"a new player", "", "default", {"default"}, 1, 0},
        {"no current avatar", R"("UnlockedAvatars": ["chef"])", "default", {"chef", "default"}, 2, 1},
        {"the current avatar does not exist",
         R"("UnlockedAvatars": ["default", "yeti"], "Current": "yeti")",
         "default",
         {"default", "yeti"},
         2,
         1},
        {"unknown things, and an avatar that is listed twice",
         R"("UnlockedAvatars": ["chef", "yeti", "chef"], "Current": "chef", "UnlockedAvatarExtensions": {"Hats": {"Current": "fez"}, "Tails": {}})",
         "chef",
         {"chef", "yeti", "chef"},
         2,
         0},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        // The doubled braces come out of the format as single ones, so the record becomes the
        // inside of a JSON object, and an empty record becomes an empty object.
        AvatarsTest test{{.SavedState = fmt::format(R"("AvatarsSaveState": {{ {} }})", c.Record)}};
        EXPECT_EQ(LookOf(test.NewDressedCharacter().Avatar()), std::string{c.Worn} + " - - - -");
        EXPECT_EQ(*test.Saved().AvatarsSaveState->UnlockedAvatars, c.SavedIds);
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

    test.GiveAvatar(AvatarId{"chef"});
    EXPECT_TRUE(avatars.HasNewAvatars());
    // The mark has to be cleared between the two gifts. Otherwise the final check could not tell
    // whether the second chef was marked as new again.
    avatars.ClearNewAvatars();
    test.GiveAvatar(AvatarId{"chef"});

    EXPECT_EQ(unlocks, 2);
    EXPECT_FALSE(avatars.HasNewAvatars()) << "the player has seen the chef before";
    EXPECT_EQ(avatars.Avatars().Count(), 2) << "the default avatar and the chef";
    EXPECT_EQ(test.CountLogged(R"(avatar_added {"id":"chef"})"), 1);
    EXPECT_TRUE(test.HasReported("avatars_seen {}"));
}

// The event and the report come even though nothing is added, so a subscriber can't take an unlock
// as proof that the player owns one more avatar.
TEST(Avatars, AnIdWithoutTextIsAnnouncedLikeAnyOtherButAddsNoAvatar)
{
    AvatarsTest test;
    IAvatarsController& avatars = test.Avatars();
    int unlocks = 0;
    const Subscription counting = avatars.OnAvatarUnlocked().Subscribe([&] { ++unlocks; });

    test.GiveAvatar({});

    EXPECT_EQ(unlocks, 1);
    EXPECT_TRUE(test.HasReported(R"(avatar_added {"id":"<invalid-id>"})"));
    EXPECT_FALSE(avatars.HasNewAvatars());
    EXPECT_EQ(avatars.Avatars().Count(), 1) << "the default avatar";
}

TEST(Avatars, AnIdWithoutTextPutsTheDefaultAvatarOn)
{
    AvatarsTest test;
    // The chef goes on first, because a new player wears the default avatar anyway and the second
    // call would then prove nothing.
    test.Avatars().SetAvatarUsed(AvatarId{"chef"});
    test.Avatars().SetAvatarUsed({});
    EXPECT_EQ(test.Avatars().CurrentAvatar(), DefaultAvatarId);
    EXPECT_TRUE(test.HasReported(R"(avatar_selected {"id":"<no-avatar>"})"));
}

TEST(Avatars, AvatarsAndHatsCountForTheirMissionsEachTimeTheyAreGiven)
{
    // Two missions whose goals are too high to be reached here.
    constexpr const char* missions = R"({ "key": "Corva Lenta/MissionListConfig", "labels": ["application"],
        "MissionListConfig": { "missionConfigs": [ { "type": "unlock-new-hat", "goal": { "intValue": 9 } },
                                                   { "type": "unlock-new-avatar", "goal": { "intValue": 9 } } ] } })";
    constexpr int hatMission = 0; // its place in the list
    constexpr int avatarMission = 1;
    // Both rounds give the same three things, and only the mission at the saved index counts. The
    // cap counts twice although it is the same hat, which makes 2. The default avatar counts
    // although the player has had it from the start, which makes 1.
    for (const auto& [mission, progress] : {std::pair{hatMission, 2}, {avatarMission, 1}})
    {
        AvatarsTest test{
            {.SavedState = fmt::format(R"("MissionSystemSaveState": {{ "CurrentMissionIndex": {} }})", mission),
             .Assets = missions}};
        test.GiveHat("cap");
        test.GiveHat("cap");
        test.GiveAvatar(DefaultAvatarId);
        EXPECT_EQ(test.State().MissionSystemSaveState->IntValue, progress);
    }
}

TEST(Avatars, IconsComeInTheOrderAskedForWithoutUnknownOnes)
{
    const AvatarId unknown{"yeti"};
    // A label is no id. It must yield no icon, even though assets can be found by it.
    const AvatarId labelOfAllAvatars{"AvatarConfig"};
    AvatarsTest test;
    // Five ids go in and two icons come out. The unknown id, the empty one and the label are left
    // out without leaving gaps, so a caller must match icons by their Id and not by position.
    const auto icons = test.Finish(test.Avatars().GetIconsForAvatarsWithDisposalTarget(
        {AvatarId{"robot"}, unknown, {}, labelOfAllAvatars, AvatarId{"chef"}}, Node::Create("List"), {}));
    ASSERT_EQ(icons.size(), 2u);
    EXPECT_EQ(icons[0].Id, AvatarId{"robot"});
    EXPECT_EQ(icons[1].Id, AvatarId{"chef"});
    EXPECT_TRUE(icons[0].Icon && icons[1].Icon);
}

TEST(Avatars, TheRewardPopupEndsWithTheBackKey)
{
    ScreenTest screens;
    // The empty template stands for a reward without a model. The popup has to show its texts all
    // the same.
    const auto handle = screens.Show<AvatarRewardUIHandle>(Template<Node>{}, "Chef", "Cooks.");
    EXPECT_EQ(screens.TextOf("AvatarRewardUI/Title"), "Chef");
    screens.PressBack();
    EXPECT_EQ(handle->State(), UIState::Done);
}

TEST(AvatarExtensions, WhoeverHoldsTheirDataHearsOfEveryChange)
{
    AvatarsTest test;
    IHatsController& hats = test.Hats();
    // The reference is taken before any change and read after them, so it has to show the current
    // data and not a copy from the start.
    const IAvatarExtensionData& data = *hats.Hats();
    std::vector<bool> heard;
    const Subscription watching = hats.HasNewHats().Subscribe([&](bool isNew) { heard.push_back(isNew); });

    hats.AddHat({"cap"}, false); // Hats are marked as new even if the caller does not want that.
    hats.ClearNewHats();
    test.GiveHat("cap");
    hats.SetHatUsed({{"cap"}});

    // Subscribing delivers the present value at once, which is the first false. Adding, clearing
    // and giving again then bring true, false, true. Putting the cap on adds nothing.
    EXPECT_EQ(heard, (std::vector{false, true, false, true}));
    EXPECT_EQ(data.Items().Count(), 2) << "the cap is listed each time it is given";
    EXPECT_EQ(data.NewItems().Count(), 1);
    EXPECT_EQ(hats.CurrentHat(), AvatarExtensionId{"cap"});

    // An empty id takes the hat off, and this is reported both as an unequipped extension and as a
    // selected hat.
    hats.SetHatUsed({});
    // There is no such kind: the key of hats is "Hats".
    test.Get<IAvatarExtensionsController>().EquipExtension("hats", {{"cap"}});
    EXPECT_FALSE(test.RecordOf("Hats").Current);
    EXPECT_FALSE(test.RecordOf("hats").Current);
    EXPECT_EQ(test.FirstMissing({R"(avatar_extension_added {"id":"cap","type":"Hats"})", "hats_seen {}",
                                 R"(avatar_extension_equipped {"type":"Hats","id":"None"})",
                                 R"(hat_selected {"id":"<no-hat>"})"}),
              "");
}

TEST(AvatarExtensions, OfTwoHatsForOneHeadTheLaterWins)
{
    AvatarsTest test;
    Node& head = Node::Create("Head");
    // From now on the crown's model is there at once, while the cap's has to be loaded.
    test.Finish(test.Hats().AttachHatToObject({"crown"}, Node::Create("Other"), {}));

    // The cap is started but not awaited, so the crown, asked for second, arrives first.
    Task<Node*> slow = test.Hats().AttachHatToObject({"cap"}, head, {});
    test.Finish(test.Hats().AttachHatToObject({"crown"}, head, {}));

    // The overtaken request ends normally with null instead of a node, so callers must check the
    // result. The head keeps a single child.
    EXPECT_EQ(test.Finish(std::move(slow)), nullptr);
    ASSERT_EQ(head.ChildCount(), 1);
    EXPECT_EQ(head.Child(0).Name(), "crown");
}

TEST(ExtensionRewards, GiveTheirKindAndPutNothingButTheFirstHatOn)
{
    AvatarsTest test;
    const PlayerCharacterVisuals& character = test.NewDressedCharacter();
    // The bags folder holds what the save calls "Back". The hat comes last, and it is the only one
    // of the four that is put on unasked.
    for (const char* const reward : {"Outfits/tutu", "Faces/wink", "Bags/cape", "Hats/cap"})
    {
        test.Receive(reward);
    }
    test.Advance(0.2); // until the character has put the cap on
    EXPECT_EQ(LookOf(character.Avatar()), "default cap - - -");
    EXPECT_EQ(*test.RecordOf("Outfits").NewItems, Ids{"tutu"});
    EXPECT_EQ(*test.RecordOf("Faces").NewItems, Ids{"wink"});
    EXPECT_EQ(*test.RecordOf("Back").NewItems, Ids{"cape"});
    EXPECT_EQ(test.FirstMissing({R"(reward_claimed {"type":"outfit","id":"tutu"})",
                                 R"(reward_claimed {"type":"face","id":"wink"})",
                                 R"(reward_claimed {"type":"back_attachment","id":"cape"})",
                                 R"(reward_claimed {"type":"hat","id":"cap"})"}),
              "");

    // The head is bare again, yet the crown stays off, because putting on the first hat happens
    // just once.
    test.Hats().SetHatUsed({});
    test.Receive("Hats/crown");
    EXPECT_FALSE(test.RecordOf("Hats").Current);
}

TEST(ExtensionRewards, TheFirstHatWaitsForABareHead)
{
    AvatarsTest test{{.SavedState = DressedPlayer}};
    test.Receive("Hats/halo");
    // The halo neither replaces the cap nor uses up the one automatic equip. That is why the
    // beanie, given to a bare head later, is still put on.
    EXPECT_EQ(test.RecordOf("Hats").Current, "cap");
    EXPECT_FALSE(test.State().FirstTimeUserExperienceSaveState->FirstHatEquipDone);

    test.Hats().SetHatUsed({});
    test.Receive("Hats/beanie");
    EXPECT_EQ(test.RecordOf("Hats").Current, "beanie");
}
}
