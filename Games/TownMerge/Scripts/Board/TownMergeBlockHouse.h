#pragma once

#include "Engine/Scene/Component.h"
#include "Engine/Scene/ComponentType.h"
#include "Shared/Scripts/Town/TownHouse.h"

#include <string>

namespace Corvalenta::TownMerge
{
// Belongs on the visual that turns a block into a house: the kind of house, and the coins that it pays.
class TownMergeBlockHouse final : public Component
{
public:
    using Companions = WithCompanions<Shared::TownHouse>;

    void Fields(FieldVisitor& visit) override;
    void OnUpdate() override;

    // The house pays no coins before this call, and none after it without `generateCoins`.
    void SetUp(const Shared::ITown& town, bool generateCoins);
    // Dresses a house that is only shown, such as the one in the "new item" notice, as if it stood alone on land.
    void DressAsLoneHouse();
    // Call after each dressing. The roof below another house can't be seen, and a town has too many of them to draw.
    void ShowRoofUnlessCovered();
    // True for the house's first seconds, in which the player looks at it, so it must not turn to glass.
    bool IsNew() const;
    Shared::TownHouse& Dressing() const { return *Get<Shared::TownHouse>(); }

    std::string HouseID = "House";

private:
    Ref<Node> _roof;
    float _coinGenerationInterval = 20; // seconds
    // Seconds since the last payment. A new house does not begin at 0, so its first coins come soon.
    float _coinGenerationTimer = 15;
    bool _dontGenerateCoinsOverride = false; // for a kind of house that never pays; so far there is none
    bool _generateCoins = false;
    float _age = 0; // seconds
};
}
