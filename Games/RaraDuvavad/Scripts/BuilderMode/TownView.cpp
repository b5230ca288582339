#include "Games/RaraDuvavad/Scripts/BuilderMode/TownView.h"

#include "Engine/Cameras/CameraDrag.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Scene/Node.h"
#include "Engine/Time/Clock.h"
#include "Games/RaraDuvavad/Scripts/BuilderMode/BuilderModeTown.h"

#include <algorithm>
#include <cmath>

namespace Corvalenta::RaraDuvavad
{
namespace
{
// So many fit onto the screen at the first distance, and for each further one the camera goes a unit away, as long as
// houses are not too small for a finger.
constexpr float StoreysAtFirst = 3;
constexpr float StoreysAtLast = 24;
// How much of a storey a unit of distance gains above the middle of the screen; for the rest the camera climbs.
constexpr float GainPerDistance = 0.35f;
// For each storey, along its view and upwards.
constexpr float FarStepBack = 0.9f;
constexpr float FarClimb = 0.35f;
constexpr double SecondsOnTower = 2;
constexpr float Haste = 5; // the larger, the sooner the camera is there
}

COMPONENT(TownView, Component, _town, _cameraDrag, _farCamera)

void TownView::Setup()
{
    _firstDistance = _cameraDrag->Distance();
    _firstFarPlace = _farCamera->Position();
    Show(WantedStoreys());
}

void TownView::WatchBuilding(Vector3Int cell)
{
    _newStoreys = cell.y + 1;
    _lastBuildTime = GetClock().Now();
}

void TownView::OnUpdate()
{
    // Once it is there, the distance is the player's.
    if (const float wanted = WantedStoreys(); std::abs(wanted - _shownStoreys) > 0.02f)
    {
        Show(std::lerp(wanted, _shownStoreys, std::exp(-Haste * DeltaTime())));
    }
}

float TownView::WantedStoreys() const
{
    const bool isBuilding = _newStoreys > 0 && GetClock().Now() - _lastBuildTime < SecondsOnTower;
    const auto newStoreys = static_cast<float>(isBuilding ? _newStoreys : 0);
    return std::max(std::min(static_cast<float>(_town->Height()), StoreysAtLast), newStoreys);
}

void TownView::Show(float storeys)
{
    _shownStoreys = storeys;
    const float stepBack = std::clamp(storeys, StoreysAtFirst, StoreysAtLast) - StoreysAtFirst;
    const float climb = std::max(storeys - StoreysAtFirst, 0.0f) - GainPerDistance * stepBack;
    _cameraDrag->SetDistance(_firstDistance + stepBack);
    Node& focus = _cameraDrag->GetNode();
    const Vector3 place = focus.Position();
    focus.SetPosition({place.x, climb, place.z});
    _farCamera->SetPosition(_firstFarPlace - _farCamera->Forward() * FarStepBack * stepBack +
                            Axis::Up * FarClimb * stepBack);
}
}
