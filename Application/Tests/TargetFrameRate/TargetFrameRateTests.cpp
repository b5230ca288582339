/*
 * Runs the installed frame-rate controller against an engine whose clock the tests move by hand.
 * The fixture is also the analytics controller bound into the container, so the reports that the
 * controller sends end up in `Events`. The tests read the outcome from the clock's target frame
 * rate, from those events, or after raising the UI's scroll event themselves.
 */
#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Application/Scripts/GameInitialization/GameId.h"
#include "Application/Scripts/TargetFrameRate/ITargetFrameRateController.h"
#include "Application/Scripts/TargetFrameRate/TargetFrameRateInstaller.h"
#include "Application/Scripts/Time/TimeInstaller.h"
#include "Engine/Engine.h"
#include "Engine/Services/Container.h"
#include "Engine/UI/UISystem.h"

#include <gtest/gtest.h>

namespace Corvalenta::Application
{
namespace
{
class TargetFrameRate : public testing::Test, public IAnalyticsController
{
protected:
    // Keeps a copy of each event, since the tests look at them after the sending call has
    // returned.
    void SendEvent(const AnalyticsEvent& event) override { Events.push_back(event); }
    void SetUserProperty(const AnalyticsUserProperty& property) override {}

    int Rate() { return Game.GetClock().TargetFrameRate(); }
    void Advance(double seconds)
    {
        // The tolerance keeps rounding in the summed frame times from adding a frame: one second
        // of 0.05-second frames has to be exactly 20 of them.
        const double end = Game.GetClock().Now(TimeBase::Unscaled) + seconds - Clock::Tolerance;
        while (Game.GetClock().Now(TimeBase::Unscaled) < end)
        {
            Game.RunFrame();
        }
    }

    Engine Game{{.Clock = {.Start = DateTime{2026, 12, 18}}}};
    // The order of these members matters: the container needs the clock of `Game`, and
    // `Controller` is resolved from the finished container.
    ContainerPtr Services = Build(*this, Game.GetClock());
    ITargetFrameRateController& Controller = Services->Resolve<ITargetFrameRateController>();
    std::vector<AnalyticsEvent> Events;

private:
    static ContainerPtr Build(IAnalyticsController& analytics, Clock& clock)
    {
        ContainerPtr services = Container::Create();
        services->BindInstance(analytics);
        services->BindInstance(clock);
        services->Install<TimeInstaller>();
        services->Install<TargetFrameRateInstaller>();
        services->Build();
        return services;
    }
};

TEST_F(TargetFrameRate, TheNewestRequestThatIsHeldDecides)
{
    EXPECT_EQ(Rate(), 30);
    auto first = Controller.AddTarget(FrameRate::High);
    auto second = Controller.AddTarget(FrameRate::High);
    auto third = Controller.AddTarget(FrameRate::Low);
    // The low rate wins although two older requests for the high one are still held. Giving back
    // an older request changes nothing, and giving back the newest brings the one before it into
    // force.
    EXPECT_EQ(Rate(), 15);
    first.reset();
    EXPECT_EQ(Rate(), 15);
    third.reset();
    EXPECT_EQ(Rate(), 60);
    second.reset();
    EXPECT_EQ(Rate(), 30);
}

TEST_F(TargetFrameRate, ListsMoveSmoothlyUntilAMomentAfterTheLastMovement)
{
    // The high rate lasts for a tenth of a second after each movement.
    const Event<>& scrolled = UISystem::Current().Scrolled;
    scrolled.Raise();
    EXPECT_EQ(Rate(), 60);
    Advance(0.08);
    scrolled.Raise();
    // By now 0.16 seconds have passed since the first movement but only 0.08 since the second, so
    // this fails if a movement does not restart the wait.
    Advance(0.08);
    EXPECT_EQ(Rate(), 60);
    Advance(0.05);
    EXPECT_EQ(Rate(), 30);
}

TEST_F(TargetFrameRate, AReportCoversTheFramesSinceTheLastOne)
{
    Game.GetClock().SetFrameTime(0.05);
    Advance(1);
    Controller.SendFrameRateTrackingReport(GameId("Example Game"), "menu");
    Controller.SendFrameRateTrackingReport(GameId("Example Game"), "level");
    ASSERT_EQ(Events.size(), 2u);

    const auto expectReport = [](const AnalyticsEvent& event, const char* id, double time, double lateness, int frames)
    {
        EXPECT_EQ(event.Name, "target_frame_rate_report");
        ASSERT_EQ(event.Parameters.size(), 6u);
        EXPECT_EQ(event.Parameters[0].StringValue, "examplegame");
        EXPECT_EQ(event.Parameters[1].StringValue, id);
        EXPECT_NEAR(*event.Parameters[2].DoubleValue, time, 1e-6);
        EXPECT_NEAR(*event.Parameters[3].DoubleValue, lateness, 1e-6);
        EXPECT_EQ(event.Parameters[4].LongValue, frames);
        EXPECT_NEAR(*event.Parameters[5].DoubleValue, time * frames, 1e-3);
    };
    // At 30 frames per second a frame may take 0.0333 seconds, so frames of 0.05 are 0.0167 late
    // on average.
    expectReport(Events[0], "menu", 0.05, 0.05 - 1 / 30.0, 20);
    // No frame ran between the two reports. The averages must then be zero, as a division by zero
    // frames would give NaN and fail the comparison.
    expectReport(Events[1], "level", 0, 0, 0);
}
}
}
