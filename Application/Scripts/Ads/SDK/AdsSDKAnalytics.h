/*
 * Turns the steps of consent, loading and showing into named analytics events. The public methods
 * choose a name, partly from the `AdKind`, and pass it to a private `Send` overload, together with
 * an error text where a step failed. The class keeps no state between calls, so the order of the
 * events is the order in which the caller reports the steps.
 */
#pragma once

#include "Application/Scripts/Ads/SDK/IAdSDK.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class IAnalyticsController;

// Reports every step of the advertising service: its start, the questions for consent, loads, shows and payments.
class AdsSDKAnalytics final : public Service
{
public:
    explicit AdsSDKAnalytics(IAnalyticsController& analytics) : _analytics(analytics) {}

    void SendInitStart() { Send("admob_init_start"); }
    void SendInitComplete() { Send("admob_init_complete"); }
    void SendUpdateConsent() { Send("admob_update_consent"); }
    void SendUpdateConsentError(std::string error) { Send("admob_update_consent_error", std::move(error)); }
    void SendLoadConsentForm() { Send("admob_load_consent_form"); }
    void SendLoadConsentFormError(std::string error) { Send("admob_load_consent_form_error", std::move(error)); }
    void SendShowConsentForm() { Send("admob_show_consent_form"); }
    void SendShowConsentFormError(std::string error) { Send("admob_show_consent_form_error", std::move(error)); }

    void SendPreloadStart(AdKind kind) { Send(Preload(kind) + "start"); }
    void SendPreloadError(AdKind kind, std::string error) { Send(Preload(kind) + "error", std::move(error)); }
    void SendPreloadSuccess(AdKind kind) { Send(Preload(kind) + "success"); }

    void SendClicked(AdKind kind) { Send(Video(kind) + "clicked"); }
    void SendPaid(AdKind kind, const AdPaidValue& value);
    void SendImpressionRecorded(AdKind kind) { Send(Video(kind) + "impression"); }
    void SendOpened(AdKind kind) { Send(Video(kind) + "opened"); }
    void SendClosed(AdKind kind) { Send(Video(kind) + "closed"); }
    void SendFailed(AdKind kind, std::string error) { Send(Video(kind) + "failed", std::move(error)); }

private:
    // The prefix ends in an underscore and the caller adds the step, so a rewarded load that
    // begins is sent as "admob_preload_video_start".
    static std::string Preload(AdKind kind)
    {
        return kind == AdKind::Rewarded ? "admob_preload_video_" : "admob_preload_interstitial_ad_";
    }
    // The wording differs from `Preload`: an interstitial is "interstitial_video" here and
    // "interstitial_ad" there, so neither prefix can be derived from the other.
    static std::string Video(AdKind kind)
    {
        return kind == AdKind::Rewarded ? "admob_rewarded_video_" : "admob_interstitial_video_";
    }
    void Send(std::string event);
    void Send(std::string event, std::string error);

    // Held by reference, so the controller must outlive this service.
    IAnalyticsController& _analytics;
};
}
