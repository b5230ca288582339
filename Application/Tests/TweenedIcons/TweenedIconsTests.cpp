/*
 * Sends icons from a source key to a target key and checks which target gets them, when locks hold
 * them back, and how a currency counter waits for them. Two tests use a target that only records
 * amounts, and the last uses the real counter from the application's content. Registrations, locks
 * and announcements are scopes that work until they end, so their lifetime within a test is part
 * of what it checks.
 */
#include "Application/Scripts/TweenedIcons/TweenedIconsController.h"
#include "Application/Scripts/TweenedIcons/TweenedIconsUI.h"
#include "Application/Scripts/UI/Utils/CurrencyDisplay.h"
#include "Application/Testing/ScreenTest.h"
#include "Engine/Content/Loading.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UISystem.h"

#include <gmock/gmock.h>

namespace Corvalenta::Application
{
namespace
{
using testing::ElementsAre;

// Writes down the amounts that fly to it. Each flight takes one second.
class CountedTarget final : public ITweenedIconsTarget, public ITweenedIconsTargetClone
{
public:
    // Returns the registered object itself, so that the amounts arrive where the test reads them.
    // `Dispose` can therefore do nothing, because the test owns the object.
    ITweenedIconsTargetClone* Clone(Node& parent) const override { return const_cast<CountedTarget*>(this); }
    Task<> TweenIcons(Node& parent, ITweenedIconsSource& source, int amount, CancellationToken ct) override
    {
        Amounts.push_back(amount);
        co_await Delay(1);
    }
    void Dispose() override {}

    std::vector<int> Amounts;
};

class TweenedIcons : public testing::Test, protected ScreenTest
{
protected:
    // The task is let go, so the flight goes on only while the test advances the clock.
    void Fly(int amount) { Icons->PlayAnimation(From, To, amount, {}).Forget(); }

    Owned<TweenedIconsController> Icons = MakeOwned<TweenedIconsController>(UI);
    TweenedIconsSourceKey From{"chest"};
    TweenedIconsTargetKey To{"wallet"};
    ScreenCenterTweenedIconsSource Center;
    // Declared last because it needs the controller, the key and the source, and so that it ends
    // before any of them is destroyed.
    Utils::Scope Source = Icons->RegisterSource(From, Center);
};

TEST_F(TweenedIcons, FlyToTheNewestTargetOfAKey)
{
    CountedTarget older;
    CountedTarget newer;
    const Utils::Scope registered = Icons->RegisterTarget(To, older);
    {
        // Hides the older target only within this block. The next flight, after it has ended, goes
        // to `older` again.
        const Utils::Scope hiding = Icons->RegisterTarget(To, newer);
        Fly(1);
        EXPECT_TRUE(Icons->IsPlayingAnimationFor(To));
        Advance(2);
    }
    Fly(2);
    Advance(2);
    EXPECT_FALSE(Icons->IsPlayingAnimationFor(From));
    EXPECT_THAT(newer.Amounts, ElementsAre(1));
    EXPECT_THAT(older.Amounts, ElementsAre(2));
}

TEST_F(TweenedIcons, HeldBackFlyTogetherOnceNoLockIsLeft)
{
    CountedTarget target;
    const Utils::Scope registered = Icons->RegisterTarget(To, target);
    auto first = Icons->SuspendAnimationsFor(To, {});
    // One lock is on the target key and the other on the source key, and either is enough to hold
    // the flights back.
    auto second = Icons->SuspendAnimationsFor(From, {});
    Fly(5);
    Fly(5);
    Fly(5);
    first.reset();
    Advance(1);
    // The lock on the source is still held, so a second passes without a flight.
    EXPECT_THAT(target.Amounts, ElementsAre());
    Task<> resumed = second->Resume();
    Advance(0.5);
    // The task of `Resume` lasts as long as the flight it lets go, which takes a second here. It
    // is still open after 0.5 and done after 1.5.
    EXPECT_FALSE(resumed.IsDone());
    Advance(1);
    EXPECT_TRUE(resumed.IsDone());
    // Three times five arrives as one flight of 15, not as three flights.
    EXPECT_THAT(target.Amounts, ElementsAre(15));
}

TEST_F(TweenedIcons, LetACounterRunWhenTheFirstOneLands)
{
    Property<int> wallet{100};
    auto& screen = Node::Create("Screen").Add<Canvas>();
    screen.SetMode(CanvasMode::Camera);
    CurrencyDisplay* display = nullptr;
    Start(screen, [&](CancellationToken) -> Task<>
          { display = &co_await InstantiateAsync<CurrencyDisplay>("Application/CurrencyCounter", &screen.GetNode()); });
    Advance(0.1);
    display->Get<UIElement>()->SetAnchors({Vector2(1), Vector2(1)});
    display->Setup(wallet, *Icons, To);
    Advance(0.1);
    const auto original = [&] { return TextOf("Screen/CurrencyCounter"); };
    // While icons fly, a second counter stands under `_renderer`, in the same place on the screen
    // as the original.
    const auto copy = [&] { return TextOf("_renderer/CurrencyCounter"); };
    EXPECT_EQ(original(), "100");

    wallet = 150;
    Fly(50);
    Advance(0.5);
    SavePicture("TweenedIconsSplash");
    // The wallet already holds 150, but both counters keep the old amount until the first icon
    // lands.
    EXPECT_EQ(original(), "100");
    EXPECT_EQ(copy(), "100");
    EXPECT_NEAR(UISystem::Find("_renderer/CurrencyCounter")->ScreenRect().Min.x,
                display->Get<UIElement>()->ScreenRect().Min.x, 0.1);
    Advance(0.5);
    SavePicture("TweenedIconsFlight");
    EXPECT_NE(copy(), "100");
    Advance(0.5);
    EXPECT_EQ(original(), "150");
    EXPECT_FALSE(IsShown("_renderer/CurrencyCounter"));
    EXPECT_EQ(display->Get<UIGroup>()->Opacity(), 1);

    // Announces a flight that never starts, so the counter is still waiting for it when its screen
    // is destroyed. Ending the scope afterwards must not reach into the destroyed counter.
    Utils::Scope lastFlight = Icons->AnnounceAnimationFor(To);
    wallet = 160;
    Advance(0.1);
    Destroy(screen.GetNode());
    lastFlight.End();
    EXPECT_THAT(Errors, testing::IsEmpty()) << "a flight ends together with the screen";
}
}
}
