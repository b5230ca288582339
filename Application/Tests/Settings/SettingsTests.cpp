/*
 * Works the settings screen by touches and checks that a choice takes effect at once, is
 * remembered and is reported. The fixture is itself the analytics and the consent screens of the
 * controller under test, and both write into the one list `Told`, so the tests can compare the
 * order of events across them. Whether sound is on is judged by what reaches the engine's audio,
 * not only by the setting.
 */
#include "Application/Scripts/AddressableResources/AddressableResourcesProvider.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Application/Scripts/Haptics/HapticsController.h"
#include "Application/Scripts/SaveState/ApplicationSaveState.h"
#include "Application/Scripts/SaveState/SaveStateController.h"
#include "Application/Scripts/Settings/SettingsConfig.h"
#include "Application/Scripts/Settings/SettingsController.h"
#include "Application/Scripts/Settings/SettingsSaveState.h"
#include "Application/Scripts/Sounds/SoundsController.h"
#include "Application/Scripts/UserConsent/IUserConsentUIController.h"
#include "Application/Testing/ScreenTest.h"
#include "Engine/Audio/Audio.h"
#include "Engine/Platform/RecordingPlatform.h"

#include <gmock/gmock.h>

namespace Corvalenta::Application
{
namespace
{
using testing::ElementsAre;

class SettingsTest : public testing::Test,
                     protected ScreenTest,
                     public IAnalyticsController,
                     public IUserConsentUIController
{
protected:
    void SendEvent(const AnalyticsEvent& event) override { Told.push_back(*event.Name); }
    void SetUserProperty(const AnalyticsUserProperty& property) override
    {
        // Written as name=value, which tells properties apart from the plain names of events in
        // the same list.
        Told.push_back(*property.Name + "=" + *property.Value);
    }
    Task<> TryShowConsentUI(CancellationToken ct) override { return {}; }
    Task<> ShowEditGivenConsentUI(CancellationToken ct) override
    {
        Told.push_back("edit consent");
        // Kept so that a test can see whether closing the settings cancels the consent screen
        // opened from them.
        _consentScreen = ct;
        return {};
    }
    void OpenPrivacyPolicy() override { Told.push_back("open policy"); }

    // Plays one pop and tells whether the number of plays in the audio has grown. A pop that is
    // heard adds a play itself, so the count is taken anew on each call.
    bool IsHeard()
    {
        const std::size_t count = Game.Get<Audio>().Plays().size();
        Game.RunFrame();
        _soundsController->Play(_soundsController->DefaultPop(), 1, 1, ISoundsController::Source::FX3);
        return Game.Get<Audio>().Plays().size() > count;
    }

    std::vector<std::string> Told;
    CancellationToken _consentScreen;
    Owned<SaveStateController> _saveState = MakeOwned<SaveStateController>(Game.GetFiles(), Game.GetPlatform());
    Owned<SoundsController> _soundsController = MakeOwned<SoundsController>(Game.GetClock());
    AddressableResourcesProvider<SettingsConfig> _config{"Application/SettingsConfig"};
    // Built last, because it takes references to the members above; being destroyed first, it
    // never outlives them.
    Owned<SettingsController> _settings = MakeOwned<SettingsController>(UI, *this, *_saveState, *_soundsController,
                                                                        Haptics, *this, _config, Game.GetPlatform());
};

TEST_F(SettingsTest, ASwitchCountsAtOnceAndIsKeptWithoutTouchingTheOther)
{
    _soundsController->Setup({}).Forget();
    Advance(0.1);
    EXPECT_FALSE(IsHeard()) << "the saved settings are not applied yet";
    _settings->ApplyCurrentSettings();
    EXPECT_TRUE(IsHeard());

    _settings->ShowSettingsUI({}).Forget();
    Advance(1);
    SavePicture("Settings");
    Tap("SettingsUI/_soundsToggle");
    // The screen is still open here, so the switch works without waiting for it to close.
    EXPECT_FALSE(IsHeard());
    EXPECT_FALSE(_settings->AreSoundsEnabled());
    EXPECT_TRUE(_settings->AreHapticsEnabled());
    PressBack();
    EXPECT_FALSE(IsShown("SettingsUI/_soundsToggle"));
    // The switch reports both an event and the new value of the property, between the opening and
    // the closing of the screen.
    EXPECT_THAT(Told, ElementsAre("settings_open", "settings_sounds_disable", "sounds=False", "settings_close"));

    // The screen shows what was chosen, and one more touch turns the sounds on again.
    _settings->ShowSettingsUI({}).Forget();
    Advance(1);
    Tap("SettingsUI/_soundsToggle");
    EXPECT_TRUE(IsHeard());
}

TEST_F(SettingsTest, HelpAndPrivacyAreOneTouchAway)
{
    // The task is let go, since the test needs only the touches that follow, not the end of the
    // visit.
    _settings->ShowSettingsUI({}).Forget();
    Advance(1);
    EXPECT_EQ(TextOf("SettingsUI/_versionText"), "Version: 1.0.0");
    Tap("SettingsUI/_supportButton");
    Tap("SettingsUI/_privacyPolicyButton");
    Tap("SettingsUI/_revokeConsentButton");
    Tap("SettingsUI/_closeButton");
    EXPECT_FALSE(_consentScreen.IsCancelled()) << "what he has chosen there would be lost";
    EXPECT_THAT(Told, ElementsAre("settings_open", "settings_support", "settings_privacy_policy", "open policy",
                                  "settings_revoke_user_consent", "edit consent", "settings_close"));
    // Of the buttons touched, only support reaches the platform: the policy and the consent go to
    // the fixture, as `Told` has shown.
    EXPECT_THAT(dynamic_cast<RecordingPlatform&>(Game.GetPlatform()).Calls,
                ElementsAre("OpenUrl mailto:support@jollivast.example?subject=Jollivast%20Feedback"));
}
}
}
