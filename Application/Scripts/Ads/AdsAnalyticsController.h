/*
 * Declares the reporter that AdsController calls as it initializes, loads and shows
 * advertisements. Loads are reported by kind alone, views by kind and placement.
 */
#pragma once

#include "Application/Scripts/Ads/SDK/IAdSDK.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
class IAnalyticsController;
class IAttributionEventsController;

// Reports what the application does with advertisements. `placement` names the place in the game that asked for one.
class AdsAnalyticsController final : public Service
{
public:
    AdsAnalyticsController(IAnalyticsController& analytics, IAttributionEventsController& attribution)
        : _analytics(analytics), _attribution(attribution)
    {
    }

    void SendInitStart();
    void SendInitSuccess();
    void SendLoad(AdKind kind);
    void SendLoadSuccess(AdKind kind);
    void SendViewStart(AdKind kind, const std::string& placement);
    void SendViewComplete(AdKind kind, const std::string& placement) { SendView(kind, "complete", placement); }
    void SendViewFail(AdKind kind, const std::string& placement) { SendView(kind, "fail", placement); }

private:
    // Shared by the three view reports; the event text becomes the last part of the event's name.
    void SendView(AdKind kind, const char* event, const std::string& placement);

    // Both references are kept, not owned, so the services must outlive this object.
    IAnalyticsController& _analytics;
    IAttributionEventsController& _attribution;
};
}
