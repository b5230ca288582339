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

// The kinds of rewards that a pass may hold, in the order in which they are listed.
enum class BoostPassRewardKind
{
    Avatar,
    Hat,
    PremiumCurrency,
    StarRoadPoints,
    BoostTokens,
    Chest,
    Other
};

struct BoostPassRewardSum
{
    BoostPassRewardKind Kind = BoostPassRewardKind::Other;
    // The first of those that were added up.
    const IRewardConfig* Reward = nullptr;
    int Amount = 0;
};

// One sum for each kind, and for each class of no known kind. A reward without an amount counts 1.
std::vector<BoostPassRewardSum> SumByKind(const std::vector<const IRewardConfig*>& rewards);

// A row of the overview.
class BoostPassRewardUIListElement final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // A kind without a picture is logged, and hides the row.
    void SetupWithReward(const BoostPassRewardSum& sum);

private:
    // Null where there is none.
    const std::string* PictureOf(BoostPassRewardKind kind) const;

    Ref<Image> _icon;
    Ref<Text> _label;
    // Names of pictures.
    std::string _boostTokens;
    std::string _starRoadPoints;
    std::string _premiumCurrency;
    std::string _avatars;
    std::string _hats;
    std::string _chests;
};
}
