#pragma once

#include <string>

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::Application
{
// Addresses, and what the outside services know this application by.
struct ServiceSettings
{
    std::string PrivacyPolicyUrl;
    std::string TermsOfServiceUrl;
    std::string StorePageUrl;

    // 22 letters and digits.
    std::string AttributionDeveloperKey;
    std::string RewardedAdUnitId;
    std::string InterstitialAdUnitId;

    void Fields(FieldVisitor& visit);
};
}
