/*
 * Plays through the consent screens with taps, the back key and cancellation, and compares what
 * the controller behind them has stored. The fixture joins a real consent controller, backed by
 * the preferences of the test's engine, with the UI controller and a platform that only records
 * the links it should open. `Kept` puts the stored state into one line, so each test checks all
 * three answers at once, including those that it did not touch.
 */
#include "Application/Scripts/OutsideServices/ServiceSettings.h"
#include "Application/Scripts/UserConsent/UserConsentController.h"
#include "Application/Scripts/UserConsent/UserConsentUIController.h"
#include "Application/Testing/ScreenTest.h"
#include "Engine/Files/Preferences.h"
#include "Engine/Platform/RecordingPlatform.h"

#include <gmock/gmock.h>

namespace Corvalenta::Application
{
namespace
{
constexpr const char* Everything = "analytics: true, legal age: true, personalized ads: true";

class UserConsentUI : public testing::Test, protected ScreenTest
{
protected:
    void ConsentToEverything() { _consent->SetConsent(true, true, true); }
    // Asks first whether the consent is outdated, since the single answers would read as plain
    // refusals where nobody has been asked.
    std::string Kept() const
    {
        return _consent->HasOutdatedConsent() ? "nothing"
                                              : fmt::format("analytics: {}, legal age: {}, personalized ads: {}",
                                                            _consent->HasConsentForAnalytics(), _consent->IsLegalAge(),
                                                            _consent->HasConsentForPersonalizedAds());
    }

    RecordingPlatform Platform;
    const ServiceSettings Settings{.PrivacyPolicyUrl = "https://privacy", .TermsOfServiceUrl = "https://terms"};
    Owned<UserConsentController> _consent = MakeOwned<UserConsentController>(Game.GetPreferences());
    // Built from the members above it, so it has to stay below them: members are initialized in
    // the order of their declaration.
    Owned<UserConsentUIController> Controller = MakeOwned<UserConsentUIController>(UI, *_consent, Platform, Settings);
};

TEST_F(UserConsentUI, IsAskedForOnceAndAcceptedAsAWhole)
{
    // The task is kept, and not forgotten, so that the test can tell when the player's answer has
    // ended it.
    const Task<> asking = Controller->TryShowConsentUI({});
    Advance(1);
    SavePicture("UserConsentAcceptTerms");
    // The back key is no answer: the screen stays, and the buttons below can still be tapped.
    PressBack();
    Tap("UserConsentAcceptTermsUI/_tosButton");
    Tap("UserConsentAcceptTermsUI/_privacyPolicyButton");
    EXPECT_THAT(Platform.Calls, testing::ElementsAre("OpenUrl https://terms", "OpenUrl https://privacy"));
    EXPECT_EQ(Kept(), "nothing");

    Tap("UserConsentAcceptTermsUI/_acceptAllButton");
    EXPECT_TRUE(asking.IsDone());
    EXPECT_EQ(Kept(), Everything);
    // With valid consent there is nothing to ask, so the task is done at once without any time
    // passing.
    EXPECT_TRUE(Controller->TryShowConsentUI({}).IsDone());
}

TEST_F(UserConsentUI, CanBeChosenOnlyByThoseOfLegalAge)
{
    const Task<> asking = Controller->TryShowConsentUI({});
    Advance(1);
    Tap("UserConsentAcceptTermsUI/_customizeButton");
    // Turned on once and left alone, this one ends as true. The analytics toggle is never touched
    // and ends as false, so both start turned off.
    Tap("UserConsentCustomizeUI/_personalizedAdsToggle");
    SavePicture("UserConsentCustomize");
    // Must not be accepted, as the legal age has not been confirmed yet.
    Tap("UserConsentCustomizeUI/_continueButton");
    Tap("UserConsentCustomizeUI/_legalAgeToggle");
    // The second tap takes the confirmation back, so continuing is refused again. Only the third
    // tap further down leaves it turned on.
    Tap("UserConsentCustomizeUI/_legalAgeToggle");
    Tap("UserConsentCustomizeUI/_continueButton");
    PressBack();
    EXPECT_EQ(Kept(), "nothing");

    Tap("UserConsentCustomizeUI/_legalAgeToggle");
    Tap("UserConsentCustomizeUI/_continueButton");
    EXPECT_TRUE(asking.IsDone());
    EXPECT_EQ(Kept(), "analytics: false, legal age: true, personalized ads: true");
}

TEST_F(UserConsentUI, IsEditedLaterWhicheverWayTheScreenIsLeft)
{
    constexpr bool analytics = true;
    _consent->SetConsent(analytics, /*isLegalAge=*/true, /*hasConsentForPersonalizedAds=*/false);
    Controller->ShowEditGivenConsentUI({}).Forget();
    Advance(1);
    SavePicture("UserConsentEdit");
    Tap("UserConsentEditUI/_analyticsToggle");
    // Leaving by the back key keeps the edit: analytics goes from true to false, while the other
    // two answers stay as they were.
    PressBack();
    EXPECT_EQ(Kept(), "analytics: false, legal age: true, personalized ads: false");
}

TEST_F(UserConsentUI, StaysAsItWasWhereThePlayerDidNotAnswer)
{
    CancellationSource end;
    Controller->TryShowConsentUI(end.Token()).Forget();
    Advance(1);
    // Cancelling ends the flow from outside, which must not count as an answer of the player.
    end.Cancel();
    Advance(1);
    EXPECT_EQ(Kept(), "nothing");

    ConsentToEverything();
    CancellationSource editEnd;
    Controller->ShowEditGivenConsentUI(editEnd.Token()).Forget();
    Advance(1);
    Tap("UserConsentEditUI/_analyticsToggle");
    // The toggle has been changed by now, but unlike the back key a cancellation drops the change,
    // so all three answers stay true.
    editEnd.Cancel();
    Advance(1);
    EXPECT_EQ(Kept(), Everything);
}

TEST_F(UserConsentUI, IsAskedForAnewWhereTheTermsHaveChanged)
{
    ConsentToEverything();
    // Puts the stored version below the 1 that `SetConsent` writes, which makes the consent
    // outdated although all answers were given.
    Game.GetPreferences().SetInt("Corvalenta.Application.UserConsent.Version", 0);
    Controller->TryShowConsentUI({}).Forget();
    Advance(1);
    EXPECT_TRUE(IsShown("UserConsentAcceptTermsUI/_acceptAllButton"));
    EXPECT_EQ(Kept(), "analytics: false, legal age: false, personalized ads: false")
        << "answers to older terms do not count";
}
}
}
