#pragma once

#include "Engine/Math/Color.h"
#include "Engine/Scene/Component.h"

#include <string>
#include <vector>

namespace Corvalenta::DivirazuDadevod
{
enum class UpgradeType
{
    Health,
    Damage,
    Speed,
    FireRate,
    Shotgun,
};

// An upgrade that the player may choose after a level-up. Its card shows the name of its node.
class DivirazuDadevodUpgrade final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    UpgradeType GetType() const { return _type; }
    const std::string& Icon() const { return _icon; }
    Color GetColor() const { return _color; }
    // Entry i is what level i + 1 adds to the base value, as a share of it. It replaces what the level before has
    // added. With `FireRate`, it is what the level takes from the seconds between two shots.
    const std::vector<float>& IncreasePerLevel() const { return _increasePerLevel; }

private:
    UpgradeType _type = UpgradeType::Health;
    std::string _icon;
    Color _color = Color::White;
    // Each upgrade of the game replaces this default, whose last level really adds seven times the base value.
    std::vector<float> _increasePerLevel{0.1f, 0.2f, 0.3f, 0.4f, 0.5f, 0.6f, 7};
};
}
