/*
 * Offers an animal for gems, from the first sight of it until it joins the player. `OnUpdate` does
 * nothing until the player is within `SightDistance`; then `Appear` chooses a kind and creates the
 * model and the price sign. From then on, each frame moves the animal, refreshes the sign and
 * counts the time in the ring, until `Join` takes the gems and destroys the node. All strays share
 * the count of new friends in `GameManager`, so one that joins raises the price of the others.
 */
#include "Legacy/Scripts/Hexa/Stray.h"

#include "Engine/Drawing/WorldShape.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Time/Clock.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/Text.h"
#include "Engine/UI/UIElement.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/WorldToUI.h"
#include "Legacy/Scripts/Hexa/Cell.h"
#include "Legacy/Scripts/Hexa/GameManager.h"
#include "Legacy/Scripts/Hexa/GridManager.h"
#include "Legacy/Scripts/Manager/Manager.h"
#include "Legacy/Scripts/Units/NPC.h"

#include <algorithm>
#include <iterator>

namespace Corvalenta::Legacy::Hexa
{
COMPONENT(PriceSign, Component, _amount, _enoughColor)
COMPONENT(Stray, Component, _basePrice, _distance, _secondsToJoin, _animal, _kinds, _stand, _ring, _signTemplate,
          _joinEffect)

namespace
{
constexpr Vector3 AboveAnimal{0, 2.5f, 0};
constexpr float SightDistance = 20;
constexpr float DistanceFromMiddle = 0.95f; // of the land, if the other half belongs to its arrow
constexpr float Speed = 2.5f;
}

// ---- The sign ----

void PriceSign::Show(int gems, int price)
{
    // The first number stops at the price: 45 gems at a price of 30 read "30/30".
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

Asset<NPC> Stray::ChooseKind() const
{
    const Manager& manager = *Manager::Instance();
    std::vector<Asset<NPC>> kinds{_animal ? *_animal : manager.GetPetReward()};
    std::ranges::copy(_kinds, std::back_inserter(kinds));
    const std::vector<Stray*> strays = FindAllInScenes<Stray>(Search::Active);
    const auto familiarity = [&](const Asset<NPC>& kind)
    {
        const bool isOffered =
            std::ranges::any_of(strays, [&](const Stray* stray) { return stray->_companion == kind; });
        // Gives 0 for a new kind, 1 for a new one that another stray already offers, 2 for an
        // owned one and 3 for one that is both. Among equals `min` takes the first, so `_animal`
        // or the manager's reward goes before `_kinds`.
        return 2 * manager.OwnsCompanion(kind) + isOffered;
    };
    return std::ranges::min(kinds, {}, familiarity);
}

void Stray::Appear()
{
    _companion = ChooseKind();
    // Only the model waits here, because a whole companion would walk away and fight.
    Template<Node>(*_companion->GetNode().FindBelow("Model")).Instantiate(*_stand);
    _sign = _signTemplate.Instantiate(GridManager::Instance()->GetCanvas().GetNode());
    _sign->GetNode().GetOrAdd<WorldAnchor>().Follow(GetNode(), AboveAnimal);
    GridManager::Instance()->AddSign(*_sign->Get<UIElement>());
}

int Stray::Price() const
{
    // With a base price of 30, the first animal costs 30, the next 60 and the third 90.
    return _basePrice * (GameManager::Instance()->NewFriends() + 1);
}

bool Stray::IsWithinMeans() const
{
    const Cell* place = GetNode().GetAbove<Cell>(Search::All);
    // The sign is null until `Appear` has run, so an animal that has not been seen yet is not
    // within the player's means.
    return _sign && _sign->IsInSight() && Manager::Instance()->Gems().Get() >= Price() && place && place->IsReachable;
}

void Stray::OnUpdate()
{
    if (!_companion)
    {
        if (GameManager::Instance()->DistanceFromPlayer(GetNode().Position()) > SightDistance)
        {
            return;
        }
        Appear();
    }
    const bool isMoving = KeepOffTheArrow();
    const int gems = Manager::Instance()->Gems().Get();
    _sign->Show(gems, Price());
    const bool isInRing = IsPlayerInRing();
    // Stays set after the animal has stopped, until the player leaves the ring. He has to step out
    // and in again before the time counts.
    _hasComeByItself = isInRing && (_hasComeByItself || isMoving);
    // If one condition fails, the time goes back to 0 instead of pausing.
    _secondsInRing = isInRing && !_hasComeByItself && gems >= Price() ? _secondsInRing + DeltaTime() : 0;
    _ring->SetFill(static_cast<float>(_secondsInRing / _secondsToJoin));
    if (_secondsInRing >= _secondsToJoin)
    {
        Join();
    }
}

const Node* Stray::FindArrow() const
{
    const Cell* cell = GetNode().GetAbove<Cell>(Search::All);
    return cell && cell->DepositIndicator().IsSelfActive() ? &cell->Arrow() : nullptr;
}

bool Stray::KeepOffTheArrow()
{
    Vector3 place{0};
    if (const Node* arrow = FindArrow())
    {
        const Vector3 way = arrow->Position() - GetNode().GetAbove<Cell>(Search::All)->GetNode().Position();
        // The animal goes to the side away from the arrow: an arrow in the direction +x gives
        // (-0.95, 0, 0). Without an arrow, `place` stays at the origin.
        place = Normalized(WithY(way, 0)) * -DistanceFromMiddle;
    }
    const Vector3 current = GetNode().LocalPosition();
    GetNode().SetLocalPosition(MoveTowards(current, place, Speed * DeltaTime()));
    // `current` is the place before this step, so the frame in which the animal arrives still
    // counts as moving.
    return glm::distance(current, place) > 0.01f;
}

bool Stray::IsPlayerInRing() const
{
    const GameManager& game = *GameManager::Instance();
    const float distance = game.DistanceFromPlayer(GetNode().Position());
    const Node* arrow = FindArrow();
    // A player who is nearer to the arrow than to the animal is taken to want the arrow, even
    // inside the ring.
    return distance < _distance && !(arrow && game.DistanceFromPlayer(arrow->Position()) < distance);
}

void Stray::Join()
{
    Manager& manager = *Manager::Instance();
    // Must come before `CountNewFriend`, which raises `Price()`. The player would otherwise pay
    // the price of the next animal.
    manager.SubtractGems(Price());
    manager.AddGachaRewardCompanion(_companion);
    manager.SaveGameData();
    GameManager::Instance()->CountNewFriend();
    _joinEffect.Instantiate(nullptr, {GetNode().Position()});
    Destroy(GetNode());
}
}
