/*
 * Checks how the attribution controller finds the link that led to an installation, and how
 * consent decides what it passes on. A scripted service keeps the listener it is given, and the
 * test then calls that listener as the real service would. The link may come from two reports, the
 * direct one first and the conversion data after it. The last test covers the controller that
 * turns purchases and ads into named events with texts as parameters.
 */
#include "Application/Scripts/AttributionSDK/AttributionEventsController.h"
#include "Application/Scripts/AttributionSDK/AttributionSDKController.h"
#include "Application/Scripts/OutsideServices/ServiceSettings.h"
#include "Application/Testing/FixedConsent.h"
#include "Application/Testing/RecordingAttribution.h"
#include "Engine/Engine.h"

#include <gmock/gmock.h>

namespace Corvalenta::Application
{
namespace
{
class ScriptedAttributionSDK final : public Service, public IAttributionSDK
{
public:
    // Keeps a pointer without owning the listener, so it may be called only while the controller
    // that passed it is alive.
    void Initialize(const std::string& developerKey, IAttributionListener& listener) override { Listener = &listener; }
    void SubscribeForDeepLinks() override {}
    void Start() override { IsStarted = true; }
    void SendEvent(std::string name, std::map<std::string, std::string> parameters) override { ++EventCount; }

    IAttributionListener* Listener = nullptr;
    bool IsStarted = false;
    int EventCount = 0;
};
}

// A direct link wins, and a direct value that is no text ends the search with an error. When the
// direct report has no value, the conversion data decides: its link, its own error, or "No deep
// link value".
TEST(AttributionSDK, FindsTheLinkOfTheInstallationInWhateverTheServiceReports)
{
    using enum DeepLinkStatus;
    const std::optional<std::string> none;
    const struct
    {
        const char* Name;
        DeepLinkStatus Status;
        const char* DeepLink;   // empty: no data
        const char* Conversion; // an object, or an error
        std::optional<std::string> Link;
        std::optional<std::string> Error; // "UDL" stands for the direct link, and "OCD" for the conversion data
    } cases[] = {
        {"direct", Found, R"({"deep_link_value":"quellmoor://games/a"})", "", "quellmoor://games/a", none},
        {"direct, no text", Found, R"({"deep_link_value":7})", "", none, "UDL Not a string"},
        {"conversion", NotFound, "", R"({"deep_link_value":"link"})", "link", none},
        {"conversion, no text", NotFound, "", R"({"deep_link_value":null})", none, "OCD Not a string"},
        {"nothing", Found, "", "{}", none, "No deep link value"},
        {"conversion is no object", Found, "{}", "{broken", none, "No deep link value"},
        {"conversion failed", Error, "", "no server", none, "no server"},
    };
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        // Everything is made anew for each case, so no report of one case can answer the next.
        Engine engine;
        const auto consent = MakeOwned<FixedConsent>();
        const auto sdk = MakeOwned<ScriptedAttributionSDK>();
        const ServiceSettings settings;
        const auto controller = MakeOwned<AttributionSDKController>(*consent, *sdk, settings);
        controller->Setup();
        EXPECT_TRUE(sdk->IsStarted);

        DeferredDeepLink answer;
        // The question is asked before the service has reported anything, so the answer is filled
        // in while the frames below run.
        Start(*controller,
              [&](CancellationToken ct) -> Task<> { answer = co_await controller->GetDeferredDeepLink(ct); });
        const std::string deepLink = c.DeepLink;
        const Json data = deepLink.empty() ? Json() : Json::Parse(deepLink);
        // Without data the listener gets a null pointer even if the status is Found, as in the
        // case "nothing".
        sdk->Listener->OnDeepLinking(c.Status, deepLink.empty() ? nullptr : &data);
        engine.RunFrame();
        // Only the first character decides, so "{broken" arrives as a success that cannot be
        // parsed. An empty text is reported as a failure.
        if (c.Conversion[0] == '{')
        {
            sdk->Listener->OnConversionDataSuccess(c.Conversion);
        }
        else
        {
            sdk->Listener->OnConversionDataFail(c.Conversion);
        }
        engine.RunFrame();
        EXPECT_EQ(answer.Link, c.Link);
        EXPECT_EQ(answer.Error, c.Error);
    }
}

// Without consent the service is still initialized and given its listener, but it is not started.
TEST(AttributionSDK, IsNotStartedWithoutConsent)
{
    Engine engine;
    const auto consent = MakeOwned<FixedConsent>();
    consent->Analytics = false;
    const auto sdk = MakeOwned<ScriptedAttributionSDK>();
    const ServiceSettings settings;
    // The controller lives only until the end of this statement, so Listener can be compared with
    // null afterwards but must not be called.
    MakeOwned<AttributionSDKController>(*consent, *sdk, settings)->Setup();
    EXPECT_TRUE(sdk->Listener);
    EXPECT_FALSE(sdk->IsStarted);
}

// Consent is looked up for each event. The first pass sends one, and the second must leave the
// count at 1.
TEST(AttributionSDK, HearsNothingMoreAfterAWithdrawalOfConsent)
{
    Engine engine;
    const auto consent = MakeOwned<FixedConsent>();
    const auto sdk = MakeOwned<ScriptedAttributionSDK>();
    const ServiceSettings settings;
    const auto controller = MakeOwned<AttributionSDKController>(*consent, *sdk, settings);
    controller->Setup();
    for (const bool hasConsent : {true, false})
    {
        consent->Analytics = hasConsent;
        controller->SendEvent("event", {});
        EXPECT_EQ(sdk->EventCount, 1);
    }
}

TEST(AttributionEvents, CarryMoneyAndAmountsAsTexts)
{
    const auto sdk = MakeOwned<RecordingAttribution>();
    const auto events = MakeOwned<AttributionEventsController>(*sdk);
    // A quarter has an exact binary form, so the expected text does not depend on rounding.
    events->SendRewardedAdPaidEvent(0.25f, "USD");
    events->SendPremiumCurrencySpend(1200);
    events->SendWatchInterstitialAd("home");
    EXPECT_THAT(sdk->Events,
                testing::ElementsAre("rewarded_ad_paid af_currency=USD af_revenue=0.25",
                                     "af_spent_credits af_quantity=1200", "watch_interstitial_ad placement=home"));
}
}
