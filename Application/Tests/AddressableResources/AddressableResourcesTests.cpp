/*
 * Checks how resources are found by label in a JSON file that is written to a temporary folder and
 * read through the engine's assets. Two providers are compared: one for which a missing resource
 * is expected, and one for a key whose only entry cannot be read. A helper runs each lookup within
 * a single frame, and the engine's log shows which provider complained.
 */
#include "Application/Scripts/AddressableResources/AddressableResourcesProvider.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Testing/TemporaryFolder.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace Corvalenta::Application
{
namespace
{
using testing::ElementsAre;

class IMenu
{
public:
    virtual int Price() const = 0;

protected:
    ~IMenu() = default;
};

struct Menu final : Polymorphic, IMenu
{
    int Price() const override { return Burger; }
    void Fields(FieldVisitor& visit) override;

    int Burger = 0;
};
FIELDS(Menu, Burger)
REGISTER(Menu)

constexpr int NoMenu = 0;

// The first two entries share a key and differ by label. The third has a misspelt member, so that
// reading it fails.
constexpr const char* Menus = R"([
    { "key": "Menu", "labels": ["Dinner"], "Menu": { "Burger": 9 } },
    { "key": "Menu", "labels": ["Lunch"], "Menu": { "Burger": 5 } },
    { "key": "Broken", "Menu": { "Burgher": 1 } } ])";

TEST(AddressableResources, AreFoundByTheirLabelsAndMissedAsTheProviderSays)
{
    const TemporaryFolder folder;
    Files(folder.Path()).Write("Menus.json", Menus);
    Engine engine;
    engine.Get<Assets>().AddFolder({.Path = folder.Path(), .Floors = {"Application"}});
    std::vector<std::string> log;
    const Subscription logged = engine.Logged.Subscribe([&](const LogEntry& entry) { log.push_back(entry.Text); });

    const ContainerPtr container = Container::Create();
    BindResources<IMenu>(*container, "Menu", MissingResource::IsExpected);
    auto& menus = container->Resolve<IAddressableResourcesProvider<IMenu>>();
    AddressableResourcesProvider<IMenu> broken{"Broken"};

    const auto priceOf = [&](IAddressableResourcesProvider<IMenu>& provider, std::vector<std::string> labels)
    {
        // Neither a price nor NoMenu, so a lookup that has not ended after the one frame fails the
        // comparison.
        int price = -1;
        // Everything is passed as a parameter, because a coroutine keeps its parameters, while
        // captures would be gone with this temporary lambda.
        [](auto& provider, auto labels, int& price, CancellationToken ct) -> Task<>
        {
            const IMenu* const menu = co_await provider.Get(std::move(labels), ct);
            price = menu ? menu->Price() : NoMenu;
        }(provider, std::move(labels), price, {})
                                                                                 .Forget();
        engine.RunFrame();
        return price;
    };
    EXPECT_EQ(priceOf(menus, {"Lunch"}), 5);
    EXPECT_EQ(priceOf(menus, {}), 9) << "the first menu of all";
    EXPECT_EQ(priceOf(menus, {"Breakfast"}), NoMenu);
    EXPECT_THAT(log, ElementsAre());

    EXPECT_EQ(priceOf(broken, {"Lunch", "Monday"}), NoMenu);
    EXPECT_EQ(priceOf(broken, {}), NoMenu);
    // With labels nothing matches, so the labels are named. Without labels the entry is found, and
    // its unknown member is reported.
    EXPECT_THAT(log,
                ElementsAre("No resources found for labels: Lunch,Monday (Broken)", testing::HasSubstr("Burgher")));
}
}
}
