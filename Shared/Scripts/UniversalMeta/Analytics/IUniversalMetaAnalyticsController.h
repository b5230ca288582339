#pragma once

#include <string>

namespace Corvalenta::Shared
{
// Reports the three steps of each tutorial that highlights a button of the meta screen. Start: the highlight is shown.
// Press: the player has pressed the button. Return: the player has left the view that the button opened. At present
// only the games button has such a tutorial.
class IUniversalMetaAnalyticsController
{
public:
    virtual void SendHighlightMissionRoadStart(std::string source) = 0;
    virtual void SendHighlightMissionRoadPress(std::string source) = 0;
    virtual void SendHighlightMissionRoadReturn(std::string source) = 0;
    virtual void SendHighlightBoostPassStart(std::string source) = 0;
    virtual void SendHighlightBoostPassPress(std::string source) = 0;
    virtual void SendHighlightBoostPassReturn(std::string source) = 0;
    virtual void SendHighlightGameSelectionStart() = 0;
    virtual void SendHighlightGameSelectionPress() = 0;
    virtual void SendHighlightGameSelectionReturn() = 0;

protected:
    ~IUniversalMetaAnalyticsController() = default;
};
}
