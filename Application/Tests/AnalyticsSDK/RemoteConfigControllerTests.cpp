/*
 * Checks how the remote config controller reports the outcome of a fetch and which value it
 * returns for a key. Failures come from a scripted server, while values come from a local server
 * that reads a JSON file in a temporary folder. The controller also gets a real analytics
 * controller over a recording service, so the events about failures can be compared as texts.
 * Values are checked in the order of a game's start: before the setup, with defaults, and after a
 * fetch.
 */
#include "Application/Scripts/AnalyticsSDK/RemoteConfigController.h"

#include "Application/Scripts/AnalyticsSDK/AnalyticsSDKController.h"
#include "Application/Scripts/AnalyticsSDK/LocalRemoteConfigSDK.h"
#include "Application/Testing/FixedConsent.h"
#include "Application/Tests/AnalyticsSDK/RecordingAnalyticsSDK.h"
#include "Engine/Engine.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Testing/TemporaryFolder.h"

#include <gmock/gmock.h>

namespace Corvalenta::Application
{
namespace
{
using testing::ElementsAre;

// A server without any values, whose fetch ends as the test decides.
class FailingServer final : public Service, public IRemoteConfigSDK
{
public:
    Task<> SetDefaults(RemoteConfigDefaults defaults, CancellationToken ct) override { return {}; }
    // OnFetch must be set before a fetch, since calling an empty std::function throws
    // std::bad_function_call. It may throw too, which is how the cases for exceptions work.
    Task<RemoteConfigFetch> Fetch(TimeSpan cacheExpiration, CancellationToken ct) override { co_return OnFetch(); }
    Task<> Activate(CancellationToken ct) override { return {}; }
    std::vector<std::string> Keys() const override { return {}; }
    std::string GetText(std::string_view key) const override { return {}; }
    double GetNumber(std::string_view key) const override { return 0; }
    bool GetFlag(std::string_view key) const override { return false; }

    std::function<RemoteConfigFetch()> OnFetch;
};

struct RemoteConfig : testing::Test
{
    // Declared first, so it is there before the services are made and is destroyed after them.
    Engine Game;
    Owned<FixedConsent> Consent = MakeOwned<FixedConsent>();
    Owned<RecordingAnalyticsSDK> Analytics = MakeOwned<RecordingAnalyticsSDK>();
    Owned<AnalyticsSDKController> AnalyticsController = MakeOwned<AnalyticsSDKController>(*Consent, *Analytics);
};

// A failed fetch passes its reason on, and both the status and the event carry it. A pending one
// sets a flag and drops its text "Invalid". A status outside the enum, such as 7, counts as a
// failure with a fixed reason. Exceptions send no event: a RemoteConfigError is replaced by a
// general message, so "down" does not appear, while other exceptions keep their own text.
TEST_F(RemoteConfig, EachFailureIsReportedAsWhatItWas)
{
    using enum RemoteConfigFetchStatus;
    const struct
    {
        const char* Name;
        std::function<RemoteConfigFetch()> OnFetch;
        RemoteConfigSetupStatus Status;
        std::vector<std::string> Events;
    } cases[] = {
        {"throttled",
         [] { return RemoteConfigFetch{Failure, "Throttled"}; },
         {.FailureReason = "Throttled"},
         {R"(remote_config_setup_failure {"error":"Throttled"})"}},
        {"pending",
         [] { return RemoteConfigFetch{Pending, "Invalid"}; },
         {.Pending = true},
         {"remote_config_setup_was_pending {}"}},
        {"unknown",
         [] { return RemoteConfigFetch{RemoteConfigFetchStatus(7)}; },
         {.FailureReason = "Unhandled Last Fetch Status"},
         {R"(remote_config_setup_failure {"error":"Unhandled Last Fetch Status"})"}},
        {"service",
         []() -> RemoteConfigFetch { throw RemoteConfigError("down"); },
         {.Exception = "Connecting to Firebase failed"},
         {}},
        {"program", []() -> RemoteConfigFetch { throw std::runtime_error("oops"); }, {.Exception = "oops"}, {}},
    };

    const auto server = MakeOwned<FailingServer>();
    const auto config = MakeOwned<RemoteConfigController>(*AnalyticsController, *server);
    AnalyticsController->Setup({}).Forget();
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        // Also removes the "collect" that Setup has recorded before the first case.
        Analytics->Calls.clear();
        server->OnFetch = c.OnFetch;
        RemoteConfigSetupStatus status;
        // The result is read right after Start without running a frame, so a fetch that is
        // answered at once must also be reported at once.
        Start(*config, [&](CancellationToken ct) -> Task<> { status = co_await config->SetupRemoteConfigs({}, ct); });
        EXPECT_EQ(status, c.Status);
        EXPECT_EQ(Analytics->Calls, c.Events);
    }
}

// The file overrides the default of "game_hub" but has no "early", which therefore keeps its
// default. An empty text is a value of its own, and only a key that neither side knows gives
// nullopt.
TEST_F(RemoteConfig, ValuesOfTheServerReplaceDefaultsAndAreReadAsWhatTheyAre)
{
    const TemporaryFolder folder;
    Files files{folder.Path()};
    files.Write(LocalRemoteConfigSDK::FileName, R"({"game_hub":true,"speed":1.5,"promoted_games":"","order":"abc"})");
    const auto server = MakeOwned<LocalRemoteConfigSDK>(files);
    const auto config = MakeOwned<RemoteConfigController>(*AnalyticsController, *server);
    const IRemoteConfigController& values = *config;
    EXPECT_EQ(values.GetBooleanValue("game_hub"), std::nullopt) << "the service is not there yet";

    AnalyticsController->Setup({}).Forget();
    config->SetupDefaults({{"game_hub", false}, {"early", false}}, {}).Forget();
    EXPECT_EQ(values.GetBooleanValue("game_hub"), false);

    config->SetupRemoteConfigs({{"game_hub", false}, {"early", false}}, {}).Forget();
    EXPECT_EQ(values.GetBooleanValue("game_hub"), true);
    EXPECT_EQ(values.GetBooleanValue("early"), false);
    EXPECT_EQ(values.GetDoubleValue("speed"), 1.5);
    EXPECT_EQ(values.GetStringValue("promoted_games"), "");
    EXPECT_EQ(values.GetStringValue("unknown"), std::nullopt);
    EXPECT_EQ(MakeOwned<LocalRemoteConfigSDK>(files)->GetNumber("speed"), 1.5) << "after a restart, without a fetch";

    // Subscribed only now, so the list holds nothing from the setup and the reads above.
    std::vector<std::string> log;
    Game.Logged.Subscribe(Game.EndToken(), [&](const LogEntry& entry) { log.push_back(entry.Text); });
    // Both reads of "abc" as a flag give nullopt. They differ only in the log, which stays empty
    // when exceptions are suppressed and names the key otherwise.
    EXPECT_EQ(values.GetBooleanValue("order", /*suppressExceptions=*/true), std::nullopt) << "a text is no flag";
    EXPECT_THAT(log, ElementsAre());
    EXPECT_EQ(values.GetBooleanValue("order"), std::nullopt);
    EXPECT_THAT(log, ElementsAre(testing::HasSubstr("order")));
}

// The first text is cut off, and the others are valid JSON but no objects. Each must lead to
// exactly one log entry with the name of the file.
TEST_F(RemoteConfig, ABrokenFileOfTheServerIsNamed)
{
    const TemporaryFolder folder;
    Files files{folder.Path()};
    const auto server = MakeOwned<LocalRemoteConfigSDK>(files);
    std::vector<std::string> log;
    Game.Logged.Subscribe(Game.EndToken(), [&](const LogEntry& entry) { log.push_back(entry.Text); });
    for (const char* text : {"{", "[1]", R"("game_hub")", "null"})
    {
        SCOPED_TRACE(text);
        log.clear();
        // The same server fetches each time, so it has to read the file anew.
        files.Write(LocalRemoteConfigSDK::FileName, text);
        server->Fetch({}, {}).Forget();
        EXPECT_THAT(log, ElementsAre(testing::HasSubstr(LocalRemoteConfigSDK::FileName)));
    }
}
}
}
