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

// Something that a level-up can offer. The card shows the name of its node.
class DivirazuDadevodUpgrade final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    UpgradeType GetType() const { return _type; }
    const std::string& Icon() const { return _icon; }
    Color GetColor() const { return _color; }
    // Entry i is the share of the base value that level i + 1 adds, in place of what the level before it added.
    const std::vector<float>& IncreasePerLevel() const { return _increasePerLevel; }

private:
    UpgradeType _type = UpgradeType::Health;
    std::string _icon;
    Color _color = Color::White;
    std::vector<float> _increasePerLevel{0.1f, 0.2f, 0.3f, 0.4f, 0.5f, 0.6f, 7};
};
}
