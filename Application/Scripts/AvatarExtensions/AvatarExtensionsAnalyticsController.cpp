/*
 * Turns what happens to wearable things into named events with dimensions, and hands each one to
 * `IAnalyticsController` at once. Nothing is stored or filtered here, so a call made twice is
 * reported twice.
 */
#include "Application/Scripts/AvatarExtensions/AvatarExtensionsAnalyticsController.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Application/Scripts/AnalyticsSDK/AnalyticsLimits.h"

namespace Corvalenta::Application
{
namespace Dimensions = AnalyticsParameters::Dimensions;

void AvatarExtensionsAnalyticsController::SendAvatarExtensionObtained(std::string_view extensionType,
                                                                      const AvatarExtensionId& id)
{
    _analytics.SendEvent(
        {"avatar_extension_added", {Dimensions::Id(id.Id), Dimensions::Type(std::string{extensionType})}});
}

// The source is a trail of text that can grow long, so it is cut to the length allowed for
// parameter values.
void AvatarExtensionsAnalyticsController::AvatarExtensionPurchased(const Utils::BreadCrumb& source)
{
    _analytics.SendEvent({"avatar_extension_purchased", {Dimensions::Source(TruncateParameterValue(source))}});
}

// Taking a thing off is reported as well: "Hats" with an empty `id` is sent with the type "Hats"
// and the id "None".
void AvatarExtensionsAnalyticsController::AvatarExtensionEquipped(std::string_view extensionType,
                                                                  const std::optional<AvatarExtensionId>& id)
{
    _analytics.SendEvent({"avatar_extension_equipped",
                          {Dimensions::Type(std::string{extensionType}), Dimensions::Id(TextOf(id).value_or("None"))}});
}

void AvatarExtensionsAnalyticsController::ViewedInfoForPack(const std::string& title)
{
    _analytics.SendEvent({"pack_info_viewed", {Dimensions::Type(title)}});
}
}
