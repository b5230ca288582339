#include "Legacy/Scripts/Hexa/Guide.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Time/Clock.h"
#include "Legacy/Scripts/Hexa/Cell.h"
#include "Legacy/Scripts/Hexa/GameManager.h"
#include "Legacy/Scripts/Hexa/GridManager.h"
#include "Legacy/Scripts/Hexa/Player.h"

#include <algorithm>

namespace Corvalenta::Legacy::Hexa
{
COMPONENT(Guide, Component, _pointer, _patience)

namespace
{
constexpr float SmallestMove = 0.3f;
}

void Guide::OnUpdate()
{
    const Vector3 place = GameManager::Instance()->PlayerPosition();
    if (IsPlayerBusy() || glm::distance(place, _playersPlace) > SmallestMove)
    {
        _playersPlace = place;
        _idleSeconds = 0;
        _pointer->SetActive(false);
        return;
    }
    _idleSeconds += DeltaTime();
    if (_idleSeconds >= _patience && !_pointer->IsSelfActive())
    {
        PointAtNearestArrow();
    }
}

bool Guide::IsPlayerBusy() const
{
    const Player& player = *Player::Instance();
    return player.IsDead() || GameManager::Instance()->IsPaying() || !player.TargetsInAttackDistance().empty();
}

void Guide::PointAtNearestArrow()
{
    const std::vector<Ref<Cell>>& offers = GridManager::Instance()->CellsWithFillableNeighbor();
    if (offers.empty())
    {
        return;
    }
    const auto distance = [](const Ref<Cell>& cell)
    { return GameManager::Instance()->DistanceFromPlayer(cell->GetDepositPoint().Position()); };
    _pointer->SetPosition(std::ranges::min(offers, {}, distance)->GetDepositPoint().Position());
    _pointer->SetActive(true);
}
}
