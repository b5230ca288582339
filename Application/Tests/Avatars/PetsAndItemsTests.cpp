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
#include <limits>

namespace Corvalenta::Application
{
TEST(Pets, AreOwnedOnceAndKept)
{
    AvatarsTest test{{.SavedState = R"("PetsSaveState": { "UnlockedPets": ["cat", "yak", "cat"] })"}};
    IPetsController& pets = test.Get<IPetsController>();
    pets.AddPet(PetId{"cat"}, true);
    pets.AddPet({}, true);
    EXPECT_FALSE(pets.HasNewPets());
    pets.AddPet(PetId{"fox"}, true);
    pets.SetPrimaryPet(std::nullopt);
    pets.SetPrimaryPet(PetId{"dog"});
    EXPECT_EQ(pets.Pets().Count(), 3);
    EXPECT_EQ(test.CountLogged("pet_added"), 2);
    EXPECT_EQ(test.FirstMissing({R"(pet_added {"id":"<invalid-id>"})", R"(pet_added {"id":"fox"})",
                                 R"(pet_primary_selected {"id":"<no-pet>"})"}),
              "");

    test.RestartApplication();
    IPetsController& later = test.Get<IPetsController>();
    EXPECT_EQ(later.PrimaryPet(), PetId{"dog"});
    EXPECT_TRUE(later.HasNewPets());
    later.ClearNewPets();
    EXPECT_FALSE(later.HasNewPets());
    EXPECT_EQ(*test.State().PetsSaveState->UnlockedPets, (Ids{"cat", "yak", "cat", "fox"}));
}

TEST(Pets, TheRemoteSwitchIsAskedUntilItHasSaidYes)
{
    AvatarsTest test;
    for (const auto& [isAllowed, isUnlocked, reports] :
         {std::tuple{false, false, 1}, {true, true, 2}, {false, true, 2}})
    {
        std::ofstream(test.GetEngine().Options().DataFolder / "remote_config.json")
            << fmt::format(R"({{ "allow_pet_unlock": {} }})", isAllowed);
        test.RestartApplication();
        test.Get<IPetsController>().TryUnlockingPetsFeature();
        EXPECT_EQ(test.Get<IPetsController>().ArePetsUnlocked(), isUnlocked);
        EXPECT_EQ(test.CountLogged("pets_unlocked"), reports);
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
    tile.Setup(*fox, true);
    test.Advance(0.1);
    tile.Get<Button>()->Click();

    EXPECT_EQ(clicks, 1);
    const Node* const model = tile.GetNode().GetBelow<ModelView>(Search::Active)->Model();
    ASSERT_TRUE(model);
    EXPECT_EQ(model->Name(), "fox");
    EXPECT_EQ(model->LocalScale(), Vector3(2));
}

TEST(ItemInventory, MemoryAndRecordStayInStepAlsoWhereTheRecordWasDamaged)
{
    AvatarsTest test{
        {.SavedState =
             R"("InventoryItems": [ { "ItemId": "bed", "Amount": -3 }, { "ItemId": "tree", "Amount": 2147483647 },
        { "ItemId": "bed", "Amount": 1 }, { "ItemId": "lamp" }, { "ItemId": "bed", "Amount": 1 }, { "ItemId": "yurt", "Amount": 1 } ])"}};
    const auto held = [&]
    {
        Ids entries;
        for (const auto& [id, amount] : test.Get<IItemInventoryController>().InventoryItems())
        {
            entries.push_back(fmt::format("{} {}", id.ToString(), amount));
        }
        return entries;
    };
    EXPECT_EQ(held(), (Ids{"bed 2", "tree 2147483647", "yurt 1"}));

    IItemInventoryController& inventory = test.Get<IItemInventoryController>();
    inventory.ItemsSeen();
    EXPECT_FALSE(test.State().NewInventoryItems.Exists());
    inventory.RemoveItem(ItemId{"bed"});
    inventory.RemoveItem(ItemId{"yurt"});
    inventory.RemoveItem(ItemId{"yurt"});
    inventory.AddItem(ItemId{"tree"}, false, 1);
    inventory.AddItem({}, true, 1);
    inventory.AddItem(ItemId{"chair"}, true, 1);
    inventory.AddItem(ItemId{"chair"}, true, 1);
    const Ids expected{"bed 1", "tree 2147483647", "chair 2"};
    EXPECT_EQ(held(), expected);

    test.RestartApplication();
    EXPECT_EQ(held(), expected);
    EXPECT_EQ(*test.State().NewInventoryItems, Ids{"chair"});
}

TEST(Items, ABrokenOneLeavesTheRestOfTheCatalogue)
{
    AvatarsTest test{{.Assets = R"({ "key": "chair", "ItemConfig": { "colour": 1 } })"}};
    test.ExpectError("colour");
    IItemsController& items = test.Get<IItemsController>();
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
        pages.Set(static_cast<int>(std::ranges::find(pages.Options(), page) - pages.Options().begin()));
        test.Advance(0.5);
        test.SavePicture(page + "Cheats");
    };
    const auto type = [&](const char* field, const char* text)
    {
        test.Tap(field);
        test.Type(text);
    };

    open("Avatars");
    for (const char* const button :
         {"_avatars/_selectButton", "_hats/_selectButton", "_hats/_addButton", "_faces/_unlockAllButton"})
    {
        test.Tap(std::string{"Cheats/"} + button);
    }
    test.Advance(0.1); // the faces are loaded first, by a flow that ends with its page
    open("Pets");
    type("Cheats/_petIdInput", " fox ");
    test.Tap("Cheats/_addToInventoryButton");
    open("Inventory");
    type("Cheats/_amountSelector", "3");
    test.Tap("Cheats/_addButton");

    EXPECT_EQ(test.CountLogged("avatar_selected"), 0);
    EXPECT_FALSE(test.Kind("Hats").Current);
    EXPECT_EQ(test.Kind("Hats").UnlockedExtensions->size(), 2u);
    EXPECT_EQ(test.Kind("Faces").UnlockedExtensions->size(), 13u);
    EXPECT_EQ(*test.State().PetsSaveState->UnlockedPets, Ids{"fox"});
    EXPECT_EQ(test.State().InventoryItems->at(0).Amount, 3);
}
}
