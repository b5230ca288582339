/*
 * Connects a house to the town around it and pays coins at intervals. `SetUp` passes on the town
 * and settles whether the house pays at all, and `OnUpdate` then counts its age and the time to
 * the next payment. `DressAsLoneHouse` is for a house without a board: it puts a made-up town in
 * the board's place and turns payments off.
 */
#include "Games/TownMerge/Scripts/Board/TownMergeBlockHouse.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Time/Clock.h"
#include "Games/TownMerge/Scripts/Board/TownMergeBlock.h"
#include "Games/TownMerge/Scripts/UI/GenericCoinUI.h"

#include <array>

namespace Corvalenta::TownMerge
{
namespace
{
constexpr int CoinsPerPayment = 3;
constexpr float CoinScatter = 0.3f; // how far from the house's middle a coin may appear
constexpr float SecondsNew = 4;

struct OpenLand final : Shared::ITown
{
    Shared::TownHouse* GetHouseBlock(Vector3Int) const override { return nullptr; }
    bool IsCellFilled(Vector3Int cell) const override { return cell.y == 0; }
};
}

COMPONENT(TownMergeBlockHouse, Component, HouseID, _roof, _coinGenerationInterval, _coinGenerationTimer,
          _dontGenerateCoinsOverride)

void TownMergeBlockHouse::SetUp(const Shared::ITown& town, bool generateCoins)
{
    Dressing().SetUp(town);
    _generateCoins = generateCoins && !_dontGenerateCoinsOverride;
}

void TownMergeBlockHouse::DressAsLoneHouse()
{
    // Static, so that it outlives this call and a reference kept by the house stays valid.
    static const OpenLand land;
    SetUp(land, /*generateCoins=*/false);
    // `OpenLand` fills just the layer at height 0, so at height 1 the house stands on land and has
    // no neighbors.
    Dressing().Coordinates = {0, 1, 0};
    Shared::TownHouse::DressAll(std::array{&Dressing()});
}

void TownMergeBlockHouse::ShowRoofUnlessCovered()
{
    _roof->SetActive(!Dressing().Neighbor(Shared::BlockDirection::Above));
}

bool TownMergeBlockHouse::IsNew() const
{
    return _age < SecondsNew;
}

void TownMergeBlockHouse::OnUpdate()
{
    _age += DeltaTime();
    if (!_generateCoins)
    {
        return;
    }
    _coinGenerationTimer += DeltaTime();
    if (_coinGenerationTimer < _coinGenerationInterval)
    {
        return;
    }
    // The time starts over even if there is no coin display, so a missed payment is dropped and
    // not made up later.
    _coinGenerationTimer = 0;
    if (GenericCoinUI* const coins = GenericCoinUI::Instance())
    {
        Swell(GetNode());
        coins->AddCoinFromWorld(GetNode().Position(), CoinsPerPayment, CoinScatter);
    }
}
}
