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
// Decides what its fall pays.
enum class BlockType
{
    Basic = 0,
    MidlevelEnemy = 1,
    FinalRunEnemy = 2,
};

// What is still known of a block that has gone.
struct FallenBlock
{
    BlockType Type = BlockType::Basic;
    int MaxHealth = 0;
    Vector3 Position{0};
};

// An obstacle with a number on it, which pellets wear down and which kills whoever runs into it.
class Block final : public Item
{
public:
    void Fields(FieldVisitor& visit) override;

    void SetHealth(int value);
    // Something where that was its end. It is destroyed by then.
    std::optional<FallenBlock> TakeDamage(int damage);

    void OnStart() override;

    int health = 10;
    Vector2Int randomHealth{0}; // unless both are 0, it starts with a health from x to below y
    Ref<WorldText> healthText;
    Template<Node> destructionEffect;
    bool immuneToProjectiles = false;
    bool winBlock = false; // its monster is a boss

    Event<> onDamaged;  // by a blow that it survives
    Event<> onDestruct; // before it goes

private:
    void Die();

    BlockType _blockType = BlockType::Basic;
    int _maxHealth = 0;
};

// Gives a block the health of its segment.
class DifficultyScaledBlock final : public Component, public ISegmentDifficulty
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    void SetHealth(int health) override { _block->SetHealth(health); }
    void SetDifficulty(int health, const LevelSegment::Info& info) override;

private:
    Ref<Block> _block; // left out: that of the own node
};
}
