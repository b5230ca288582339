/*
 * Reports claimed rewards to analytics as one kind of event, in which the type tells the rewards
 * apart. Rewards with an id all go through SendClaimed, which makes the id lower case; premium
 * currency has no id and sends its amount as a count instead.
 */
#include "Application/Scripts/Rewards/RewardsAnalyticsController.h"

#include "Application/Scripts/Analytics/AnalyticsParameters.h"
#include "Application/Scripts/Analytics/IAnalyticsController.h"
#include "Application/Scripts/Avatars/AvatarId.h"
#include "Application/Scripts/Items/ItemId.h"
#include "Application/Scripts/Pets/IPetsController.h"

#include <algorithm>
#include <cctype>

namespace Corvalenta::Application
{
namespace
{
constexpr const char* RewardClaimed = "reward_claimed";
}

using namespace AnalyticsParameters;

void RewardsAnalyticsController::SendItemRewardClaimed(const ItemId& itemId)
{
    SendClaimed("item", itemId.Value);
}

void RewardsAnalyticsController::SendHatRewardClaimed(const AvatarExtensionId& hatId)
{
    SendClaimed("hat", hatId.Id);
}

void RewardsAnalyticsController::SendPetRewardClaimed(const PetId& id)
{
    SendClaimed("pet", id.Value);
}

void RewardsAnalyticsController::SendPremiumCurrencyClaimed(int amount)
{
    _analytics.SendEvent({RewardClaimed, {Dimensions::Type("premium_currency"), Metrics::Count(amount)}});
}

void RewardsAnalyticsController::SendAvatarRewardClaimed(const AvatarId& id)
{
    SendClaimed("avatar", id.Value);
}

void RewardsAnalyticsController::SendOutfitRewardClaimed(const AvatarExtensionId& id)
{
    SendClaimed("outfit", id.Id);
}

void RewardsAnalyticsController::SendAvatarFaceRewardClaimed(const AvatarExtensionId& id)
{
    SendClaimed("face", id.Id);
}

void RewardsAnalyticsController::SendBackAttachmentRewardClaimed(const AvatarExtensionId& id)
{
    SendClaimed("back_attachment", id.Id);
}

void RewardsAnalyticsController::SendClaimed(const char* type, const std::optional<std::string>& id)
{
    // A missing id is replaced, so that the claim is still reported. An id that is present but
    // empty is sent as it is.
    std::string text = id.value_or("<invalid_id>");
    // The letter is taken as unsigned char because std::tolower is undefined for most negative
    // values. "Hat_Red" becomes "hat_red".
    std::ranges::transform(text, text.begin(), [](unsigned char letter) { return std::tolower(letter); });
    _analytics.SendEvent({RewardClaimed, {Dimensions::Type(type), Dimensions::Id(std::move(text))}});
}
}
