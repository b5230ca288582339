/*
 * Stores the consent answers as integers in the preferences, together with the version of the
 * terms they were given for. The answers and the version are written together, and the version
 * alone decides whether the player must be asked again.
 */
#include "Application/Scripts/UserConsent/UserConsentController.h"

#include "Engine/Files/Preferences.h"

namespace Corvalenta::Application
{
namespace
{
constexpr std::string_view VersionKey = "Corvalenta.Application.UserConsent.Version";
constexpr std::string_view AnalyticsKey = "Corvalenta.Application.UserConsent.HasConsentForAnalytics";
constexpr std::string_view AgeKey = "Corvalenta.Application.UserConsent.IsLegalAge";
constexpr std::string_view PersonalizedAdsKey = "Corvalenta.Application.UserConsent.HasConsentForPersonalizedAds";

// The version of the terms. Players who have agreed to an older version are asked once more.
constexpr int CurrentVersion = 1;
}

void UserConsentController::SetConsent(bool hasConsentForAnalytics, bool isLegalAge, bool hasConsentForPersonalizedAds)
{
    // The version is written even if every answer is false, so a refusal also counts as up to
    // date. Each call replaces all the answers; callers must pass on those they want to keep.
    const std::pair<std::string_view, int> entries[] = {{AnalyticsKey, hasConsentForAnalytics},
                                                        {AgeKey, isLegalAge},
                                                        {PersonalizedAdsKey, hasConsentForPersonalizedAds},
                                                        {VersionKey, CurrentVersion}};
    for (const auto& [key, value] : entries)
    {
        _preferences.SetInt(key, value);
    }
    _preferences.Save();
}

bool UserConsentController::HasConsentForAnalytics() const
{
    return _preferences.GetInt(AnalyticsKey) > 0;
}

bool UserConsentController::IsLegalAge() const
{
    return _preferences.GetInt(AgeKey) > 0;
}

bool UserConsentController::HasConsentForPersonalizedAds() const
{
    return _preferences.GetInt(PersonalizedAdsKey) > 0;
}

bool UserConsentController::HasOutdatedConsent() const
{
    // Without an entry the version reads as 0, which is below 1, so a new player is asked.
    return _preferences.GetInt(VersionKey, 0) < CurrentVersion;
}

bool UserConsentController::HasAgreedToTerms() const
{
    // The default of -1 sets a missing entry apart from a stored 0, which counts as agreed but
    // outdated.
    return _preferences.GetInt(VersionKey, -1) >= 0;
}
}
