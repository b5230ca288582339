/*
 * A health bar that follows its entity, coloured by side, on top of the shared legacy bar. `SetUp`
 * has to come first: it attaches the bar, sets its starting health and only then shows it.
 */
#include "Games/VarIvur/Scripts/Entities/HealthBar.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/Image.h"
#include "Games/VarIvur/Scripts/Entities/Entity.h"

namespace Corvalenta::VarIvur
{
COMPONENT(HealthBar, Legacy::HealthBar, _allyColor, _enemyColor)

void HealthBar::SetUp(const Entity& myEntity, bool isEnemy, float currentHealth)
{
    Follow(myEntity.GetNode());
    GetSlider().SetColor(isEnemy ? _enemyColor : _allyColor);
    BeginWith(currentHealth);
    ShowBar();
}

void HealthBar::PreviewDamage(float amount, float oldHealth, float maxHealth, bool weak, bool strong)
{
    Legacy::HealthBar::PreviewDamage(amount, oldHealth, maxHealth);
    if (strong)
    {
        GetAnimator().SetFlag("Strong", true);
    }
}

// Animator flags stay set until they are cleared, so this has to follow a preview.
void HealthBar::Unselect()
{
    GetAnimator().SetFlag("Strong", false);
    GetAnimator().SetFlag("Weak", false);
}
}
