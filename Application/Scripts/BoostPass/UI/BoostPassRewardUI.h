#pragma once

#include "Application/Scripts/Rewards/MergedRewardCollection.h"
#include "Application/Scripts/UI/IUIQueryHandler.h"
#include "Application/Scripts/UI/UIRoot.h"

namespace Corvalenta
{
class Button;
}

namespace Corvalenta::Application
{
struct CloseTabUIs;

// Lists all rewards of a pass, added up by kind: the free ones, and those that each of the two paid tiers adds.
class BoostPassRewardUIHandle final : public UIHandle
{
public:
    BoostPassRewardUIHandle(MergedRewardCollection free, MergedRewardCollection premium,
                            MergedRewardCollection premiumPlus)
        : FreeRewards(std::move(free)), PremiumRewards(std::move(premium)), PremiumPlusRewards(std::move(premiumPlus))
    {
    }

    std::string_view AddressableKey() const override { return "Application/BoostPass/BoostPassRewardUIRoot"; }
    bool IsBlockingLowerUI() const override { return true; }

    const MergedRewardCollection FreeRewards;
    const MergedRewardCollection PremiumRewards;
    const MergedRewardCollection PremiumPlusRewards;
};

class BoostPassRewardUIRoot final : public UIRoot<BoostPassRewardUIHandle>, public IUIDirectQueryHandler<CloseTabUIs>
{
public:
    void Fields(FieldVisitor& visit) override;
    void HandleQuery(const CloseTabUIs& query) override;

private:
    void Init() override;
    Task<> Idle(CancellationToken ct) override;

    Ref<Button> _closeButton;
    Ref<Button> _fullScreenButton;
    // Each of these groups contains one row as a pattern, which is copied as often as needed.
    Ref<Node> _freeLayoutGroup;
    Ref<Node> _premiumLayoutGroup;
    Ref<Node> _premiumPlusLayoutGroup;
};
}
