/*
 * Puts a still model of a unit into a `ModelView`. A change of unit drops the old model, cancels
 * the old load and starts a new one; the loaded template then waits in a field until the node is
 * active. Loading and enabling end in the same show step, so whichever comes last makes the model
 * appear.
 */
#include "Games/VerurAvivezer/Scripts/Widgets/TroopUnitDisplay.h"

#include "Engine/Animation/Animator.h"
#include "Engine/Content/Asset.h"
#include "Engine/Fields/Fields.h"
#include "Engine/UI/ModelView.h"
#include "Games/VerurAvivezer/Scripts/Lane/TroopBehaviour.h"

#include <cstddef>
#include <utility>

namespace Corvalenta::VerurAvivezer
{
COMPONENT(TroopUnitUIBehaviour, Component, UIOffset, UIScale)
COMPONENT(TroopUnitDisplay, Component, )
COMPONENT(SquadDisplay, Component, )

void TroopUnitDisplay::SetUnit(const TroopData& troopData, Direction direction, bool isEnemyStyle)
{
    if (troopData.Prefab.Key == _prefabKey && direction == _direction && isEnemyStyle == _isEnemyStyle)
    {
        return;
    }
    _prefabKey = troopData.Prefab.Key;
    _direction = direction;
    _isEnemyStyle = isEnemyStyle;
    // Otherwise a model that was loaded while the node was hidden would appear in place of the new
    // unit.
    _waitingModel = {};
    if (Node* const shown = Get<ModelView>()->Model())
    {
        Destroy(*shown);
    }
    std::exchange(_loading, CancellationSource()).Cancel();
    if (troopData.Prefab)
    {
        Load(troopData.Prefab, _loading.Token()).Forget();
    }
}

Task<> TroopUnitDisplay::Load(AssetKey<Node> prefab, CancellationToken ct)
{
    if (const Asset<Node> asset = co_await prefab.Load())
    {
        _waitingModel = Template<Node>(asset);
        ShowModel();
    }
}

void TroopUnitDisplay::ShowModel()
{
    if (!_waitingModel || !IsActive())
    {
        return;
    }
    ModelView& view = *Get<ModelView>();
    // The exchange empties the field, so enabling the node again does not show the same model
    // twice.
    Node& model = view.Show(std::exchange(_waitingModel, {}));
    if (auto* const animator = model.GetBelow<Animator>(Search::All))
    {
        animator->SetEnabled(false);
    }
    if (auto* const troop = model.Get<TroopBehaviour>(); troop && _isEnemyStyle)
    {
        troop->EnableEnemyGraphics();
    }
    const Vector3 facing(_direction == Direction::FacingRight ? -1 : 1, 1, 1);
    model.SetLocalScale(facing);
    view.Fit();
    if (const auto* const framing = model.Get<TroopUnitUIBehaviour>())
    {
        // This replaces the scale set above, so the mirroring has to go in again. Facing right
        // with a `UIScale` of 2 gives an x scale of -2, and an x offset of 0.5 then moves the
        // model by -1.
        model.SetLocalScale(facing * framing->UIScale);
        model.SetLocalPosition(Vector3(framing->UIOffset, 0) * model.LocalScale());
    }
}

void SquadDisplay::Show(std::span<const TroopData* const> units, TroopUnitDisplay::Direction direction,
                        bool isEnemyStyle)
{
    std::size_t shown = 0;
    for (TroopUnitDisplay* display : GetNode().GetAllBelow<TroopUnitDisplay>(Search::All))
    {
        // With two units and three displays the third is hidden; units beyond the number of
        // displays are left out.
        const bool isUsed = shown < units.size();
        display->GetNode().SetActive(isUsed);
        if (isUsed)
        {
            display->SetUnit(*units[shown++], direction, isEnemyStyle);
        }
    }
}
}
