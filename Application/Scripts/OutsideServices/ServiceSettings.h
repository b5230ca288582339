#pragma once

#include <string>

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::Application
{
// Web addresses, and the keys and ids that identify this application to outside services.
struct ServiceSettings
{
    std::string PrivacyPolicyUrl;
    std::string TermsOfServiceUrl;
    std::string StorePageUrl;

    // A key of 22 letters and digits.
    std::string AttributionDeveloperKey;
    std::string RewardedAdUnitId;
    std::string InterstitialAdUnitId;

    void Fields(FieldVisitor& visit);
};
}
