#pragma once

#include <string>

namespace Corvalenta::Shared
{
// The three moments of a tutorial's highlight: it was raised, the player pressed it, and he came back from that view.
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
