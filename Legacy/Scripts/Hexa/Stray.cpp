#include "Legacy/Scripts/Hexa/Stray.h"

#include "Engine/Drawing/WorldText.h"
#include "Engine/Fields/Fields.h"
#include "Legacy/Scripts/Hexa/GameManager.h"
#include "Legacy/Scripts/Manager/Manager.h"
#include "Legacy/Scripts/Units/NPC.h"

#include <algorithm>

namespace Corvalenta::Legacy::Hexa
{
COMPONENT(Stray, Component, _basePrice, _distance, _enoughColor, _stand, _sign, _joinEffect)

void Stray::OnStart()
{
    _companion = Manager::Instance()->GetPetReward();
    // Only the model waits here, because a whole companion would walk away and fight.
    Template<Node>(*_companion->GetNode().FindBelow("Model")).Instantiate(*_stand);
}

int Stray::Price() const
{
    return _basePrice * (Manager::Instance()->CompanionCount() + 1);
}

void Stray::OnUpdate()
{
    const int gems = Manager::Instance()->Gems().Get();
    const bool isEnough = gems >= Price();
    _sign->SetText(fmt::format("<sprite name=\"PC\"> {}/{}", std::min(gems, Price()), Price()));
    _sign->SetColor(isEnough ? _enoughColor : Color::White);
    if (isEnough && GameManager::Instance()->DistanceFromPlayer(GetNode().Position()) < _distance)
    {
        Join();
    }
}

void Stray::Join()
{
    Manager& manager = *Manager::Instance();
    manager.SubtractGems(Price());
    manager.AddGachaRewardCompanion(_companion);
    manager.SaveGameData();
    _joinEffect.Instantiate(nullptr, {GetNode().Position()});
    Destroy(GetNode());
}
}
