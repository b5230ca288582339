/*
 * Checks how notifications are scheduled, reported and asked for, first against a scripted SDK and
 * then against the local one that draws its own prompt and banner. In the first fixture the real
 * controllers are stacked on ScriptedNotificationsSDK: sources give their notifications to
 * NotificationsController, which passes them through DeviceNotificationsController, and the fake
 * keeps them as lines of text. Analytics events end up in Reports, and the final answer to the
 * permission question in SaveState. The second fixture runs LocalNotificationsSDK on a temporary
 * folder and moves the clock between calls of Tick.
 */
#include "Application/Scripts/ApplicationPause/IApplicationPauseController.h"
#include "Application/Scripts/Notifications/DeviceNotificationsController.h"
#include "Application/Scripts/Notifications/INotificationsSDK.h"
#include "Application/Scripts/Notifications/LocalNotificationsSDK.h"
#include "Application/Scripts/Notifications/NotificationsAnalyticsController.h"
#include "Application/Scripts/Notifications/NotificationsController.h"
#include "Application/Scripts/RetentionsNotifications/RetentionNotificationsController.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/SaveStateController.h"
#include "Application/Scripts/Time/TimeController.h"
#include "Application/Scripts/UniversalBottomMetaBar/IUniversalBottomMetaBarController.h"
#include "Application/Testing/AnalyticsReports.h"
#include "Application/Testing/ScreenTest.h"
#include "Engine/Testing/TemporaryFolder.h"
#include "Utils/Values/BreadCrumb.h"

#include <gmock/gmock.h>

namespace Corvalenta::Application
{
namespace
{
using testing::ElementsAre;
using testing::IsEmpty;

// Sends nothing to a device: it writes down what it is told to schedule and answers questions from
// its public fields, which tests change before they act.
class ScriptedNotificationsSDK final : public Service, public INotificationsSDK
{
public:
    void RegisterChannel(NotificationChannel channel) override {}
    void Send(PlatformNotification notification, std::string channelId) override
    {
        // One line per notification in the order of sending: UTC time, channel, intent data and
        // large icon. Tests compare the whole list, so the order matters.
        Scheduled.push_back(notification.FireTime.ToString() + " " + channelId + " " + notification.IntentData + " " +
                            notification.LargeIcon);
    }
    // Sending appends, so only a cancel removes old entries. A list without duplicates shows that
    // the old schedule was dropped before the new one was sent.
    void CancelAll() override { Scheduled.clear(); }
    std::optional<std::string> LastIntentData() const override { return "retention_24"; }
    int ApiLevel() const override { return Level; }
    bool IsPermissionGranted() const override { return IsGranted; }
    Task<PermissionAnswer> RequestPermission(CancellationToken ct) override { co_return Answer; }

    int Level = 34; // the lowest at which players are asked
    bool IsGranted = false;
    PermissionAnswer Answer = PermissionAnswer::Granted;
    std::vector<std::string> Scheduled;
};

struct ScriptedFocus final : IApplicationPauseController
{
    const ReadOnlyProperty<bool>& IsFocused() const override { return Focus; }
    void Setup() override {}
    Property<bool> Focus{true};
};

struct ListedNotifications final : INotificationSource
{
    std::vector<Notification> CollectNotifications() override { return List; }
    std::vector<Notification> List;
};

class Notifications : public testing::Test, protected ScreenTest
{
protected:
    // The clock is set first, so whatever is scheduled during initialisation counts from noon.
    // Platform is initialised before Controller, which reaches the SDK through it.
    Notifications()
    {
        Game.GetClock().SetUtcNow(DateTime(2024, 2, 28, 12));
        Platform->Initialize();
        Controller->Initialize();
    }

    // The order of declaration matters: each object takes references to ones above it, so it is
    // built after them and destroyed before them.
    Owned<ScriptedNotificationsSDK> Service = MakeOwned<ScriptedNotificationsSDK>();
    ScriptedFocus Focus;
    Owned<TimeController> Time = MakeOwned<TimeController>(Game.GetClock());
    Owned<SaveStateController> SaveState = MakeOwned<SaveStateController>(Game.GetFiles(), Game.GetPlatform());
    Owned<AnalyticsReports> Reports = MakeOwned<AnalyticsReports>();
    Owned<NotificationsAnalyticsController> Analytics = MakeOwned<NotificationsAnalyticsController>(*Reports);
    Owned<DeviceNotificationsController> Platform = MakeOwned<DeviceNotificationsController>(*Service);
    Owned<NotificationsController> Controller =
        MakeOwned<NotificationsController>(*Platform, *Time, *SaveState, *Analytics, Blocker, UI, Focus);
};

TEST_F(Notifications, AreScheduledAnewWheneverThePlayerComesOrGoes)
{
    const auto retention = MakeOwned<RetentionNotificationsController>(*Controller, *Time);
    retention->Initialize();
    ListedNotifications rewards;
    const DateTime now = DateTime(2024, 2, 28, 13);
    // The first one is due exactly at the moment of return and is missing from the expected list,
    // so a time equal to now is already too late. The second is given as 08:01 at five hours
    // behind UTC and has to come out as 13:01Z.
    rewards.List = {{NotificationType::DailyReward, "now", "", now, "too late"},
                    {NotificationType::GameUnlock, "soon", "",
                     (now + TimeSpan::FromMinutes(1)).ToLocal(TimeSpan::FromHours(-5)), "unlock"}};
    Controller->RegisterNotificationSource(rewards);

    Focus.Focus.Set(false);
    // The clock moves while the player is away, so the return must count from 13:00 instead of
    // 12:00. The three reminders lie 24, 48 and 120 hours later; as 2024 is a leap year, the first
    // falls on 29 February and the last on 4 March.
    Game.GetClock().SetUtcNow(now);
    Focus.Focus.Set(true);
    EXPECT_THAT(Service->Scheduled, ElementsAre("2024-02-29T13:00:00Z Reminder retention_24 icon_l_generic",
                                                "2024-03-01T13:00:00Z Reminder retention_48 icon_l_generic",
                                                "2024-03-04T13:00:00Z Reminder retention_120 icon_l_generic",
                                                "2024-02-28T13:01:00Z Alarm unlock icon_l_generic"));

    Controller->UnRegisterNotificationSource(rewards);
    retention->Dispose();
    // With both sources gone the update has nothing to send, but it still has to cancel what was
    // scheduled before.
    Controller->UpdateNotifications();
    EXPECT_THAT(Service->Scheduled, IsEmpty());
}

TEST_F(Notifications, TellWhichOfThemBroughtThePlayerBack)
{
    // The source is the intent data that the fake SDK gives as the last one, retention_24.
    Controller->TrySendStartupSourceAnalytics();
    EXPECT_THAT(Reports->Events, ElementsAre("notification_startup source=retention_24"));
}

TEST_F(Notifications, AreAskedForUntilThereIsAFinalAnswer)
{
    // Events lists what follows the opening event, which is the same in each case and is put in
    // front inside the loop. IsFinal tells whether the save state must remember that the player
    // was asked.
    const struct
    {
        const char* Name;
        const char* Button;
        PermissionAnswer Answer;
        std::vector<std::string> Events;
        bool IsFinal;
    } cases[] = {
        {"declined",
         "_declineNotificationButton",
         PermissionAnswer::Granted,
         {"notification_ui_close source=a.b"},
         false},
        {"denied",
         "_acceptNotificationButton",
         PermissionAnswer::Denied,
         {"notification_ui_enable source=a.b", "notification_result source=a.b result=dismissed"},
         false},
        {"denied for good",
         "_acceptNotificationButton",
         PermissionAnswer::DeniedAndDontAskAgain,
         {"notification_ui_enable source=a.b", "notification_result source=a.b result=denied"},
         true},
    };
    // The cases share one fixture, so their order matters. The final answer has to come last,
    // because after it the window is not opened again.
    for (const auto& c : cases)
    {
        SCOPED_TRACE(c.Name);
        Reports->Events.clear();
        Service->Answer = c.Answer;
        // The two crumbs are joined with a dot in the reports: a.b.
        const Task<> asking = Controller->TryAskForPermission({"a", "b"}, {});
        Advance(1);
        PressBack(); // does not close the window
        SavePicture("NotificationPermissions");
        Tap(std::string("NotificationPermissionsWindow/") + c.Button);
        EXPECT_TRUE(asking.IsDone());
        std::vector<std::string> events = c.Events;
        events.insert(events.begin(), "notification_ui_open source=a.b");
        EXPECT_EQ(Reports->Events, events);
        EXPECT_EQ(SaveState->GetCurrentState().HasNotificationsBeenAsked, c.IsFinal);
    }
    // The answer is remembered by now, so the task is done at once, without a window to tap.
    EXPECT_TRUE(Controller->TryAskForPermission("again", {}).IsDone());
}

TEST_F(Notifications, AreNotWantedNowByWhoeverOpensAnotherTab)
{
    const Task<> asking = Controller->TryAskForPermission("a", {});
    Advance(1);
    // Closing the window this way is reported like a tap on the decline button, and the waiting
    // task must end too.
    UI.SendQuery(CloseTabUIs{});
    Advance(1);
    EXPECT_TRUE(asking.IsDone());
    EXPECT_THAT(Reports->Events, ElementsAre("notification_ui_open source=a", "notification_ui_close source=a"));
}

TEST_F(Notifications, AreNotAskedForOnOlderDevices)
{
    // One below the lowest level at which players are asked: the task is done at once and no
    // opening is reported.
    Service->Level = 33;
    EXPECT_TRUE(Controller->TryAskForPermission("a", {}).IsDone());
    EXPECT_THAT(Reports->Events, IsEmpty());
}

// A base class rather than members of the fixture, because bases are built before members and in
// the order they are listed. The folder and the files thus exist before ScreenTest and the SDK,
// and outlive both.
struct LocalFiles
{
    TemporaryFolder Folder;
    Files Data{Folder.Path()};
};

// On this machine: the prompt and the banner are screens of our own.
class LocalNotifications : private LocalFiles, public testing::Test, protected ScreenTest
{
protected:
    Owned<TimeController> Time = MakeOwned<TimeController>(Game.GetClock());
    Owned<LocalNotificationsSDK> Service = MakeOwned<LocalNotificationsSDK>(Data, Game.GetPreferences(), *Time);

    // A missing file reads as an empty string, while a written list without entries reads as "[]",
    // so the two can be told apart.
    std::string List() const { return Data.Read(LocalNotificationsSDK::FileName).value_or(""); }
};

TEST_F(LocalNotifications, AreListedAndShownToThoseWhoAllowThem)
{
    Game.GetClock().SetUtcNow(DateTime(2024, 2, 28, 12));
    // The handle lives until the end of the test, so the prompt has to take the tap in spite of
    // the block.
    const auto block = Blocker.AddUIBlock(UIBlockType::Blocked);
    const Task<PermissionAnswer> asking = Service->RequestPermission({});
    Advance(0.5);
    SavePicture("LocalPermissionPrompt");
    EXPECT_EQ(Game.GetClock().Delta(), 0) << "the game waits while the player cannot act";
    Tap("LocalPermissionPrompt/_allowButton");
    EXPECT_TRUE(asking.IsDone());
    EXPECT_TRUE(Service->IsPermissionGranted());

    Service->Send({.Title = "Come back", .Text = "We miss you", .FireTime = Time->UtcNow() + TimeSpan::FromSeconds(1)},
                  "Reminder");
    // The notification is due in one second, so this tick finds it still waiting and it must be in
    // the file. The tick after another 1.1 seconds is past that time and brings up the banner.
    Service->Tick();
    EXPECT_THAT(List(), testing::HasSubstr("Come back"));
    Advance(1.1);
    Service->Tick();
    Advance(1);
    SavePicture("LocalNotification");
    EXPECT_EQ(TextOf("LocalNotification/_titleText"), "Come back");
    Advance(5);
    EXPECT_FALSE(IsShown("LocalNotification/_titleText"));
    // Once shown, the notification must be gone from the file as well, leaving a list with no
    // entries.
    Service->Tick();
    EXPECT_EQ(List(), "[]");
}
}
}
