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
// The camera shows `StoreysAtFirst` storeys at its first distance. For each further storey it moves one unit away, up
// to `StoreysAtLast`, beyond which houses would be too small to touch.
constexpr float StoreysAtFirst = 3;
constexpr float StoreysAtLast = 24;
// The share of a storey that one unit of distance adds above the middle of the screen. The camera climbs for the rest.
constexpr float GainPerDistance = 0.35f;
// How far the far camera moves for each storey: back along its view, and up.
constexpr float FarStepBack = 0.9f;
constexpr float FarClimb = 0.35f;
constexpr double SecondsOnTower = 2;
constexpr float Haste = 5; // the larger, the sooner the camera is at its new place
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
    // Once the camera has reached its place, the player sets the distance.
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
