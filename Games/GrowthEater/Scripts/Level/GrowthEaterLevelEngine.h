#pragma once

#include "Engine/Random/Random.h"
#include "Engine/Scene/Scene.h"
#include "Games/GrowthEater/Scripts/Boss/BossRoom.h"
#include "Games/GrowthEater/Scripts/GrowthEaterSession.h"
#include "Games/GrowthEater/Scripts/Level/GrowthEaterEdibleBlock.h"
#include "Games/GrowthEater/Scripts/Player/GrowthEaterPlayerVisual.h"

#include <memory>
#include <vector>

namespace Corvalenta::GrowthEater
{
// The world of a level. It loads the map, keeps what has been eaten, and throws that at the boss.
class GrowthEaterLevelEngine final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // The map is a scene of its own, which stays loaded when this component is destroyed. So `DisposeLevel` must be
    // called, however the level ends.
    Task<> LoadLevel(GrowthEaterSession& session, GrowthEaterPlayerVisual& player, CancellationToken ct);
    Task<> DisposeLevel() { return _loadedLevel.IsLoaded() ? _loadedLevel.Unload() : Task<>{}; }
    int GetEatenBlocksCount() const { return static_cast<int>(_eatenBlocks.size()); }

    void LoadBoss();
    void RemoveBoss() { Destroy(_bossRoom->GetNode()); }
    void AttackPlayer();
    // Throws the block that was eaten last. The first one that was eaten is copied, so that there is always something
    // to throw. If `die` is true, the boss dies when he is hit.
    void FireAtBoss(bool die);

private:
    // Makes a block of each model on the node and below it, except for scenery and gifts.
    void FindBlocks(Node& node);
    void AddBlock(GrowthEaterEdibleBlock& block);
    void AddEatenBlock(GrowthEaterEdibleBlock& block);
    void OnPlayerLevelChange();
    Task<> Throw(Ref<Node> projectile, bool die);

    float _projectileMinSize = 0.1f; // diagonals of a thrown block, in an arena of scale 1
    float _projectileMaxSize = 1;
    float _damageSoundCooldown = 0.1f; // shortest time between two sounds of hits, in seconds

    Ref<GrowthEaterSession> _session;
    Ref<GrowthEaterPlayerVisual> _player;
    Scene _loadedLevel;
    std::shared_ptr<Random> _random; // gives the same results for the same level and attempt
    std::vector<Ref<GrowthEaterEdibleBlock>> _edibleBlocks;
    std::vector<Ref<GrowthEaterEdibleBlock>> _eatenBlocks;
    Ref<BossRoom> _bossRoom;
    Ref<BossVisual> _bossVisual;
    double _lastDamageSoundTime = 0;
};
}
