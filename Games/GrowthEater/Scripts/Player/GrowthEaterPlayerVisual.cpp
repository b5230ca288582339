/*
 * Holds the eater's current skin and shows level, experience and effects around its body.
 * `LoadSkin` replaces the skin, and until its first call the eat point falls back to this node.
 * The floating texts are created per event, and each one removes itself after it has risen and
 * faded.
 */
#include "Games/GrowthEater/Scripts/Player/GrowthEaterPlayerVisual.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/GrowthEater/Scripts/Config/GrowthEaterConfig.h"

#include <fmt/format.h>

#include <cmath>
#include <utility>

namespace Corvalenta::GrowthEater
{
COMPONENT(GrowthEaterPlayerVisual, Component, _rigidbody, _playerUI, _levelText, _experienceText, _experienceSlider,
          _plusEffectText, _levelUpPromt, _eatEffect, _levelUpEffect, _upgradeEffect)

Vector3 GrowthEaterPlayerVisual::EatPoint() const
{
    return (_characterVisual ? _characterVisual->EatPoint() : GetNode()).Position();
}

// The new skin is in place before the returned task has finished, so the caller can scale it while
// hat or avatar are still loading.
Task<> GrowthEaterPlayerVisual::LoadSkin(const Template<Node>& skin, Wardrobe wardrobe, CancellationToken ct)
{
    if (_characterVisual)
    {
        Destroy(_characterVisual->GetNode());
    }
    _characterVisual = skin.Instantiate().Get<GrowthEaterCharacterVisual>();
    // The skin is created without this node as parent, so it would otherwise appear elsewhere
    // until the next physics step.
    _characterVisual->Move(GetNode().Position());
    return _characterVisual->Dress(wardrobe, std::move(ct));
}

void GrowthEaterPlayerVisual::ShowLevel(int level)
{
    _levelText->SetText(fmt::format("Lv.{}", level));
}

void GrowthEaterPlayerVisual::ShowExperience(float experience, int requirement)
{
    // The unreachable requirement marks the highest level, which gets a full bar. Otherwise 19.6
    // of 20 shows "19/20" with a fill of 0.98: rounding down keeps the text from announcing a
    // level too early.
    const bool isMax = requirement == UNREACHABLE_EXPERIENCE;
    _experienceText->SetText(isMax ? "Max" : fmt::format("{}/{}", FloorToInt(experience), requirement));
    _experienceSlider->SetFill(isMax ? 1 : Clamp01(experience / static_cast<float>(requirement)));
}

void GrowthEaterPlayerVisual::StartEatAnimation()
{
    if (_characterVisual)
    {
        _characterVisual->PlayEatAnimation();
    }
    _eatEffect.Instantiate(GetNode(), Pose{EatPoint()});
}

// An amount of 0.23 is shown as "+0.3".
void GrowthEaterPlayerVisual::PlusExperienceEffect(float amount)
{
    WorldText& text = _plusEffectText.Instantiate(GetNode());
    // Rounded up, so that no crumb shows "+0.0".
    text.SetText(fmt::format("+{:.1f}", std::ceil(amount * 10) / 10));

    // The texts use several columns, so that quick bites can be read. An older text that has not risen far enough yet
    // disappears.
    constexpr float ColumnWidth = 1.25f;
    constexpr float LineHeight = 0.45f;
    // Goes through the columns in turn. Column 0 is shifted to -1.25 and column 1 stays in the
    // middle.
    _plusColumn = (_plusColumn + 1) % std::ssize(_newestPluses);
    const Vector3 start = WithX(text.GetNode().LocalPosition(), ColumnWidth * static_cast<float>(_plusColumn - 1));
    text.GetNode().SetLocalPosition(start);
    // The new text takes the column's place in any case. An older one that has risen by 0.3 is
    // destroyed, one that has risen by 0.5 stays.
    const Ref<WorldText> before = std::exchange(_newestPluses[_plusColumn], Ref(text));
    if (before && before->GetNode().LocalPosition().y < start.y + LineHeight)
    {
        Destroy(before->GetNode());
    }
    // Comes after the placing, because the target height is worked out from the position at this
    // moment.
    FloatAway(text);
}

void GrowthEaterPlayerVisual::LevelUpEffect()
{
    _levelUpEffect.Instantiate(GetNode());
    FloatAway(_levelUpPromt.Instantiate(GetNode()));
}

void GrowthEaterPlayerVisual::FloatAway(WorldText& text)
{
    Node& node = text.GetNode();
    PunchScale(node, Vector3{0.1f}, 0.25);
    TweenValue<Color>(
        text, [&text] { return text.GetTint(); }, [&text](const Color& tint) { text.SetTint(tint); }, Color{1, 1, 1, 0},
        1)
        .Eased(Ease::OutSine);
    // Lasts as long as the fade, so the text is destroyed when it has become transparent. Change
    // both lengths together.
    LocalMoveYTo(node, node.LocalPosition().y + 1, 1).Eased(Ease::Linear).OnDone([&node] { Destroy(node); });
}
}
