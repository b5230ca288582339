/*
 * Checks that a controller tells a social SDK as much as the player's consent allows, and that it
 * turns the SDK's answer about an app link into a link or a reason for having none. The consent,
 * the SDK and the focus are simple test classes, so a test changes them directly and compares the
 * recorded calls or the returned answer.
 */
#include "Application/Scripts/ApplicationPause/IApplicationPauseController.h"
#include "Application/Scripts/SocialSDK/ISocialSDK.h"
#include "Application/Scripts/SocialSDK/SocialSDKController.h"
#include "Application/Testing/FixedConsent.h"
#include "Engine/Engine.h"
#include "Engine/Tasks/Flows.h"

#include <gmock/gmock.h>

namespace Corvalenta::Application
{
namespace
{
class RecordingSocialSDK final : public Service, public ISocialSDK
{
public:
    bool IsInitialized() const override { return _isInitialized; }
    Task<> Initialize(CancellationToken ct) override
    {
        // The flag is set and the task returned in the same call, so Init can get past the SDK
        // without a frame.
        _isInitialized = true;
        return {};
    }
    void ActivateApp() override { Calls.push_back("activate"); }
    void LogEvent(std::string name, std::optional<float> valueToSum,
                  std::map<std::string, std::string> parameters) override
    {
        // A missing value is written as -1 and a missing currency as nothing, so either would show
        // in the comparison. Indexing adds an absent key, but only to this call's own copy of the
        // map.
        Calls.push_back(fmt::format("{} {} {}", name, valueToSum.value_or(-1), parameters["fb_currency"]));
    }
    void LogPurchase(float amount, std::string currency) override {}
    Task<SocialAppLink> FetchDeferredAppLink(CancellationToken ct) override { co_return Link; }

    SocialAppLink Link;
    std::vector<std::string> Calls;

private:
    bool _isInitialized = false;
};

struct ScriptedPause final : IApplicationPauseController
{
    const ReadOnlyProperty<bool>& IsFocused() const override { return Focus; }
    void Setup() override {}

    Property<bool> Focus{true};
};
}

TEST(SocialSDK, HearsOfPlayersWhoHaveConsented)
{
    for (const bool hasConsent : {false, true})
    {
        SCOPED_TRACE(hasConsent);
        Engine engine;
        const auto consent = MakeOwned<FixedConsent>();
        consent->Analytics = hasConsent;
        const auto sdk = MakeOwned<RecordingSocialSDK>();
        ScriptedPause pause;
        const auto social = MakeOwned<SocialSDKController>(*consent, *sdk, pause);
        social->Init({}).Forget();
        // The service is activated at its start, and at each change of the focus.
        pause.Focus.Set(false);
        pause.Focus.Set(true);
        social->SendAdPaidEvent(0.0025f, "USD");
        const auto calls = hasConsent
                               ? std::vector<std::string>{"activate", "activate", "activate", "ad_paid 0.0025 USD"}
                               : std::vector<std::string>{};
        EXPECT_EQ(sdk->Calls, calls);

        // The same consent object is changed after Init, so the controller has to ask it again for
        // each call and not keep its first answer.
        consent->Analytics = false;
        pause.Focus.Set(false);
        social->SendAdPaidEvent(0.0025f, "USD");
        EXPECT_EQ(sdk->Calls, calls) << "a withdrawal counts at once";
    }
}

TEST(SocialSDK, KnowsTheLinkOfTheInstallationOrWhyNot)
{
    // Blank space alone counts as no link. An error wins over a link that comes with it: "down"
    // with the target "x" gives the error and no link.
    const struct
    {
        SocialAppLink Link;
        DeferredDeepLink Answer;
    } cases[] = {{{.TargetUrl = "link"}, {.Link = "link"}},
                 {{.TargetUrl = " \n"}, {.Error = "empty url"}},
                 {{.Error = "down", .TargetUrl = "x"}, {.Error = "down"}}};
    for (const auto& c : cases)
    {
        Engine engine;
        const auto consent = MakeOwned<FixedConsent>();
        const auto sdk = MakeOwned<RecordingSocialSDK>();
        ScriptedPause pause;
        const auto social = MakeOwned<SocialSDKController>(*consent, *sdk, pause);
        social->Init({}).Forget();
        // Set after Init, so a link fetched during Init would still be the empty one.
        sdk->Link = c.Link;
        DeferredDeepLink answer;
        Start(*social, [&](CancellationToken ct) -> Task<> { answer = co_await social->GetDeferredDeepLink(ct); });
        EXPECT_EQ(answer.Link, c.Answer.Link);
        EXPECT_EQ(answer.Error, c.Answer.Error);
    }
}
}
