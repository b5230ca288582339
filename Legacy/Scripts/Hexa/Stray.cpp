#include "Legacy/Scripts/Hexa/Stray.h"

#include "Engine/Fields/Fields.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/WorldToUI.h"
#include "Legacy/Scripts/Hexa/GameManager.h"
#include "Legacy/Scripts/Hexa/GridManager.h"
#include "Legacy/Scripts/Manager/Manager.h"
#include "Legacy/Scripts/Units/NPC.h"

#include <algorithm>

namespace Corvalenta::Legacy::Hexa
{
COMPONENT(PriceSign, Component, _amount, _enoughColor)
COMPONENT(Stray, Component, _basePrice, _distance, _animal, _stand, _signTemplate, _joinEffect)

namespace
{
constexpr Vector3 AboveAnimal{0, 2.5f, 0};
}

// ---- The sign ----

void PriceSign::Show(int gems, int price)
{
    _amount->Set(fmt::format("{}/{}", std::min(gems, price), price));
    _amount->SetColor(gems >= price ? _enoughColor : Color::White);
}

bool PriceSign::IsInSight() const
{
    return GridManager::Instance()->ShareInSight(*Get<UIElement>()) > 0;
}

void PriceSign::OnUpdate()
{
    Get<UIGroup>()->SetOpacity(GridManager::Instance()->ShareInSight(*Get<UIElement>()));
}

// ---- The animal ----

void Stray::OnStart()
{
    _companion = _animal ? *_animal : Manager::Instance()->GetPetReward();
    // Only the model waits here, because a whole companion would walk away and fight.
    Template<Node>(*_companion->GetNode().FindBelow("Model")).Instantiate(*_stand);
    _sign = _signTemplate.Instantiate(GridManager::Instance()->GetCanvas().GetNode());
    _sign->GetNode().GetOrAdd<WorldAnchor>().Follow(GetNode(), AboveAnimal);
    GridManager::Instance()->AddSign(*_sign->Get<UIElement>());
}

int Stray::Price() const
{
    return _basePrice * (GameManager::Instance()->NewFriends() + 1);
}

bool Stray::IsWithinMeans() const
{
    const Cell* place = GetNode().GetAbove<Cell>(Search::All);
    return _sign && _sign->IsInSight() && Manager::Instance()->Gems().Get() >= Price() && place && place->IsReachable;
}

void Stray::OnUpdate()
{
    const int gems = Manager::Instance()->Gems().Get();
    _sign->Show(gems, Price());
    if (gems >= Price() && GameManager::Instance()->DistanceFromPlayer(GetNode().Position()) < _distance)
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
    GameManager::Instance()->CountNewFriend();
    _joinEffect.Instantiate(nullptr, {GetNode().Position()});
    Destroy(GetNode());
}
}
