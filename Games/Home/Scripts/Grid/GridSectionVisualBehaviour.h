#pragma once

#include "Engine/Animation/ClipPlayer.h"
#include "Engine/Content/Template.h"
#include "Engine/Core/Ref.h"
#include "Engine/Drawing/ModelRenderer.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Reactive/Property.h"
#include "Engine/Reactive/Subscription.h"
#include "Engine/Scene/Component.h"
#include "Engine/Tweens/TweenSlot.h"
#include "Games/Home/Scripts/Grid/GridConfigs.h"
#include "Games/Home/Scripts/Grid/GridSectionDepositPoint.h"
#include "Games/Home/Scripts/Grid/GridTypes.h"

#include <optional>
#include <string>

namespace Corvalenta::Home
{
// The lines between a section's cells, which are visible while the player drags an item.
class GridVisualization final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    void Show();
    void Hide();

private:
    void Fade(float from, float to);
    void UpdateOpacity(float opacity);

    Ref<ModelRenderer> _renderer;
    int _cellCount = 12; // number of cells along each side
    float _fadeDuration = 0.3f;

    TweenSlot _currentTween;
};

// The land of one section. Its clip "Appear" shows that it is for sale, and its clip "Unlock" raises the land.
class GridSectionVisualBehaviour final : public Component
{
public:
    struct SetupData
    {
        Template<GridSectionDepositPoint> DepositPointPrefab;
        int SpentAmount = 0;
        const GridSectionConfig* Config = nullptr;
        ResourceParticles Particles;
    };

    void Fields(FieldVisitor& visit) override;

    bool IsLinkedToSection(const GridSectionConfig& config) const { return _linkedId == config.Id(); }
    const ReadOnlyProperty<bool>& IsPlayerInSpendTrigger() const { return _isPlayerInSpendTrigger; }
    // Null unless the section is for sale.
    GridSectionDepositPoint* DepositPoint() const { return _depositPointInstance.Get(); }
    GridVisualization& CellOverlay() const { return *_gridVisualization; }

    // Shows the state at once, without an animation.
    void Setup(GridSectionState state, std::optional<SetupData> setupData);
    void Appear();
    void Unlock();

private:
    void CreateDepositPoint();

    std::string _linkedId;
    Ref<ClipPlayer> _clipPlayer;
    Ref<GridVisualization> _gridVisualization;

    std::optional<SetupData> _setupData;
    Ref<GridSectionDepositPoint> _depositPointInstance;
    Property<bool> _isPlayerInSpendTrigger{false};
    Subscription _trigger;
};
}
