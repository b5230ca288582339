#pragma once

#include "Engine/Testing/Player.h"
#include "Games/ZiviVevuzer/Scripts/Town/TownBlocks.h"
#include "Games/ZiviVevuzer/Scripts/ZiviVevuzerEngine.h"

#include <string>

namespace Corvalenta::ZiviVevuzer
{
// A scripted player for Little Oasis. He reads the town to decide, but acts only by touches. Kinds and resources are
// given by name.
class Mayor
{
public:
    static constexpr const char* BuildButton = "ZiviVevuzerUI/_buildMenuButton";
    static constexpr const char* CloseMenuButton = "_buildMenu/_closeBuildMenuButton";
    static constexpr const char* AddVillagerButton = "_buildingInfoPopup/_addVillagerButton";
    static constexpr const char* OpenUpgradeButton = "_buildingInfoPopup/_openUpgradeBuildingPopup";
    static constexpr const char* CloseInfoButton = "_buildingInfoPopup/_dismissButton";
    static constexpr const char* UpgradeButton = "_upgradeBuildingPopup/_upgradeBuildingPopupButton";
    static constexpr const char* WorkersButton = "ZiviVevuzerUI/_assignmentOverviewOpenButton";
    static constexpr const char* CloseWorkersButton = "ZiviVevuzerUI/_assignmentOverviewCloseButton";

    // How many ground spaces are open in a new town, and at the last level of the town hall.
    static constexpr int FirstLand = 5 * 5;
    static constexpr int WholeLand = 11 * 11;

    explicit Mayor(Player& player) : _player(player) {}

    static ZiviVevuzerEngine& Town();
    static const ZiviVevuzerBlock& Kind(const std::string& name);
    // The first copy of the kind. Fails if there is none.
    static ZiviVevuzerBlock& First(const std::string& kind);
    static int Count(const std::string& kind) { return Town().GetAmountOfBuilding(Kind(kind)); }
    static int Level(const std::string& kind) { return Town().GetBuildingLevel(Kind(kind)); }
    static const Asset<ResourceType>& Resource(const std::string& name);
    static int Stock(const std::string& resource) { return Town().GetResourceAmount(*Resource(resource)); }
    static int OpenSpaces();
    static Vector3 FloorOf(Vector3Int cell) { return Vector3(cell.x, TownBlocks::FloorHeight, cell.z); }
    // A part of the panel that floats over the block.
    static Node& PanelPart(const ZiviVevuzerBlock& block, const char* name);
    // A pixel at which a finger would touch the block now. Fails if the block is covered.
    static Vector2 PixelOf(const ZiviVevuzerBlock& block);

    // Waits until the loading screen has gone and the resource bar is filled.
    void AwaitTown();
    // Drags the camera to the place, unless it is well in view already.
    void LookAt(Vector3 place);
    void TapBlock(const ZiviVevuzerBlock& block);
    // False if the block is covered.
    bool TryTapBlock(const ZiviVevuzerBlock& block);
    // Harvests palms and collects from generators until the condition is true. Fails after waiting for `limit` seconds,
    // without the time of the touches.
    void EarnUntil(const Player::Condition& condition, std::string_view what, double limit = 240);
    void Collect(const ZiviVevuzerBlock& generator);

    // `TapCard`, `Build` and `Stack` need the open build menu. `button` is a part of the kind's card.
    void TapCard(const std::string& kind, const char* button = "_buildButton");
    ZiviVevuzerBlock& Build(const std::string& kind, Vector3Int cell);
    void Stack(const ZiviVevuzerBlock& block, const ZiviVevuzerBlock& onto);

    // Upgrades the building whose info popup is open.
    void Upgrade();
    void SkipTimer(const ZiviVevuzerBlock& block);

private:
    void EarnSomething();

    Player& _player;
    Ref<ZiviVevuzerBlock> _lastPalm; // the one that a villager fells; null once it is gone
};
}
