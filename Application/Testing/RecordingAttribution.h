/*
 * Lets a test play the part of the link service and read back events as plain texts. Events of all
 * kinds go to one list in the order in which they arrive, and the answer about a link comes after
 * a delay that the test chooses.
 */
#pragma once

#include "Application/Scripts/AttributionSDK/IAttributionSDKController.h"
#include "Application/Scripts/SocialSDK/ISocialSDKController.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Flows.h"

#include <vector>

namespace Corvalenta::Application
{
// Stands in for two outside services at once. Collects the events that both receive. Both know of no link until a test
// sets `Answer`.
class RecordingAttribution final : public Service, public IAttributionSDKController, public ISocialSDKController
{
public:
    void Setup() override {}
    Task<> Init(CancellationToken ct) override { return {}; }
    Task<DeferredDeepLink> GetDeferredDeepLink(CancellationToken ct) override
    {
        // The cancellation token isn't passed on, so cancelling it doesn't shorten this wait.
        // `Answer` is read afterwards, which lets a test still change it during the delay.
        co_await Delay(SecondsToAnswer);
        co_return Answer;
    }
    void SendEvent(std::string name, std::map<std::string, std::string> parameters) override
    {
        // A map is sorted by key, so the text doesn't depend on the order in which parameters were
        // added: b=2 and a=1 give "name a=1 b=2".
        for (const auto& [key, value] : parameters)
        {
            name += " " + key + "=" + value;
        }
        Events.push_back(std::move(name));
    }
    void SendPurchaseEvent(float value, std::string currency) override { SendPaid("purchase", value, currency); }
    void SendAdPaidEvent(float value, std::string currency) override { SendPaid("ad_paid", value, currency); }

    double SecondsToAnswer = 0;
    DeferredDeepLink Answer;
    std::vector<std::string> Events;

private:
    void SendPaid(const char* name, float value, const std::string& currency)
    {
        // A purchase of 4.5 in USD becomes "purchase 4.5 USD".
        Events.push_back(fmt::format("{} {} {}", name, value, currency));
    }
};
}
