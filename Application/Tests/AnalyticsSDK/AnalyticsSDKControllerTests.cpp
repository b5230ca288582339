/*
 * Runs the analytics controller against a service that writes down its calls, and checks both what
 * reaches the service and what is logged. The fixture collects the log, so a test can compare a
 * shortened text with the warning about it. Every test calls Setup before it sends anything. Setup
 * leaves an entry of its own among the recorded calls, which the first two tests clear away and
 * the last one expects.
 */
#include "Application/Scripts/AnalyticsSDK/AnalyticsSDKController.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Testing/FixedConsent.h"
#include "Application/Tests/AnalyticsSDK/RecordingAnalyticsSDK.h"
#include "Engine/Engine.h"

#include <gmock/gmock.h>

namespace Corvalenta::Application
{
namespace
{
using namespace AnalyticsParameters;
using testing::AllOf;
using testing::ElementsAre;
using testing::EndsWith;
using testing::HasSubstr;
using testing::StartsWith;

class AnalyticsSDK : public testing::Test
{
protected:
    AnalyticsSDK()
    {
        _engine.Logged.Subscribe(_engine.EndToken(), [this](const LogEntry& entry) { Log.push_back(entry.Text); });
    }

    // Declared first, so the engine exists before the services below are made and outlives them.
    Engine _engine;
    std::vector<std::string> Log;
    Owned<FixedConsent> Consent = MakeOwned<FixedConsent>();
    Owned<RecordingAnalyticsSDK> Service = MakeOwned<RecordingAnalyticsSDK>();
    Owned<AnalyticsSDKController> Controller = MakeOwned<AnalyticsSDKController>(*Consent, *Service);
};

std::string Repeat(std::string_view text, int count)
{
    std::string result;
    while (count-- > 0)
    {
        result += text;
    }
    return result;
}

// Names may have 40 characters and values 100, and texts of exactly that length pass without a
// warning. All cases use the same controller, one after the other.
TEST_F(AnalyticsSDK, TextsAreCutToWhatTheServiceAccepts)
{
    const std::string fish = "\U0001F41F"; // two units of UTF-16
    // In the case about whole characters, "v" and 50 fish make 1 + 2 * 50 = 101 units. A cut at
    // 100 would split the last fish, so 49 fish are sent, which makes 99 units.
    const struct
    {
        const char* Name;
        AnalyticsEvent Event;
        std::string Sent;
        // Each part must occur in the log entry at the same position, and an empty list means that
        // nothing may be logged. The nameless parameter is therefore dropped silently.
        std::vector<std::string> Warning; // parts of it
    } cases[] = {
        {"all fit",
         {Repeat("n", 40), {Text(Repeat("p", 40), Repeat("v", 100)), Number("n", INT64_MIN), Fraction("f", 0.5)}},
         Repeat("n", 40) + R"( {")" + Repeat("p", 40) + R"(":")" + Repeat("v", 100) +
             R"(","n":-9223372036854775808,"f":0.5})",
         {}},
        {"long event name",
         {Repeat("n", 41)},
         Repeat("n", 40) + " {}",
         {"event name '" + Repeat("n", 41) + "' exceeds 40 characters and is truncated to " + Repeat("n", 40) +
          " before"}},
        {"long parameter value",
         {"e", {Text("p", Repeat("v", 101))}},
         R"(e {"p":")" + Repeat("v", 100) + R"("})",
         {"' for 'p' exceeds 100 characters"}},
        {"characters stay whole",
         {"e", {Text("p", "v" + Repeat(fish, 50))}},
         R"(e {"p":"v)" + Repeat(fish, 49) + R"("})",
         {"exceeds 100 characters"}},
        {"nameless parameter", {"e", {{.StringValue = "v"}, Number("n", 1)}}, R"(e {"n":1})", {}},
    };

    Controller->Setup({}).Forget();
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        Service->Calls.clear();
        Log.clear();
        Controller->SendEvent(c.Event);
        EXPECT_THAT(Service->Calls, ElementsAre(c.Sent));
        // An assertion and not an expectation, because the loop below indexes both lists.
        ASSERT_EQ(Log.size(), c.Warning.size());
        for (std::size_t i = 0; i < Log.size(); ++i)
        {
            EXPECT_THAT(Log[i], HasSubstr(c.Warning[i]));
        }
    }
}

// Names are cut to 24 characters and values to 36. The warning about the value still names the
// property by all its 25 characters, and filling in "no-value" is not logged.
TEST_F(AnalyticsSDK, PropertiesAreCutAndNeverEmpty)
{
    Controller->Setup({}).Forget();
    Service->Calls.clear();
    Controller->SetUserProperty({Repeat("n", 25), Repeat("v", 37)});
    Controller->SetUserProperty({"sounds", {}});
    EXPECT_THAT(Service->Calls, ElementsAre(Repeat("n", 24) + "=" + Repeat("v", 36), "sounds=no-value"));
    EXPECT_THAT(Log, ElementsAre(HasSubstr("exceeds 24 characters"), HasSubstr("for '" + Repeat("n", 25) + "'")));
}

// Setup completes in both cases and logs the reason, and the event then ends up in the log instead
// of the service. The second case sets up the same controller again, so an earlier failure must
// not hide the new one.
TEST_F(AnalyticsSDK, AServiceThatCannotBeUsedIsReportedAndTheGameGoesOn)
{
    const struct
    {
        std::string MissingDependency;
        bool IsBroken;
        const char* Error;
    } cases[] = {{"UnavailableUpdating", false, "Could not resolve all dependencies: UnavailableUpdating"},
                 {"", true, "setting up analytics: broken"}};
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Error);
        Log.clear();
        Service->Calls.clear();
        Service->MissingDependency = c.MissingDependency;
        Service->IsBroken = c.IsBroken;
        EXPECT_TRUE(Controller->Setup({}).IsDone());
        Controller->SendEvent({"start"});
        EXPECT_THAT(Service->Calls, ElementsAre("collect"));
        EXPECT_THAT(Log, ElementsAre(c.Error, AllOf(StartsWith("FirebaseSDKController Unable to send: "),
                                                    HasSubstr("start"), EndsWith(": No valid Firebase app."))));
    }
}
}
}
