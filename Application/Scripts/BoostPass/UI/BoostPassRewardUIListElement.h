#pragma once

#include "Engine/Scene/Component.h"

#include <string>
#include <vector>

namespace Corvalenta
{
class Image;
class Text;
}

namespace Corvalenta::Application
{
class IRewardConfig;

// The kinds of rewards that a pass can pay, in the order in which the overview lists them.
enum class BoostPassRewardKind
{
    Avatar,
    Hat, // anything to wear
    PremiumCurrency,
    StarRoadPoints,
    BoostTokens,
    Chest,
    Other
};

struct BoostPassRewardSum
{
    BoostPassRewardKind Kind = BoostPassRewardKind::Other;
    // The first of the rewards that were added up.
    const IRewardConfig* Reward = nullptr;
    int Amount = 0;
};

// Adds up rewards of the same kind. Rewards of the kind `Other` are only added up if they are of the same class. A
// reward without an amount counts as 1.
std::vector<BoostPassRewardSum> SumByKind(const std::vector<const IRewardConfig*>& rewards);

// One row in the overview of a pass's rewards.
class BoostPassRewardUIListElement final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Hides the row and logs an error if there is no picture for this kind.
    void SetupWithReward(const BoostPassRewardSum& sum);

private:
    // Null if there is no picture for this kind.
    const std::string* PictureOf(BoostPassRewardKind kind) const;

    Ref<Image> _icon;
    Ref<Text> _label;
    // The name of the picture for each kind.
    std::string _boostTokens;
    std::string _starRoadPoints;
    std::string _premiumCurrency;
    std::string _avatars;
    std::string _hats;
    std::string _chests;
};
}
