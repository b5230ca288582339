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

constexpr const char* Menus = R"([
    { "key": "Menu", "labels": ["Dinner"], "Menu": { "Burger": 9 } },
    { "key": "Menu", "labels": ["Lunch"], "Menu": { "Burger": 5 } },
    { "key": "Broken", "Menu": { "Burgher": 1 } } ])";

TEST(AddressableResources, AreFoundByTheirLabelsAndMissedAsTheProviderSays)
{
    const TemporaryFolder folder;
    Files(folder.Path()).Write("Menus.json", Menus);
    Engine engine;
    engine.Get<Assets>().AddFolder({folder.Path(), {"Application"}});
    std::vector<std::string> log;
    const Subscription logged = engine.Logged.Subscribe([&](const LogEntry& entry) { log.push_back(entry.Text); });

    const ContainerPtr container = Container::Create();
    BindResources<IMenu>(*container, "Menu", MissingResource::IsExpected);
    auto& menus = container->Resolve<IAddressableResourcesProvider<IMenu>>();
    AddressableResourcesProvider<IMenu> others{"Broken"};

    const auto priceOf = [&](IAddressableResourcesProvider<IMenu>& provider, std::vector<std::string> labels)
    {
        int price = -1;
        [](auto& provider, auto labels, int& price, CancellationToken ct) -> Task<>
        {
            const IMenu* const menu = co_await provider.Get(std::move(labels), ct);
            price = menu ? menu->Price() : 0;
        }(provider, std::move(labels), price, {})
                                                                                 .Forget();
        engine.RunFrame();
        return price;
    };
    EXPECT_EQ(priceOf(menus, {"Lunch"}), 5);
    EXPECT_EQ(priceOf(menus, {}), 9);
    EXPECT_EQ(priceOf(menus, {"Breakfast"}), 0);
    EXPECT_THAT(log, ElementsAre());

    EXPECT_EQ(priceOf(others, {"Lunch", "Monday"}), 0);
    EXPECT_EQ(priceOf(others, {}), 0);
    EXPECT_THAT(log,
                ElementsAre("No resources found for labels: Lunch,Monday (Broken)", testing::HasSubstr("Burgher")));
}
}
}
