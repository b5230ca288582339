#pragma once

#include "Application/Scripts/UI/UIHandle.h"
#include "Engine/Random/Random.h"
#include "Engine/Reactive/Event.h"
#include "Engine/Services/Service.h"
#include "Games/GameHub/Scripts/Model/HouseState.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Corvalenta::Application
{
class IGameInfoProvider;
}

namespace Corvalenta::GameHub
{
std::string DrawVisitorName(Random& random);

// Draws the lines that guests say from time to time. They say nothing in a friend's house, nor in a room without a
// known game.
class VisitorCallouts final : public Service
{
public:
    VisitorCallouts(const Application::IGameInfoProvider& games, Random& random) : _games(games), _random(random) {}

    const Event<std::string>& Messages() const { return _visitorCalloutMessages; }

    void TryCreateCalloutAtDesk(const HouseState& house, const VisitorState& visitor);
    void TryCreateCalloutOnGameStart(const HouseState& house, const VisitorState& visitor, const RoomState& room);
    void TryCreateCalloutOnGameInterval(const HouseState& house, const VisitorState& visitor, const RoomState& room);
    void TryCreateCalloutOnGameLeft(const HouseState& house, const VisitorState& visitor, const RoomState& room);

private:
    struct Callout
    {
        float Below = 0; // this line is said if the random number is below, and no line before it was said
        std::string Message;
    };

    void QueueOneOf(const std::vector<Callout>& callouts);
    std::optional<std::string> GetRichTextGameName(const HouseState& house, const RoomState& room) const;

    const Application::IGameInfoProvider& _games;
    Random& _random;
    Event<std::string> _visitorCalloutMessages;
};

// Shows one message at a time. Messages that arrive meanwhile are dropped.
class VisitorCalloutUIHandle final : public Application::UIHandle
{
public:
    explicit VisitorCalloutUIHandle(const Event<std::string>& messages) : Messages(messages) {}

    std::string_view AddressableKey() const override { return "GameHub/VisitorCalloutUI"; }
    bool IsBlockingLowerUI() const override { return false; }

    const Event<std::string>& Messages;
};
}
