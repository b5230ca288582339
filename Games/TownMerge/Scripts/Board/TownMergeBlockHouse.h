#pragma once

#include "Engine/Scene/Component.h"
#include "Engine/Scene/ComponentType.h"
#include "Shared/Scripts/Town/TownHouse.h"

#include <string>

namespace Corvalenta::TownMerge
{
// On the visual that makes a block a house: its kind, and the coins that it pays.
class TownMergeBlockHouse final : public Component
{
public:
    using Companions = WithCompanions<Shared::TownHouse>;

    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;

    // Until then it pays nothing.
    void SetUp(const Shared::ITown& town, bool generateCoins);
    // For a copy that is only looked at: as if it stood alone on land.
    void DressAsLoneHouse();
    // After a dressing. Under another house nothing of it could be seen, and a town has many of those.
    void ShowRoofUnlessCovered();
    // For a few seconds, in which the player looks at it.
    bool IsNew() const;
    Shared::TownHouse& Dressing() const { return *Get<Shared::TownHouse>(); }

    std::string HouseID = "House";

private:
    Ref<Node> _roof;
    float _coinGenerationInterval = 20;
    float _coinGenerationTimer = 15;
    bool _dontGenerateCoinsOverride = false;
    bool _generateCoins = false;
    float _age = 0; // seconds
};
}
