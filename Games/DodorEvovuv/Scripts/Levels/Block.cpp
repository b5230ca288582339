#include "Games/DodorEvovuv/Scripts/Levels/Block.h"

#include "Engine/Drawing/WorldText.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Random/Random.h"
#include "Games/DodorEvovuv/Scripts/Grid/GridManager.h"
#include "Utils/Values/AddSaturated.h"
#include "Utils/Values/LevelScaling.h"

#include <algorithm>
#include <string>

namespace Corvalenta::DodorEvovuv
{
namespace
{
constexpr Vector3 EffectOffset{0, 0.5f, 1};
// The number of digits at full size. Longer numbers shrink, so that the numbers of neighbouring blocks do not overlap.
constexpr float DigitsAcrossBlock = 2.4f;
}

COMPONENT(Block, Item, health, randomHealth, healthText, Optional(destructionEffect), immuneToProjectiles, winBlock,
          _blockType)

void Block::OnStart()
{
    const bool isRandom = randomHealth != Vector2Int{0};
    SetHealth(isRandom ? GetRandom().Int(randomHealth.x, randomHealth.y) : health);
    _maxHealth = health;
}

void Block::SetHealth(int value)
{
    health = value;
    const std::string digits = std::to_string(health);
    healthText->SetText(digits);
    healthText->GetNode().SetLocalScale(std::min(DigitsAcrossBlock / static_cast<float>(digits.size()), 1.0f));
}

std::optional<FallenBlock> Block::TakeDamage(int damage)
{
    // For blocks whose number is faint until the first hit. The game itself has none.
    healthText->SetColor(healthText->GetColor().WithAlpha(1));
    SetHealth(std::max(Utils::AddSaturated(health, -damage), 0));
    if (health > 0)
    {
        onDamaged.Raise();
        return std::nullopt;
    }
    const FallenBlock fallen{_blockType, _maxHealth, GetNode().Position()};
    Die();
    return fallen;
}

void Block::Die()
{
    if (destructionEffect)
    {
        destructionEffect.Instantiate(nullptr, {GetNode().Position() + EffectOffset});
    }
    // Must come before the node is destroyed: whatever is to outlive the block, such as its monster, leaves it now.
    onDestruct.Raise();
    if (GridManager* const grid = parentCell ? GridManager::Instance() : nullptr)
    {
        grid->ClearItem(*parentCell);
    }
    else
    {
        Destroy(GetNode());
    }
}

COMPONENT(DifficultyScaledBlock, Component, Optional(_block))

void DifficultyScaledBlock::OnCreated()
{
    if (!_block)
    {
        _block = Get<Block>();
    }
}

void DifficultyScaledBlock::SetDifficulty(int health, const LevelSegment::Info& info)
{
    _block->SetHealth(Utils::ScaleWithDifficulty(health, info.LevelNumber));
}
}
