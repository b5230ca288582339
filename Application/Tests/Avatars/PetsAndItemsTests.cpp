/*
 * Checks pets, the item inventory, the item catalogue and the cheat pages that hand such things
 * out. The cases feed in damaged saves, broken assets or a remote switch, act through the
 * controllers or the screen, and compare the result with the saved state and the reports. Several
 * restart the application in between, to show that a change has really been saved. Controllers are
 * fetched again after a restart instead of being kept.
 */
#include "Application/Scripts/AnalyticsSDK/IRemoteConfigController.h"
#include "Application/Scripts/ItemInventory/IItemInventoryController.h"
#include "Application/Scripts/ItemInventory/InventoryItemSaveState.h"
#include "Application/Scripts/Items/IItemConfig.h"
#include "Application/Scripts/Items/IItemsController.h"
#include "Application/Scripts/Pets/IPetConfig.h"
#include "Application/Scripts/Pets/IPetsController.h"
#include "Application/Scripts/Pets/PetSelectionButton.h"
#include "Application/Scripts/Pets/PetsSaveState.h"
#include "Application/Tests/Avatars/AvatarsTest.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Dropdown.h"
#include "Engine/UI/InputField.h"
#include "Engine/UI/ModelView.h"
#include "Engine/UI/UISystem.h"

#include <algorithm>
#include <fstream>

namespace Corvalenta::Application
{
namespace
{
// Pets and items that are given with this value are marked until the player has looked at them.
constexpr bool IsNew = true;

// The player's record is damaged: it lists the bed three times (once with a negative amount), a lamp without an amount,
// a yurt, which the game does not have, and as many trees as an `int` can count.
class InventoryTest : public AvatarsTest
{
public:
    InventoryTest()
        : AvatarsTest{
              {.SavedState =
                   R"("InventoryItems": [ { "ItemId": "bed", "Amount": -3 }, { "ItemId": "tree", "Amount": 2147483647 },
        { "ItemId": "bed", "Amount": 1 }, { "ItemId": "lamp" }, { "ItemId": "bed", "Amount": 1 }, { "ItemId": "yurt", "Amount": 1 } ])"}}
    {
    }

    IItemInventoryController& Inventory() const { return Get<IItemInventoryController>(); }
    // Items and their amounts, such as "bed 2".
    Ids Held() const
    {
        // The entries keep the order in which the items were first listed. A chair added later
        // comes after the yurt, so they are not sorted by name.
        Ids entries;
        for (const auto& [id, amount] : Inventory().InventoryItems())
        {
            entries.push_back(fmt::format("{} {}", id.ToString(), amount));
        }
        return entries;
    }
    void ExpectHeldAndSaved(const Ids& expected)
    {
        EXPECT_EQ(Held(), expected);
        // The second comparison reads what was saved, so a change that lives only in memory fails
        // here. Held() fetches the inventory anew and therefore asks the restarted application.
        RestartApplication();
        EXPECT_EQ(Held(), expected) << "after a restart";
    }
};
}

TEST(Pets, AreOwnedOnceAndKept)
{
    // The record is damaged: it lists the cat twice, and a yak, which the game does not have.
    AvatarsTest test{{.SavedState = R"("PetsSaveState": { "UnlockedPets": ["cat", "yak", "cat"] })"}};
    IPetsController& pets = test.Get<IPetsController>();
    // The cat is owned already, so it is neither marked as new nor reported again.
    pets.AddPet(PetId{"cat"}, IsNew);
    // An empty id is reported as "<invalid-id>" but adds no pet and leaves no mark.
    pets.AddPet({}, IsNew);
    EXPECT_FALSE(pets.HasNewPets());

    pets.AddPet(PetId{"fox"}, IsNew);
    // The cat counts once although it is listed twice, and the yak counts although the game does
    // not know it.
    EXPECT_EQ(pets.Pets().Count(), 3) << "cat, yak and fox";
    EXPECT_EQ(test.CountLogged("pet_added"), 2);
    EXPECT_EQ(test.FirstMissing({R"(pet_added {"id":"<invalid-id>"})", R"(pet_added {"id":"fox"})"}), "");

    test.RestartApplication();
    IPetsController& later = test.Get<IPetsController>();
    // The mark for new pets is saved too, so it outlasts the restart until it is cleared.
    EXPECT_TRUE(later.HasNewPets());
    later.ClearNewPets();
    EXPECT_FALSE(later.HasNewPets());
    // The fox is appended and the damaged part of the list stays as it was, including the second
    // cat and the yak.
    EXPECT_EQ(*test.State().PetsSaveState->UnlockedPets, (Ids{"cat", "yak", "cat", "fox"}));
}

TEST(Pets, ThePrimaryPetIsKept)
{
    AvatarsTest test;
    // Choosing no pet is valid and is reported as well.
    test.Get<IPetsController>().SetPrimaryPet(std::nullopt);
    test.Get<IPetsController>().SetPrimaryPet(PetId{"dog"});
    EXPECT_TRUE(test.HasReported(R"(pet_primary_selected {"id":"<no-pet>"})"));
    EXPECT_EQ(test.Get<IPetsController>().Pets().Count(), 0) << "choosing a pet does not give it";

    test.RestartApplication();
    EXPECT_EQ(test.Get<IPetsController>().PrimaryPet(), PetId{"dog"});
}

TEST(Pets, TheRemoteSwitchIsAskedUntilItHasSaidYes)
{
    AvatarsTest test;
    // Each look at the switch is reported as "pets_unlocked", even if the pets stay locked.
    for (const auto& [isAllowed, isUnlocked, reportsSoFar] :
         {std::tuple{false, false, 1}, {true, true, 2}, {false, true, 2}})
    {
        // The stream is a temporary, so the file is written and closed at the end of this
        // statement, before the restart can read it.
        std::ofstream(test.GetEngine().Options().DataFolder / "remote_config.json")
            << fmt::format(R"({{ "allow_pet_unlock": {} }})", isAllowed);
        test.RestartApplication();
        test.Get<IPetsController>().TryUnlockingPetsFeature();
        // In the third round the switch says no again, but the pets stay unlocked and no further
        // look is reported. The count of 2 covers all rounds, because the log goes on across
        // restarts.
        EXPECT_EQ(test.Get<IPetsController>().ArePetsUnlocked(), isUnlocked);
        EXPECT_EQ(test.CountLogged("pets_unlocked"), reportsSoFar);
    }
}

TEST(Pets, ATileShowsItsPetAndTellsOfClicks)
{
    AvatarsTest test;
    const auto fox = test.Finish(test.Get<IPetsController>().GetPetConfig(PetId{"fox"}, {}));
    auto& tile = test.Finish<PetSelectionButton&>(
        InstantiateAsync<PetSelectionButton>("Application/PetSelectionButton").Run({}));
    int clicks = 0;
    tile.Click.Subscribe(&tile, [&] { ++clicks; });
    tile.Setup(*fox, IsNew);
    // Gives the tile time to show its model, which is looked up below.
    test.Advance(0.1);
    tile.Get<Button>()->Click();

    EXPECT_EQ(clicks, 1);
    const Node* const model = tile.GetNode().GetBelow<ModelView>(Search::Active)->Model();
    ASSERT_TRUE(model);
    EXPECT_EQ(model->Name(), "fox");
    EXPECT_EQ(model->LocalScale(), Vector3(2)) << "screens show pets at twice their size";
}

TEST(ItemInventory, ADamagedRecordIsReadAsFarAsItMakesSense)
{
    // The negative bed is ignored and the other two add up to 2. The lamp has no amount and is
    // dropped. The unknown yurt is kept, and the trees stay at the largest `int`.
    EXPECT_EQ(InventoryTest{}.Held(), (Ids{"bed 2", "tree 2147483647", "yurt 1"}));
}

TEST(ItemInventory, RemovingTakesOneAwayHoweverOftenTheItemWasListed)
{
    InventoryTest test;
    // The two valid entries for the bed count as one stock of 2, which leaves 1.
    test.Inventory().RemoveItem(ItemId{"bed"});
    test.Inventory().RemoveItem(ItemId{"yurt"});
    // The first removal took the last yurt and its entry with it. This one finds nothing and must
    // not produce a negative amount.
    test.Inventory().RemoveItem(ItemId{"yurt"});
    test.ExpectHeldAndSaved({"bed 1", "tree 2147483647"});
}

TEST(ItemInventory, AddingStopsAtTheLargestNumber)
{
    InventoryTest test;
    // One more tree would overflow the `int`, so the amount stays at 2147483647 and the other
    // items are untouched.
    test.Inventory().AddItem(ItemId{"tree"}, !IsNew, 1);
    test.ExpectHeldAndSaved({"bed 2", "tree 2147483647", "yurt 1"});
}

TEST(ItemInventory, NewItemsAreMarkedOnceAndMustHaveAnId)
{
    InventoryTest test;
    // With nothing marked, looking at the items must not even create the list of new ones in the
    // save.
    test.Inventory().ItemsSeen();
    EXPECT_FALSE(test.State().NewInventoryItems.Exists()) << "nothing was new";
    // An item without an id is dropped entirely: it appears neither among the held items nor among
    // the new ones.
    test.Inventory().AddItem({}, IsNew, 1);
    test.Inventory().AddItem(ItemId{"chair"}, IsNew, 1);
    // The amount grows to 2, while the chair stays listed once among the new items.
    test.Inventory().AddItem(ItemId{"chair"}, IsNew, 1);
    test.ExpectHeldAndSaved({"bed 2", "tree 2147483647", "yurt 1", "chair 2"});
    EXPECT_EQ(*test.State().NewInventoryItems, Ids{"chair"});
}

TEST(Items, ABrokenOneLeavesTheRestOfTheCatalogue)
{
    AvatarsTest test{{.Assets = R"({ "key": "chair", "ItemConfig": { "colour": 1 } })"}};
    test.ExpectError("colour");
    IItemsController& items = test.Get<IItemsController>();
    // A config that can't be read comes back as null instead of stopping the caller, and the bed
    // still loads after it.
    EXPECT_FALSE(test.Finish(items.GetItemConfigById(ItemId{"chair"}, {})));
    EXPECT_EQ(test.Finish(items.GetItemConfigById(ItemId{"bed"}, {}))->ItemName(), "Bed");
}

TEST(CheatsPages, GiveAvatarsPetsAndItems)
{
    AvatarsTest test{{.SavedState = DressedPlayer, .Engine = {.HasDeveloperTools = true}}};
    test.PressKey(Key::Q);
    test.Advance(1);
    const auto open = [&](const std::string& page)
    {
        auto& pages = *UISystem::Find("Cheats/_cheatPagesDropdown")->Get<Dropdown>();
        // The dropdown is set by position, so the page's name is first turned into its index among
        // the options. The name has to match an option exactly, as otherwise the index would lie
        // one past the last.
        pages.Set(static_cast<int>(std::ranges::find(pages.Options(), page) - pages.Options().begin()));
        test.Advance(0.5);
        test.SavePicture(page + "Cheats");
    };
    const auto type = [&](const char* field, const char* text)
    {
        test.Tap(field);
        test.Type(text);
    };

    // The fields for ids stay empty. Therefore the buttons choose no avatar, take the cap off, and add no hat.
    open("Avatars");
    for (const char* const button :
         {"_avatars/_selectButton", "_hats/_selectButton", "_hats/_addButton", "_faces/_unlockAllButton"})
    {
        test.Tap(std::string{"Cheats/"} + button);
    }
    test.Advance(0.1); // The faces have to be loaded, which would end if another page were opened at once.
    open("Pets");
    // The blanks around the id are intended. The pet is saved as "fox", so the page has to trim
    // what was typed.
    type("Cheats/_petIdInput", " fox ");
    test.Tap("Cheats/_addToInventoryButton");
    open("Inventory");
    type("Cheats/_amountSelector", "3");
    test.Tap("Cheats/_addButton");

    // The avatar page ignores an empty field, whereas SetAvatarUsed with an empty id would have
    // reported a selection.
    EXPECT_EQ(test.CountLogged("avatar_selected"), 0);
    // For hats an empty field does count as a choice, namely of none, so the cap the player came
    // with is gone.
    EXPECT_FALSE(test.RecordOf("Hats").Current);
    EXPECT_EQ(test.RecordOf("Hats").UnlockedExtensions->size(), 2u);
    // Unlocking all does not skip what the player has: 12 faces on top of the wink make 13
    // entries.
    EXPECT_EQ(test.RecordOf("Faces").UnlockedExtensions->size(), 13u) << "all twelve, and the wink once more";
    EXPECT_EQ(*test.State().PetsSaveState->UnlockedPets, Ids{"fox"});
    EXPECT_EQ(test.State().InventoryItems->at(0).Amount, 3);
}
}
