#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Drawing/WorldShape.h"
#include "Engine/Drawing/WorldText.h"
#include "Engine/Physics/Body.h"
#include "Engine/Reactive/Event.h"
#include "Games/GrowthEater/Scripts/Player/GrowthEaterCharacterVisual.h"

#include <array>

namespace Corvalenta::GrowthEater
{
// The eater's body, with its display and effects. The collider on the same node touches what he eats.
class GrowthEaterPlayerVisual final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Raised when a block has reached the mouth, with its size, and with true if it is too small for effects.
    Event<float, bool> EdibleEaten;

    Body& RigidBody() const { return *_rigidbody; }
    // Null before the first skin has been loaded. The skin can be replaced at any time, so do not keep the pointer
    // during a wait.
    GrowthEaterCharacterVisual* CharacterVisual() const { return _characterVisual.Get(); }
    Vector3 EatPoint() const;

    // Throws `Cancelled` if another skin replaces this one before it has loaded.
    Task<> LoadSkin(const Template<Node>& skin, Wardrobe wardrobe, CancellationToken ct);

    void ShowPlayerUI(bool isShown) { _playerUI->SetActive(isShown); }
    void ShowLevel(int level);
    // `requirement` is the experience that is needed for the next size level.
    void ShowExperience(float experience, int requirement);

    void StartEatAnimation();
    void PlusExperienceEffect(float amount);
    void LevelUpEffect();
    void UpgradeEffect() { _upgradeEffect.Instantiate(GetNode()); }

private:
    void FloatAway(WorldText& text);

    Ref<Body> _rigidbody;
    Ref<Node> _playerUI;
    Ref<WorldText> _levelText;
    Ref<WorldText> _experienceText;
    Ref<WorldShape> _experienceSlider;
    Template<WorldText> _plusEffectText;
    Template<WorldText> _levelUpPromt;
    Template<Node> _eatEffect;
    Template<Node> _levelUpEffect;
    Template<Node> _upgradeEffect;

    Ref<GrowthEaterCharacterVisual> _characterVisual;
    std::array<Ref<WorldText>, 3> _newestPluses; // the newest text of each column
    int _plusColumn = 0;
};
}
