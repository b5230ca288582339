/*
 * Fills the three reward lists of a pass, one for each tier, and waits for the click that
 * dismisses the screen. `Init` sends each list through `FillList`, which adds the rewards up by
 * kind and gives each sum a row of its own. `Idle` ends on a click on either button, and a
 * `CloseTabUIs` query takes the same way by clicking the close button in code.
 */
#include "Application/Scripts/BoostPass/UI/BoostPassRewardUI.h"

#include "Application/Scripts/BoostPass/UI/BoostPassRewardUIListElement.h"
#include "Engine/Content/Clone.h"
#include "Engine/Core/Log.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Button.h"

namespace Corvalenta::Application
{
namespace
{
void FillList(const Node& list, const ICompositeRewardConfig& rewards)
{
    auto rows = list.GetAllBelow<BoostPassRewardUIListElement>(Search::Active);
    if (rows.empty())
    {
        LogError("No elements found in layout group");
        return;
    }
    const std::vector<BoostPassRewardSum> sums = SumByKind(rewards.RewardConfigs());
    // All copies are made before the rows are filled, because filling may hide the row that is copied.
    while (rows.size() < sums.size())
    {
        // Copies go under the same parent as the first row: with 1 row and 4 sums, 3 copies are
        // made.
        rows.push_back(&Clone(*rows.front(), rows.front()->GetNode().Parent()));
    }
    for (std::size_t i = 0; i < sums.size(); ++i)
    {
        rows[i]->SetupWithReward(sums[i]);
    }
}
}

COMPONENT(BoostPassRewardUIRoot, UIRoot, _closeButton, _fullScreenButton, _freeLayoutGroup, _premiumLayoutGroup,
          _premiumPlusLayoutGroup)

void BoostPassRewardUIRoot::Init()
{
    FillList(*_freeLayoutGroup, Handle().FreeRewards);
    FillList(*_premiumLayoutGroup, Handle().PremiumRewards);
    FillList(*_premiumPlusLayoutGroup, Handle().PremiumPlusRewards);
}

void BoostPassRewardUIRoot::HandleQuery(const CloseTabUIs& query)
{
    _closeButton->Click();
}

Task<> BoostPassRewardUIRoot::Idle(CancellationToken ct)
{
    co_await FirstClick(_closeButton, _fullScreenButton);
}
}
