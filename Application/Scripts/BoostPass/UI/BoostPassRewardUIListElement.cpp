/*
 * Adds up a list of rewards by kind, and shows one such sum as a row with a picture and a label.
 * `SumByKind` finds the kind of each reward with `KindOf` and merges its amount into the sum that
 * exists for it. `SetupWithReward` later turns one sum into text with `LabelOf` and into a picture
 * with `PictureOf`. The sums keep plain pointers to the rewards, so the rewards must outlive them.
 */
#include "Application/Scripts/BoostPass/UI/BoostPassRewardUIListElement.h"

#include "Application/Scripts/BoostTokens/BoostTokensRewardConfig.h"
#include "Application/Scripts/MissionRoad/MissionRoadPointsRewardConfig.h"
#include "Application/Scripts/PremiumCurrency/PremiumCurrencyRewardConfig.h"
#include "Application/Scripts/Rewards/AvatarReward.h"
#include "Application/Scripts/Rewards/ChestReward.h"
#include "Application/Scripts/Rewards/IAvatarExtensionRewardConfig.h"
#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Image.h"
#include "Engine/UI/Text.h"
#include "Utils/Values/AddSaturated.h"
#include "Utils/Values/CompactNumber.h"

#include <algorithm>
#include <typeinfo>

namespace Corvalenta::Application
{
namespace
{
using enum BoostPassRewardKind;

template <class Interface>
bool Is(const IRewardConfig& reward)
{
    return dynamic_cast<const Interface*>(&reward) != nullptr;
}

// The first match wins, so the order of the tests matters for a class that implements several of
// these interfaces: one that is both an avatar and a chest counts as `Avatar`.
BoostPassRewardKind KindOf(const IRewardConfig& reward)
{
    return Is<IAvatarRewardConfig>(reward)              ? Avatar
           : Is<IAvatarExtensionRewardConfig>(reward)   ? Hat
           : Is<IPremiumCurrencyRewardConfig>(reward)   ? PremiumCurrency
           : Is<IMissionRoadPointsRewardConfig>(reward) ? StarRoadPoints
           : Is<IBoostTokensRewardConfig>(reward)       ? BoostTokens
           : Is<IChestRewardConfig>(reward)             ? Chest
                                                        : Other;
}

int AmountOf(const IRewardConfig& reward)
{
    const auto* const counted = dynamic_cast<const IRewardWithAmount*>(&reward);
    return counted ? counted->Amount() : 1;
}

std::string LabelOf(const BoostPassRewardSum& sum)
{
    const std::string amount = Utils::ToCompactNumber(sum.Amount);
    // Decided by the number and not by its text: 1 gives "Hat", 2 and more give "Hats".
    const bool isOne = sum.Amount < 2;
    switch (sum.Kind)
    {
    case Hat:
        return amount + " " + (isOne ? "Hat" : "Hats");
    case Avatar:
        return amount + " " + (isOne ? "Avatar" : "Avatars");
    default:
        return amount;
    }
}
}

std::vector<BoostPassRewardSum> SumByKind(const std::vector<const IRewardConfig*>& rewards)
{
    std::vector<BoostPassRewardSum> sums;
    for (const IRewardConfig* reward : rewards)
    {
        const BoostPassRewardKind kind = KindOf(*reward);
        // `typeid` of the dereferenced pointer yields the class of the object itself, not
        // `IRewardConfig`. Without this test, unrelated classes of the kind `Other` would end up
        // in one sum.
        const auto isAlike = [&](const BoostPassRewardSum& sum)
        { return sum.Kind == kind && (kind != Other || typeid(*sum.Reward) == typeid(*reward)); };
        if (const auto sum = std::ranges::find_if(sums, isAlike); sum != sums.end())
        {
            // A plain `+` could overflow `int`, which is undefined behaviour. Two chest rewards of
            // 2 and 3 become one sum of 5.
            sum->Amount = Utils::AddSaturated(sum->Amount, AmountOf(*reward));
        }
        else
        {
            sums.push_back({kind, reward, AmountOf(*reward)});
        }
    }
    // Sorts by the order of the enum's values, so Chest, Avatar, Hat becomes Avatar, Hat, Chest.
    // There can be several sums of the kind `Other`, which compare as equal, and the stable sort
    // keeps them in the order in which they first appeared.
    std::ranges::stable_sort(sums, {}, &BoostPassRewardSum::Kind);
    return sums;
}

COMPONENT(BoostPassRewardUIListElement, Component, _icon, _label, _boostTokens, _starRoadPoints, _premiumCurrency,
          _avatars, _hats, _chests)

void BoostPassRewardUIListElement::SetupWithReward(const BoostPassRewardSum& sum)
{
    _label->Set(LabelOf(sum));
    if (const std::string* const picture = PictureOf(sum.Kind))
    {
        _icon->SetPicture(*picture);
        return;
    }
    // Only the kind `Other` gets here. Its sum holds a single class, so naming the class of the
    // first reward is enough.
    LogError("No sprite found for reward type {}", Corvalenta::Detail::ReadableTypeName(typeid(*sum.Reward)));
    GetNode().SetActive(false);
}

// The pointer refers to a field of this row, so it must not be kept longer than the row.
const std::string* BoostPassRewardUIListElement::PictureOf(BoostPassRewardKind kind) const
{
    switch (kind)
    {
    case Avatar:
        return &_avatars;
    case Hat:
        return &_hats;
    case PremiumCurrency:
        return &_premiumCurrency;
    case StarRoadPoints:
        return &_starRoadPoints;
    case BoostTokens:
        return &_boostTokens;
    case Chest:
        return &_chests;
    case Other:
        break;
    }
    return nullptr;
}
}
