#pragma once

#include "Application/Scripts/UI/UIHandle.h"
#include "Engine/Reactive/Property.h"
#include "Games/GameHub/Scripts/IGameHubEngine.h"
#include "Games/GameHub/Scripts/Model/HouseState.h"

#include <string_view>
#include <utility>

namespace Corvalenta::Application
{
class IGameInfoProvider;
class IGameUnlockingController;
class IHighlightController;
class ITimeController;
}

namespace Corvalenta::GameHub
{
// The screen with the cards over all rooms of the house.
class GameRoomTooltipOverlayUIHandle final : public Application::UIHandle
{
public:
    class ICallbacks
    {
    public:
        virtual void OnAssignGame(const RoomState& room) = 0;
        virtual void OnPlayGame(const RoomState& room) = 0;
        virtual void OnRemoveGame(const RoomState& room) = 0;
        virtual void OnBuildRoom(const RoomState& room) = 0;
        virtual void OnSkipRoomUnlock(const RoomState& room) = 0;
        virtual void OnWatchAd(const RoomState& room) = 0;

    protected:
        ~ICallbacks() = default;
    };

    // All references must stay valid while the screen is shown.
    struct Contents
    {
        const HouseState& House;
        const IGameHubEngine& HubEngine;
        int SkipTimerCost = 0;
        const Application::IGameUnlockingController& GameUnlocking;
        const Application::IGameInfoProvider& Games;
        // The room whose card is open.
        ReadOnlyProperty<const RoomState*> CurrentRoom;
        // The three `...HighlightRequired` refer to the card that is open at that moment.
        ReadOnlyProperty<bool> IsAssignButtonHighlightRequired;
        ReadOnlyProperty<bool> IsPlayButtonHighlightRequired;
        ReadOnlyProperty<bool> IsBuildButtonHighlightRequired;
        ReadOnlyProperty<bool> IsAdAvailable;
        // While this is false, an empty room does not ask for a game.
        ReadOnlyProperty<bool> HasGameToOffer;
        Application::IHighlightController& Highlights;
        const Application::ITimeController& Time;
        ICallbacks& Callbacks;
    };

    explicit GameRoomTooltipOverlayUIHandle(Contents contents) : Shown(std::move(contents)) {}

    std::string_view AddressableKey() const override { return "GameHub/GameRoomTooltipOverlayUI"; }
    bool IsBlockingLowerUI() const override { return false; }

    const Contents Shown;
};
}
