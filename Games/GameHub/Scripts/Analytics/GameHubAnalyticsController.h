/*
 * Offers one method for each event of the hub, so that callers never handle event names or
 * parameter lists. Events with details about rooms, players or currency are built in the source
 * file. The visit list and the tutorial steps need no more than a name, and are sent inline
 * through one private method. The only state is a reference to the analytics controller.
 */
#pragma once

#include "Application/Scripts/GameInitialization/GameId.h"
#include "Engine/Services/Service.h"
#include "Engine/Time/TimeSpan.h"

#include <string>

namespace Corvalenta::Application
{
class IAnalyticsController;
}

namespace Corvalenta::GameHub
{
// All events that the hub reports. Friends are identified by their names.
class GameHubAnalyticsController final : public Service
{
public:
    // Only the reference is kept, so the analytics controller must outlive this service.
    explicit GameHubAnalyticsController(Application::IAnalyticsController& analytics) : _analytics(analytics) {}

    // `softCurrencyBefore` is the player's money as it is displayed, without the coins that lie on the pad.
    void SendRoomUnlockComplete(int roomIndex, int softCurrencyCost, int softCurrencyBefore, TimeSpan buildDuration);
    // Here both amounts are premium currency, with the balance taken before the cost is paid.
    void SendRoomBuildSkip(int roomIndex, int premiumCurrencyCost, int premiumCurrencyBefore, TimeSpan buildTimeLeft);
    void SendRoomBuildComplete(int roomIndex);
    void SendRoomAssignGame(int roomIndex, const Application::GameId& gameId);
    void SendRoomRemoveGame(int roomIndex, const Application::GameId& gameId);
    void SendRoomPlayGame(int roomIndex, const Application::GameId& gameId);

    // Reports that the list is shown. The player's choice there is a separate event, sent by
    // `SendVisitPlayerListResult`.
    void SendVisitPlayerListShow() { Send("gh_visit_list_show"); }
    void SendVisitPlayerListResult(bool isVisiting);
    void SendVisitPlayer(const std::string& playerId);
    void SendVisitPlayerLike(const std::string& playerId);
    void SendVisitPlayerExit(const std::string& playerId);
    void SendCollectVisitorCurrency(int softCurrencyGained, int softCurrencyBefore);

    // Most tutorial steps have a pair of events, "start" and "end". Nothing here checks that they
    // come in pairs or in order, or that each is sent once: that is up to the caller.
    void SendTutorialStartFirstChest() { Send("gh_tut_start_first_chest"); }
    void SendTutorialCompleteFirstChest() { Send("gh_tut_end_first_chest"); }
    void SendTutorialStartUnlockFirstRoom() { Send("gh_tut_start_unlock_first_room"); }
    void SendTutorialCompleteUnlockFirstRoom() { Send("gh_tut_end_unlock_first_room"); }
    void SendTutorialStartBuildFirstRoom() { Send("gh_tut_start_build_first_room"); }
    void SendTutorialCompleteBuildFirstRoom() { Send("gh_tut_end_build_first_room"); }
    void SendTutorialStartAssignFirstGame() { Send("gh_tut_start_assign_first_game"); }
    void SendTutorialCompleteAssignFirstGame() { Send("gh_tut_end_assign_first_game"); }
    void SendTutorialStartPlayFirstGame() { Send("gh_tut_start_play_first_game"); }
    void SendTutorialCompletePlayFirstGame() { Send("gh_tut_end_play_first_game"); }
    void SendTutorialStartSecondChest() { Send("gh_tut_start_second_chest"); }
    void SendTutorialCompleteSecondChest() { Send("gh_tut_end_second_chest"); }
    void SendTutorialStartUnlockSecondRoom() { Send("gh_tut_start_unlock_second_room"); }
    void SendTutorialCompleteUnlockSecondRoom() { Send("gh_tut_end_unlock_second_room"); }
    void SendTutorialStartBuildSecondRoom() { Send("gh_tut_start_build_second_room"); }
    void SendTutorialCompleteBuildSecondRoom() { Send("gh_tut_end_build_second_room"); }
    // This step has its own event names with "try", which keeps it apart from the later step that
    // assigns the second game.
    void SendTutorialStartTryAssignSecondGame() { Send("gh_tut_start_try_assign_second_game"); }
    void SendTutorialCompleteTryAssignSecondGame() { Send("gh_tut_end_try_assign_second_game"); }
    void SendTutorialStartSendPlayerToExit() { Send("gh_tut_start_send_player_to_exit"); }
    void SendTutorialCompleteSendPlayerToExit() { Send("gh_tut_end_send_player_to_exit"); }
    // The event names leave out the "Guide" of the method names. Search for the string when
    // matching reports with code.
    void SendTutorialStartGuidePlayFriendsGame() { Send("gh_tut_start_play_friends_game"); }
    void SendTutorialCompleteGuidePlayFriendsGame() { Send("gh_tut_end_play_friends_game"); }
    void SendTutorialStartAssignSecondGame() { Send("gh_tut_start_assign_second_game"); }
    void SendTutorialCompleteAssignSecondGame() { Send("gh_tut_end_assign_second_game"); }
    // A single event with no counterpart for a start or an end.
    void SendTutorialShowCompleteMessage() { Send("gh_tut_show_complete_message"); }

private:
    // For events that consist of a name alone.
    void Send(const char* name);

    Application::IAnalyticsController& _analytics;
};
}
