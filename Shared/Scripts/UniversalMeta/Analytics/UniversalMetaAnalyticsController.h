/*
 * Turns each step of the highlight tutorials into a fixed event name and passes it to the private
 * `Send`, which adds the game's id and sends the event.
 */
#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Engine/Services/Service.h"
#include "Shared/Scripts/UniversalMeta/Analytics/IUniversalMetaAnalyticsController.h"

#include <optional>

namespace Corvalenta::Application
{
class IAnalyticsController;
}

namespace Corvalenta::Shared
{
class UniversalMetaAnalyticsController final : public Service, public IUniversalMetaAnalyticsController
{
public:
    UniversalMetaAnalyticsController(Application::IAnalyticsController& analytics, Application::GameId gameId)
        : _analytics(analytics), _gameId(std::move(gameId))
    {
    }

    void SendHighlightMissionRoadStart(std::string source) override
    {
        Send("s_um_highlight_mission_road_start", source);
    }
    void SendHighlightMissionRoadPress(std::string source) override
    {
        Send("s_um_highlight_mission_road_press", source);
    }
    void SendHighlightMissionRoadReturn(std::string source) override
    {
        Send("s_um_highlight_mission_road_return", source);
    }
    void SendHighlightBoostPassStart(std::string source) override { Send("s_um_highlight_boost_pass_start", source); }
    void SendHighlightBoostPassPress(std::string source) override { Send("s_um_highlight_boost_pass_press", source); }
    void SendHighlightBoostPassReturn(std::string source) override { Send("s_um_highlight_boost_pass_return", source); }
    /* The game selection has no source, so `Send` falls back to its empty default and the event
       carries the game's id alone. */
    void SendHighlightGameSelectionStart() override { Send("s_um_highlight_game_selection_start"); }
    void SendHighlightGameSelectionPress() override { Send("s_um_highlight_game_selection_press"); }
    void SendHighlightGameSelectionReturn() override { Send("s_um_highlight_game_selection_return"); }

private:
    /* An empty optional leaves the source out of the event, whereas an empty string would still be
       added as a source. */
    void Send(const char* name, std::optional<std::string> source = {});

    /* Held by reference, so the analytics controller must outlive this service. */
    Application::IAnalyticsController& _analytics;
    /* Set once by the constructor, so all events of one instance carry the same id. */
    Application::GameId _gameId;
};
}
