#pragma once

#include "Engine/Math/Vector.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class CameraDrag;
}

namespace Corvalenta::RaraDuvavad
{
class BuilderModeTown;

// Moves the camera back as the town grows, so that its roofs stay on the screen. For a tower that is too tall for that,
// the camera climbs while the player builds on it, then returns so that the ground can be reached again.
class TownView final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Must be called once the saved town has been built.
    void Setup();
    void WatchBuilding(Vector3Int cell);

    void OnUpdate() override;

private:
    float WantedStoreys() const;
    void Show(float storeys);

    Ref<BuilderModeTown> _town;
    Ref<CameraDrag> _cameraDrag;
    Ref<Node> _farCamera; // shows the whole town, first as the player arrives, then above the reward screen

    float _firstDistance = 0;
    Vector3 _firstFarPlace{0};
    float _shownStoreys = 0;
    int _newStoreys = 0; // height of the tower that was built on last
    double _lastBuildTime = 0;
};
}
