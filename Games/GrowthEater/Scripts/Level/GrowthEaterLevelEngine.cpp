/*
 * Turns a loaded map into edible blocks, and what was eaten into projectiles for the boss.
 * `LoadLevel` collects the blocks through `FindBlocks` and `AddBlock`; a block that reports being
 * swallowed moves to the eaten ones, hidden and kept under this component. `FireAtBoss` takes
 * blocks from the end of that list and leaves each flight to `Throw`. `LoadLevel` has to come
 * first, because the other steps use the session and player it stores, and `LoadBoss` must precede
 * any attack or shot.
 */
#include "Games/GrowthEater/Scripts/Level/GrowthEaterLevelEngine.h"

#include "Engine/Content/Clone.h"
#include "Engine/Content/Loading.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Time/Clock.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/GrowthEater/Scripts/Level/LevelPieces.h"

#include <algorithm>
#include <memory>
#include <vector>

namespace Corvalenta::GrowthEater
{
COMPONENT(GrowthEaterLevelEngine, Component, _projectileMinSize, _projectileMaxSize, _damageSoundCooldown)

Task<> GrowthEaterLevelEngine::LoadLevel(GrowthEaterSession& session, GrowthEaterPlayerVisual& player,
                                         CancellationToken ct)
{
    // Both references are set before the search for blocks, because `AddBlock` uses them to
    // initialize each block.
    _session = session;
    _player = player;
    _loadedLevel = co_await LoadScene(session.LevelConfig().SceneID);
    for (Node* root : std::vector(_loadedLevel.Roots().begin(), _loadedLevel.Roots().end()))
    {
        FindBlocks(*root);
    }
    // Level 3 with 2 attempts gives the seed 3002, so levels do not share seeds while the attempts
    // stay below 1000.
    _random = std::make_shared<Random>(session.Record().LevelAttempts + 1000LL * session.Record().Level);

    float totalSize = 0;
    for (const auto& block : _edibleBlocks)
    {
        totalSize += block->Size();
    }
    // The total is taken before anything is eaten, and only from blocks that `AddBlock` accepted.
    GrowthEaterLevelState& state = session.State();
    state.TotalSizeCollected = 0;
    state.TotalSizeInLevel = RoundHalfEven(totalSize);
    for (SkinGift* gift : FindAllInScenes<SkinGift>(Search::Active))
    {
        gift->Initialize(session, _random);
    }
    state.LevelStatus = LevelStatus::Loaded;
    state.PlayerSizeLevel.Subscribe(this, &GrowthEaterLevelEngine::OnPlayerLevelChange);
}

void GrowthEaterLevelEngine::FindBlocks(Node& node)
{
    // A predefined block is taken as a whole: the search stops here, so models below it do not
    // become blocks of their own.
    if (auto* const block = node.Get<GrowthEaterEdibleBlock>(); block && block->IsPredefined() && node.IsActive())
    {
        AddBlock(*block);
        return;
    }
    if (!node.IsActive() || node.Get<EnvironmentParent>() || node.Get<SkinGift>())
    {
        return;
    }
    if (const Renderer* const renderer = node.Get<Renderer>(); renderer && renderer->IsSolid())
    {
        // The collider is added only where the model has none, and before `AddBlock` initializes
        // the block. The search then goes on below this node, so solid models among its children
        // become separate blocks.
        if (!node.Get<Collider>())
        {
            node.Add<HullCollider>();
        }
        AddBlock(node.GetOrAdd<GrowthEaterEdibleBlock>());
    }
    // Iterates over a copy, because an unsuitable block destroys itself.
    for (Node* child : std::vector(node.Children().begin(), node.Children().end()))
    {
        FindBlocks(*child);
    }
}

void GrowthEaterLevelEngine::AddBlock(GrowthEaterEdibleBlock& block)
{
    if (block.Initialize(_session->LevelConfig(), *_player))
    {
        block.Swallowed.Subscribe(this, [this, &block] { AddEatenBlock(block); });
        _edibleBlocks.emplace_back(block);
    }
}

void GrowthEaterLevelEngine::AddEatenBlock(GrowthEaterEdibleBlock& block)
{
    // The block also stays in `_edibleBlocks`, because only the list of eaten ones changes here.
    // The order of eating is kept, and `FireAtBoss` relies on it.
    _eatenBlocks.emplace_back(block);
    block.GetNode().SetActive(false);
    // Takes the block out of the map, which is unloaded before the fight.
    block.GetNode().SetParent(&GetNode());
}

void GrowthEaterLevelEngine::OnPlayerLevelChange()
{
    // Empty references are dropped first, because the loop below dereferences every entry.
    std::erase_if(_edibleBlocks, [](const auto& block) { return !block; });
    const float size = _session->PlayerSize();
    for (const auto& block : _edibleBlocks)
    {
        block->OnPlayerSizeChange(size);
    }
}

void GrowthEaterLevelEngine::LoadBoss()
{
    // An eater of size 4 gets an arena of scale 2, while one of size 0.6 gets 0.5 instead of 0.3.
    // Thrown blocks read this scale again for their size and path.
    _bossRoom = _session->Config().BossRoomPrefab.Instantiate().Get<BossRoom>();
    // The arena grows with the eater, so that the boss is always larger than he is. The lower limit keeps the picture
    // right for a small eater.
    _bossRoom->GetNode().SetLocalScale(std::max(_session->PlayerSize() / 2, 0.5f));
    _bossRoom->GroundSlam.Subscribe(this, [this] { _session->PlaySound(&SoundsConfig::BossGroundSlamSound); });
    _bossVisual = _session->LevelConfig().BossPrefab.Instantiate(*_bossRoom->BossParent).Get<BossVisual>();
}

void GrowthEaterLevelEngine::AttackPlayer()
{
    _session->PlaySound(&SoundsConfig::LevelFailedSound);
    _bossRoom->AttackPlayerAnimation();
}

void GrowthEaterLevelEngine::FireAtBoss(bool die)
{
    if (_eatenBlocks.empty())
    {
        return;
    }
    const Ref<GrowthEaterEdibleBlock> block = _eatenBlocks.back();
    // The entry is removed before it is checked, so an empty reference uses up one shot without a
    // projectile.
    _eatenBlocks.pop_back();
    if (!block)
    {
        return;
    }
    Node& projectile = block->GetNode();
    // After eating A, B and C, the shots throw C, B, A and then copies of A. The copy is made
    // before the original is rescaled, gets a trail and becomes active, so trails do not pile up
    // from copy to copy.
    if (_eatenBlocks.empty())
    {
        _eatenBlocks.emplace_back(Clone(*block, &GetNode()));
        _eatenBlocks.back()->GetNode().SetName("ProjectileClone");
    }
    _session->PlayLightHapticsFeedback();
    // Shots that follow the last sound too closely are silent, but they still give haptic feedback
    // and throw a block.
    if (GetClock().Now() - _lastDamageSoundTime > _damageSoundCooldown)
    {
        _lastDamageSoundTime = GetClock().Now();
        _session->PlaySound(&SoundsConfig::BossTakeDamageSound);
    }

    // The diagonal is measured at scale 1, so that the division below gives the right factor. With
    // limits of 0.1 and 1, a diagonal of 4 in an arena of scale 2 is limited to 1, becomes size 2
    // and gets the scale 0.5.
    projectile.SetLocalScale(1);
    const float diagonal = block->BoundsSize();
    // The size is relative to the arena. Otherwise the blocks would be tiny beside a large eater and his boss.
    const float size =
        std::clamp(diagonal, _projectileMinSize, _projectileMaxSize) * _bossRoom->GetNode().LocalScale().x;
    projectile.SetLocalScale(size / diagonal);
    projectile.SetPosition(_player->EatPoint());
    _bossRoom->TrailPrefab.Instantiate(projectile);
    // Activated only now, so that the block does not appear at its old place or size.
    projectile.SetActive(true);
    Throw(projectile, die).Forget();
}

Task<> GrowthEaterLevelEngine::Throw(Ref<Node> projectile, bool die)
{
    const float unit = _bossRoom->GetNode().LocalScale().x;
    // In an arena of scale 1, a scatter of 1 to the side ends 1 beside the target. The halfway
    // point is 3.5 to the side, half from the midpoint and 3 from the added term, and 3 higher.
    const Vector3 scatter = unit * Vector3{_random->Float(-3, 3), _random->Float(-3, 3), 0};
    const Vector3 end = _bossVisual->TargetPoint() + scatter;
    // Halfway, the blocks are farther apart than where they hit.
    const Vector3 halfway = (projectile->Position() + end) / 2.0f + 3.0f * (scatter + unit * Axis::Up);
    const std::vector<Vector3> way{halfway, end};
    co_await MoveAlong(*projectile, way, 0.6).Eased(Ease::Linear);
    Destroy(*projectile);
    // The boss may have been removed during the flight, and then there is nothing left to hit.
    if (!_bossVisual || !_session)
    {
        co_return;
    }
    _bossRoom->HitEffect.Instantiate(_bossRoom->GetNode(), Pose{end});
    if (!die)
    {
        _bossVisual->TakeDamageAnimation();
    }
    else if (_bossVisual->DieAnimation())
    {
        // Several blocks thrown with `die` can land one after another. The sound depends on the
        // result of `DieAnimation`, so a call that returns false stays silent.
        _session->PlaySound(&SoundsConfig::BossDieSound);
    }
}
}
