#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Reactive/Event.h"
#include "Games/DodorEvovuv/Scripts/Grid/Item.h"
#include "Games/DodorEvovuv/Scripts/Levels/LevelLayout.h"

#include <optional>

namespace Corvalenta
{
class WorldText;
}

namespace Corvalenta::DodorEvovuv
{
// Decides which reward the player gets for destroying the block.
enum class BlockType
{
    Basic = 0,
    MidlevelEnemy = 1,
    FinalRunEnemy = 2,
};

// What the squad needs to know about a block that has just been destroyed.
struct FallenBlock
{
    BlockType Type = BlockType::Basic;
    int MaxHealth = 0;
    Vector3 Position{0};
};

// An obstacle that shows its health as a number. On the track, pellets reduce the health, and a runner who touches the
// block is lost. The walls of the final run are blocks too. No pellet harms them, but a runner with enough power breaks
// them.
class Block final : public Item
{
public:
    void Fields(FieldVisitor& visit) override;

    void SetHealth(int value);
    // Returns the fallen block if this damage has destroyed it, otherwise nothing.
    std::optional<FallenBlock> TakeDamage(int damage);

    void OnStart() override;

    int health = 10;
    // If not 0, the block starts with a random health from x to below y. The game's own blocks do not use this.
    Vector2Int randomHealth{0};
    Ref<WorldText> healthText;
    Template<Node> destructionEffect;
    bool immuneToProjectiles = false;
    bool winBlock = false; // puts a boss on this wall; the game's own walls do not use this

    Event<> onDamaged;  // raised when the block survives a hit
    Event<> onDestruct; // raised before the block is destroyed

private:
    void Die();

    BlockType _blockType = BlockType::Basic;
    int _maxHealth = 0;
};

// Gives a block the health that its segment has in the level's layout, or more in late levels.
class DifficultyScaledBlock final : public Component, public ISegmentDifficulty
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    void SetHealth(int health) override { _block->SetHealth(health); }
    void SetDifficulty(int health, const LevelSegment::Info& info) override;

private:
    Ref<Block> _block; // optional; if empty, the block on the same node is used
};
}
