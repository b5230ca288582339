/*
 * Lets the player pick a friend and then shows whose house is being visited. The friends come from
 * the configuration: those with few enough rooms become rows, whose pictures are loaded before the
 * list opens, and one of the others may be named as the next goal. The choice is a pointer into
 * that configuration, and the visiting overlay takes such an entry as its host.
 */
#include "Games/GameHub/Scripts/Social/SocialController.h"

#include "Application/Scripts/GameUnlocking/IGameUnlockingController.h"
#include "Application/Scripts/Highlight/IHighlightController.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UIBlocker/IUIBlock.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Content/Asset.h"
#include "Engine/Scene/Node.h"
#include "Engine/Tasks/Flows.h"
#include "Games/GameHub/Scripts/Model/RoomGames.h"
#include "Games/GameHub/Scripts/UI/Screens.h"

#include <memory>
#include <utility>
#include <vector>

namespace Corvalenta::GameHub
{
Task<const SocialPlayerConfig*> SocialController::ShowAndSelectSocialPlayer(const HouseState& house,
                                                                            CancellationToken ct)
{
    const auto block = _uiBlocker.AddUIBlock(Application::UIBlockType::Blocked);
    const SocialConfig* const config = co_await _config.Get(ct);
    if (!config)
    {
        co_return nullptr;
    }

    std::vector<Task<SocialPlayerUIData>> loads;
    const SocialPlayerConfig* nextFriend = nullptr;
    for (const SocialPlayerConfig& player : config->PlayerFriends)
    {
        // Equal counts qualify. Among the rest the strict `<` keeps the earliest friend with the
        // fewest rooms: with 2 unlocked rooms and friends of 1, 4, 3 and 3 rooms, the first
        // becomes a row and `nextFriend` ends as the third.
        if (std::ssize(player.House.Rooms) <= house.UnlockedRoomCount())
        {
            loads.push_back(LoadUIDataFromPlayer(player, ct));
        }
        else if (!nextFriend || player.House.Rooms.size() < nextFriend->House.Rooms.size())
        {
            nextFriend = &player;
        }
    }
    std::vector<SocialPlayerUIData> rows = co_await WhenAll(std::move(loads));
    // The tutorial sends players with a single game to a friend.
    const bool shouldHighlightFirstPlayer = GetUnlockedRoomGames(_gameUnlocking).size() < 2;
    const auto handle = std::make_shared<SocialPlayerListUIHandle>(std::move(rows), nextFriend,
                                                                   shouldHighlightFirstPlayer, _highlights);

    _analytics.SendVisitPlayerListShow();
    co_await _ui.AwaitUI(handle, ct);
    // A missing result counts the same as a closed list, so both reach the analytics as false.
    const SocialPlayerConfig* const chosen = handle->Result().value_or(nullptr);
    _analytics.SendVisitPlayerListResult(chosen != nullptr);
    co_return chosen;
}

Task<> SocialController::OpenVisitingOverlayUIAndWaitUntilShown(const SocialPlayerConfig& host, CancellationToken ct)
{
    // The base is private, so the conversion must happen here, inside the class;
    // `std::make_shared` could not do it.
    ICallbacks& callbacks = *this;
    return OpenAndWaitUntilShown(_ui, std::make_shared<VisitingSocialPlayerUIHandle>(host, callbacks), std::move(ct));
}

Task<SocialPlayerUIData> SocialController::LoadUIDataFromPlayer(const SocialPlayerConfig& player, CancellationToken ct)
{
    // The friend has a game in each room.
    const bool hasNewGames = player.House.Rooms.size() > GetUnlockedRoomGames(_gameUnlocking).size();
    const Asset<Node> avatar = co_await player.Avatar.Load();
    const Asset<Node> flag = co_await player.Flag.Load();
    co_return SocialPlayerUIData{&player, avatar, flag, hasNewGames};
}
}
