#pragma once

#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Engine/Services/Service.h"

namespace Corvalenta::Application
{
// Stands in for analytics in tests, and collects each event as a text such as "start_game game_id=home count=2".
class AnalyticsReports final : public Service, public IAnalyticsController
{
public:
    void SendEvent(const AnalyticsEvent& event) override
    {
        std::string text = event.Name.value_or("");
        for (const AnalyticsParameter& parameter : event.Parameters)
        {
            text += " " + parameter.ToString().substr(std::string_view("AnalyticsParameter: ").size());
        }
        Events.push_back(text);
    }
    void SetUserProperty(const AnalyticsUserProperty& property) override
    {
        UserProperties.push_back(property.Name.value_or("") + "=" + property.Value.value_or(""));
    }

    std::vector<std::string> Events;
    std::vector<std::string> UserProperties;
};
}
