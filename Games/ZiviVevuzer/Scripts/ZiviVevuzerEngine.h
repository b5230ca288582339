#pragma once

#include "Games/ZiviVevuzer/Scripts/IZiviVevuzerEngine.h"
#include "Games/ZiviVevuzer/Scripts/ZiviVevuzerGeneralSettings.h"

#include <map>

namespace Corvalenta
{
class AudioSource;
}

namespace Corvalenta::Application
{
class IHapticsController;
class ISaveStateController;
class IToastsController;
class IUIController;
}

namespace Corvalenta::ZiviVevuzer
{
class TownBlocks;
class TownGround;
class TownTouch;
class VillagerPool;
struct ZiviVevuzerSaveState;

// The root component of the scene. It sets the town up, and keeps the player's resources and the levels of the
// buildings. Each change of those is also written to the saved state in the same call.
class ZiviVevuzerEngine final : public Component, public IZiviVevuzerEngine
{
public:
    void Fields(FieldVisitor& visit) override;

    // Must be called once. The services must outlive the scene.
    void Setup(Application::IUIController& ui, Application::ISaveStateController& saveState,
               Application::IToastsController& toasts, Application::IHapticsController& haptics);

    int GetResourceAmount(const ResourceType& type) const override;
    bool CanAfford(const ResourceAmount& cost) const override;
    bool CanAffordBuilding(const ZiviVevuzerBlock& kind) const override;
    bool HasBuilding(const ZiviVevuzerBlock& kind, int minLevel, int minAmount) const override;
    void SetBlockToBuild(const BlockTemplate& block) override;
    const std::vector<BlockTemplate>& BuildableBlockPrefabs() const override { return Settings().BuildablePrefabs; }
    ResourceList GetBuildingCost(const ZiviVevuzerBlock& kind) const override;
    int GetBuildingLevel(const ZiviVevuzerBlock& kind) const override;
    bool BuildingAtMaxLevel(const ZiviVevuzerBlock& kind) const override;
    bool CanUpgradeBuilding(const ZiviVevuzerBlock& kind) const override;
    void UpgradeBuilding(ZiviVevuzerBlock& block) override;
    bool BuildingIsUnlocked(const ZiviVevuzerBlock& kind) const override;
    bool BuildingCanBePurchased(const ZiviVevuzerBlock& kind) const override;
    void SetEditMode(bool isEnabled) override;
    std::vector<BlockTemplate> BlocksUnlockedByNextTownHallUpgrade() const override;
    bool IsTownHallBlock(const ZiviVevuzerBlock& kind) const override;
    void CenterOnBuilding(const ZiviVevuzerBlock& block, float offSet, float zoom) override;
    std::vector<ZiviVevuzerBlock*> GetGeneratorBuildingsWithVillagers() const override;
    ZiviVevuzerBlock* FindReadyCopy(const ZiviVevuzerBlock& kind) const override;

    void AddResource(const ResourceAmount& resource);
    // Adds the resource, and lets its icon fly from the position to the resource bar.
    void AddResources(const ResourceAmount& amount, Vector3 position);
    // Before `DeductResource` and `DeductBuildingCost`, the caller must check that the player can afford the cost.
    void DeductResource(const ResourceAmount& cost, bool updateUI = false);
    void DeductBuildingCost(const ZiviVevuzerBlock& kind);
    void UpdateResourceUI();
    // Also counts copies that are hidden on locked ground or still being built.
    int GetAmountOfBuilding(const ZiviVevuzerBlock& kind) const;
    // Completes the upgrade of all copies of the kind.
    void CompleteUpgrade(const ZiviVevuzerBlock& kind);
    // In premium currency. The price is only shown: skipping a timer costs nothing.
    int GetSkipCostForSeconds(int seconds) const { return seconds / _secondsPerSkipPrice + 1; }
    // Gives the player what lies in the stores, which are not saved. Call it when he leaves.
    void EmptyStores();
    // Nothing can be torn down. So the last free plots are kept for what the town hall's next level requires: this
    // returns such a kind if a new copy of `kind` would take its plot, and otherwise null.
    const ZiviVevuzerBlock* FindKindThatNeedsThePlot(const ZiviVevuzerBlock& kind) const;
    // Shows a sign over the town hall if it can be upgraded.
    void CheckTownHouseUpgradeStatus();

    const ZiviVevuzerGeneralSettings& Settings() const { return *_generalSettings; }
    TownBlocks& Blocks() const { return *_blocks; }
    TownGround& Ground() const { return *_ground; }
    VillagerPool& Villagers() const { return *_villagers; }
    Application::IUIController& UI() const { return *_ui; }
    Application::ISaveStateController& SaveState() const { return *_saveState; }

    const Template<Node>& BuildStatePrefab() const { return _buildStatePrefab; }
    const Template<Node>& UpgradeStatePrefab() const { return _upgradeStatePrefab; }
    const Template<Node>& UpgradeEffect() const { return _upgradeEffect; }
    const TownSounds& Sounds() const { return _sounds; }

    // Asks the screen for a floating panel. The screen calls `ZiviVevuzerBlock::AssingUI` in return, if it is open yet.
    void CreateBuildingUI(ZiviVevuzerBlock& block) const;
    void Spawn(const Template<Node>& effect, Vector3 position) const;
    void Play(const Asset<AudioClip>& sound, float volume = 1) const;
    void LightFeedback() const;
    // Shows the player why something isn't possible.
    void Refuse(std::string reason) const;

private:
    void LoadResources(const ZiviVevuzerSaveState& record);
    Task<> RepeatUpdates();
    bool CanAffordAll(const ResourceList& costs) const;
    const ResourceAmount* FindEntry(const ResourceType& type) const;
    // Returns false, and changes nothing, if the player has not had this resource since the town was opened.
    bool ChangeEntry(const ResourceType& type, int change);

    Asset<ZiviVevuzerGeneralSettings> _generalSettings;
    Ref<TownBlocks> _blocks;
    Ref<TownGround> _ground;
    Ref<VillagerPool> _villagers;
    Ref<TownTouch> _touch;
    Ref<Node> _sand; // the desert around the town
    Template<Node> _coinEffectPrefab;
    Template<Node> _upgradeEffect;
    Template<Node> _buildStatePrefab;   // shown in place of a building that is still being built
    Template<Node> _upgradeStatePrefab; // shown around a building that is being upgraded
    Ref<AudioSource> _audio;
    TownSounds _sounds;

    Application::IUIController* _ui = nullptr;
    Application::ISaveStateController* _saveState = nullptr;
    Application::IToastsController* _toasts = nullptr;
    Application::IHapticsController* _haptics = nullptr;
    ResourceList _resources;                    // saved ones first, then new ones as the player gets them
    std::map<std::string, int> _buildingLevels; // by the kind's name
    Ref<ZiviVevuzerBlock> _townHall;
    int _secondsPerSkipPrice = 1;
};
}
