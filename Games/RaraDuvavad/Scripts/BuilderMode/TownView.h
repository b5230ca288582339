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

// Steps back from a growing town, so that its roofs stay on the screen. To a tower that is too tall for that it climbs
// while somebody builds on it, and returns to where the other plots can be reached.
class TownView final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Once the town stands.
    void Setup();
    void WatchBuilding(Vector3Int cell);

    void OnUpdate() override;

private:
    float WantedStoreys() const;
    void Show(float storeys);

    Ref<BuilderModeTown> _town;
    Ref<CameraDrag> _cameraDrag;
    Ref<Node> _farCamera; // shows the whole town when he comes, and above his pay when he leaves

    float _firstDistance = 0;
    Vector3 _firstFarPlace{0};
    float _shownStoreys = 0;
    int _newStoreys = 0; // of the tower that was built on last
    double _lastBuildTime = 0;
};
}
