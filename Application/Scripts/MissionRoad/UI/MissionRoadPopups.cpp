#include "Application/Scripts/MissionRoad/UI/MissionRoadPopups.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/Text.h"

#include <functional>

namespace Corvalenta::Application
{
COMPONENT(MissionRoadPurchasePromptUIRoot, UIRootWithResult, _closeButton, _midTierContent, _highTierContent,
          _midTierPurchaseButton, _highTierPurchaseButton, _midTierPriceLabel, _highTierPriceLabel)

void MissionRoadPurchasePromptUIRoot::Init()
{
    _midTierContent->SetActive(Handle().IsMidTier);
    _highTierContent->SetActive(!Handle().IsMidTier);
    _midTierPurchaseButton->Clicked.Subscribe(this, [this] { Handle().Callbacks.OnMidTierPurchaseButton(); });
    _highTierPurchaseButton->Clicked.Subscribe(this, [this] { Handle().Callbacks.OnHighTierPurchaseButton(); });
    _midTierPriceLabel->Set(Handle().MidTierPriceText);
    _highTierPriceLabel->Set(Handle().HighTierPriceText);
}

void MissionRoadPurchasePromptUIRoot::HandleQuery(const CloseTabUIs& query)
{
    _closeButton->Click();
}

Task<bool> MissionRoadPurchasePromptUIRoot::IdleWithResult(CancellationToken ct)
{
    const auto& isUnlocked = Handle().IsMidTier ? Handle().IsMidTierUnlocked : Handle().IsHighTierUnlocked;
    co_await Race(NextClick(_closeButton), First(isUnlocked, std::identity{}));
    co_return isUnlocked.Get();
}
}
