/*
 * Gives tests an advertising service that they steer through public fields. A test sets the
 * fields, the methods answer from them, and Settings and Loaded record what has happened. Loads
 * share ownership of each advertisement with the caller, so that a test can find the visible one
 * through Shown and raise its events. Cancellation tokens are ignored, so a cancelled load still
 * arrives.
 */
#pragma once

#include "Application/Scripts/Ads/SDK/IAdSDK.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Waits.h"

#include <fmt/format.h>
#include <vector>

namespace Corvalenta::Application
{
class ScriptedAd final : public IAd
{
public:
    bool CanShow() const override { return IsReady; }
    void Show() override { IsShown = true; }
    // Leaves IsShown as it is, which is why ScriptedAdSDK::Shown checks both flags.
    void Destroy() override { IsDestroyed = true; }

    bool IsReady = true;
    bool IsShown = false;
    bool IsDestroyed = false;
};

// Stands in for the outside service. Each load ends at once, unless a test sets `SecondsToLoad`. The test itself raises
// the events of the advertisement that is shown.
class ScriptedAdSDK final : public Service, public IAdSDK
{
public:
    void SetNetworkConsent(AdNetwork network, std::string key, std::string value) override
    {
        Settings.push_back(fmt::format("network {} {}={}", static_cast<int>(network), key, value));
    }
    void SetRequestConfiguration(AdRequestConfiguration configuration) override {}
    Task<std::optional<AdFormError>> UpdateConsentInformation(bool isUnderAge, CancellationToken ct) override
    {
        co_return ConsentError;
    }
    bool IsConsentFormAvailable() const override { return FormsToShow > 0; }
    AdConsentStatus ConsentStatus() const override
    {
        return FormsToShow > 0 ? AdConsentStatus::Required : AdConsentStatus::Obtained;
    }
    Task<std::optional<AdFormError>> LoadConsentForm(CancellationToken ct) override { co_return std::nullopt; }
    Task<std::optional<AdFormError>> ShowConsentForm(CancellationToken ct) override
    {
        // At 0 the status changes from Required to Obtained, and no form is available any more.
        --FormsToShow;
        co_return std::nullopt;
    }
    Task<> Initialize(CancellationToken ct) override
    {
        // This is no coroutine, so the exception leaves the call itself and not the returned task.
        // An empty task counts as done.
        return IsBroken ? throw std::runtime_error("broken") : Task<>();
    }
    Task<LoadedAd> Load(AdKind kind, std::string unitId, CancellationToken ct) override
    {
        // LoadError is read only after this wait, so an error set in the meantime still applies to
        // the running load.
        co_await Delay(SecondsToLoad);
        if (!LoadError.empty())
        {
            co_return LoadedAd{.Error = LoadError};
        }
        Loaded.push_back(std::make_shared<ScriptedAd>());
        co_return LoadedAd{.Ad = Loaded.back(), .Error = ""};
    }

    // The first advertisement that was shown and not yet destroyed. Throws if there is none, so a
    // test cannot raise events on one that is not visible.
    ScriptedAd& Shown() const
    {
        for (const auto& ad : Loaded)
        {
            if (ad->IsShown && !ad->IsDestroyed)
            {
                return *ad;
            }
        }
        throw std::logic_error("No ad is shown.");
    }

    std::optional<AdFormError> ConsentError;
    int FormsToShow = 0; // until the player has given the required answer
    bool IsBroken = false;
    double SecondsToLoad = 0;
    std::string LoadError;
    std::vector<std::string> Settings; // such as "network 1 consent=true", for each call of `SetNetworkConsent`
    std::vector<std::shared_ptr<ScriptedAd>> Loaded;
};
}
