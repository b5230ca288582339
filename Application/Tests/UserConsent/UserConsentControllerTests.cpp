/*
 * Stores consent through one controller and reads it back through a second one that shares only
 * the folder with it. Between the two it tells agreement from validity: a stored version makes the
 * consent count as given, but an old one leaves it outdated.
 */
#include "Application/Scripts/UserConsent/UserConsentController.h"

#include "Engine/Files/Files.h"
#include "Engine/Files/Preferences.h"
#include "Engine/Testing/TemporaryFolder.h"

#include <gtest/gtest.h>

namespace Corvalenta::Application
{
TEST(UserConsent, IsKeptAndBelongsToAVersionOfTheTerms)
{
    const std::string prefix = "Corvalenta.Application.UserConsent.";
    const TemporaryFolder folder;
    Files files{folder.Path()};
    {
        // The scope ends the first preferences before the second ones open the same files, so the
        // later answers cannot come from memory.
        Preferences preferences{files};
        const auto consent = MakeOwned<UserConsentController>(preferences);
        EXPECT_TRUE(consent->HasOutdatedConsent());
        EXPECT_FALSE(consent->HasAgreedToTerms());

        // Written past the controller to imitate an agreement to older terms.
        preferences.SetInt(prefix + "Version", 0);
        EXPECT_TRUE(consent->HasOutdatedConsent());
        EXPECT_TRUE(consent->HasAgreedToTerms());
        consent->SetConsent(/*hasConsentForAnalytics=*/false, /*isLegalAge=*/true,
                            /*hasConsentForPersonalizedAds=*/true);
    }

    Preferences preferences{files};
    const auto consent = MakeOwned<UserConsentController>(preferences);
    EXPECT_FALSE(consent->HasOutdatedConsent());
    EXPECT_FALSE(consent->HasConsentForAnalytics());
    EXPECT_TRUE(consent->IsLegalAge());
    EXPECT_TRUE(consent->HasConsentForPersonalizedAds());
    // The keys and numbers are checked directly, because consent already on a device is found only
    // if they stay the same.
    EXPECT_EQ(preferences.GetInt(prefix + "HasConsentForPersonalizedAds"), 1);
    EXPECT_EQ(preferences.GetInt(prefix + "Version"), 1);
}
}
