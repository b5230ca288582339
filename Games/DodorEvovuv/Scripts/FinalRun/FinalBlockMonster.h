#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/Easing.h"

#include <functional>
#include <memory>
#include <vector>

namespace Corvalenta::DodorEvovuv
{
class Block;

// The monster that was last put on a wall, so that the next wall gets another kind. All levels share it.
struct MonsterMemory
{
    Template<Node> LastSpawned;
};

// Throws its node far away, towards one of several points of the picture.
class ShootIntoDistance final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void Shoot(bool destroyAtEnd, std::function<void()> callback = {});

private:
    // Points of the picture, as shares of its width and height from the bottom left.
    std::vector<Vector2> _viewportTargets{{0.2f, 0.9f}, {0.8f, 0.9f}};
    float _distance = 100; // distance from the camera
    float _duration = 1;
    float _endScale = 0.5f;
    float _rotationSpins = 1.5f;
    Ease _moveEase = Ease::OutCirc;
    Ease _rotationEase = Ease::OutSine;
    Ease _scaleEase = Ease::Linear;
};

// Puts a monster on a wall of the final run, and throws it away when the wall falls.
class FinalBlockMonster final : public Component
{
public:
    struct MonsterItem
    {
        // The monster may stand on walls with this health. Both limits are included.
        float MinHealth = 0;
        float MaxHealth = 0;
        bool Boss = false; // may stand on any `winBlock`, whatever that block's health
        Template<Node> Prefab;

        void Fields(FieldVisitor& visit);
        bool Fits(int health) const;
    };

    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnStart() override;

    void SetMemory(std::shared_ptr<MonsterMemory> memory) { _memory = std::move(memory); }
    // `distance` is the number of walls before this one. Monsters get larger along the run.
    void SetDistance(float distance);
    void Die();

    const std::vector<MonsterItem>& Monsters() const { return _monsters; }

private:
    // Empty if no monster fits this wall, except perhaps the one that was chosen last.
    Template<Node> ChooseMonster() const;
    Vector3 TextPositionFor(const Node* monster) const;

    Ref<Block> _block;
    Ref<ShootIntoDistance> _shootEffect;
    Ref<Node> _monsterRoot;
    Ref<Node> _textRoot;
    float _distanceScaleMultiplier = 0.15f; // how much larger the monsters get from wall to wall
    std::vector<MonsterItem> _monsters;
    Vector3 _defaultTextPosition{0, 3, -1}; // of the number on a wall without a monster, relative to the wall

    std::shared_ptr<MonsterMemory> _memory;
};
}
