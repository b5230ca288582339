/*
 * Keeps the ground spaces in step with the level of the unlocking building, and tells which of
 * them are empty. Setup gives each space its cell, on which the later lookups rely.
 * HideBlocksOnLockedSpaces then puts away the blocks on desert. CheckGroundSpaceUnlocking either
 * sets the spaces' state at once or starts a task that throws a drop of water at each opening
 * space, and the drop ends in that space's Bloom.
 */
#include "Games/ZiviVevuzer/Scripts/Town/TownGround.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Particles/ParticleEmitter.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Games/ZiviVevuzer/Scripts/Town/TownBlocks.h"
#include "Games/ZiviVevuzer/Scripts/Town/ZiviVevuzerGroundSpace.h"
#include "Games/ZiviVevuzer/Scripts/ZiviVevuzerEngine.h"

#include <algorithm>
#include <utility>

namespace Corvalenta::ZiviVevuzer
{
namespace
{
// Only one drop in so many is heard. All of them together would be one loud noise.
constexpr std::size_t SplashesPerSound = 5;
}

COMPONENT(TownGround, Component, _waterDropEffect, _waterSplashEffect)

void TownGround::Setup(ZiviVevuzerEngine& engine)
{
    _engine = &engine;
    for (ZiviVevuzerGroundSpace* space : FindAllInScenes<ZiviVevuzerGroundSpace>(Search::All))
    {
        space->Coordinates = engine.Blocks().CellAt(space->GetNode().Position());
        _groundSpaces.emplace_back(space);
    }
}

void TownGround::HideBlocksOnLockedSpaces() const
{
    for (const Ref<ZiviVevuzerGroundSpace>& space : _groundSpaces)
    {
        // An open space gets null here, so nothing later switches its block on or off through the
        // space.
        space->Block = space->Locked() ? _engine->Blocks().GetBlock(space->Coordinates) : nullptr;
        if (space->Block)
        {
            space->Block->GetNode().SetActive(false);
        }
    }
}

void TownGround::CheckGroundSpaceUnlocking(bool upgraded)
{
    const int level = _engine->GetBuildingLevel(*_engine->Settings().GroundSpaceUnlockBuilding);
    std::vector<Ref<ZiviVevuzerGroundSpace>> opening;
    for (const Ref<ZiviVevuzerGroundSpace>& space : _groundSpaces)
    {
        // A space with unlock level 3 is locked at building level 2 and open from level 3 on.
        const bool isLocked = level < space->UnlockLevel();
        if (upgraded && !isLocked && space->Locked())
        {
            // This runs once for each copy of an upgraded kind, but a space must open only once.
            if (!std::exchange(space->IsOpening, true))
            {
                opening.push_back(space);
            }
            // The space stays locked until its drop lands and Bloom opens it. Without this, the
            // code below would open it before the water arrives.
            continue;
        }
        if (space->Block)
        {
            space->Block->GetNode().SetActive(!isLocked);
        }
        space->SetLockedState(isLocked);
    }
    if (!opening.empty())
    {
        // Row by row, the farthest first.
        std::ranges::sort(opening, {},
                          [](const auto& space) { return std::pair{-space->Coordinates.z, space->Coordinates.x}; });
        UnlockNewGroundSpaces(std::move(opening)).Forget();
    }
}

// Takes the list by value because the task goes on after its caller has returned. Of 12 drops,
// those with index 0, 5 and 10 are heard.
Task<> TownGround::UnlockNewGroundSpaces(std::vector<Ref<ZiviVevuzerGroundSpace>> spaces)
{
    co_await Delay(0.7);
    for (std::size_t index = 0; index < spaces.size(); ++index)
    {
        ThrowWater(*spaces[index], index % SplashesPerSound == 0);
        co_await Delay(0.03);
    }
}

Vector3 TownGround::WaterSource() const
{
    const TownBlocks& blocks = _engine->Blocks();
    const ZiviVevuzerBlock* const source = blocks.FirstCopyOf(*_engine->Settings().GroundSpaceUnlockBuilding);
    // Without an unlocking building the water comes from the block added first, so the town must
    // have at least one block.
    return (source ? *source : *blocks.All().front()).GetEffectPoint();
}

void TownGround::ThrowWater(ZiviVevuzerGroundSpace& space, bool isHeard)
{
    const Vector3 source = WaterSource();
    const Vector3 target = space.FloorPosition();
    _engine->Spawn(_waterSplashEffect, source);
    ParticleEmitter& drop = _waterDropEffect.Instantiate(GetNode(), {source});
    const auto splash = [this, target, isHeard]
    {
        _engine->Spawn(_waterSplashEffect, target);
        if (isHeard)
        {
            _engine->Play(_engine->Sounds().Splash, 0.6f);
        }
    };
    // Runs just after the splash. Bloom must come before UpdateMarks, since a space that is still
    // locked doesn't count as empty.
    const auto soak = [this, drop = Ref(drop), space = Ref(space)]
    {
        drop->LetGo();
        space->Bloom();
        UpdateMarks();
    };
    Sequence(*this)
        .Append(JumpTo(drop.GetNode(), target, 2, 1).Eased(Ease::Linear))
        .InsertCall(0.9, splash)
        .InsertCall(0.92, soak);
}

ZiviVevuzerGroundSpace* TownGround::SpaceBelow(Vector3Int cell) const
{
    // Spaces lie in storey 0, so cell (2, 3, 4) is above the space at (2, 0, 4).
    cell.y = 0;
    const auto space =
        std::ranges::find_if(_groundSpaces, [&](const auto& other) { return other->Coordinates == cell; });
    return space != _groundSpaces.end() ? space->Get() : nullptr;
}

bool TownGround::IsEmpty(const ZiviVevuzerGroundSpace& space) const
{
    return !space.Locked() && !_engine->Blocks().GetBlock(space.Coordinates);
}

void TownGround::MarkEmptySpaces(bool areMarked)
{
    _areEmptyMarked = areMarked;
    UpdateMarks();
}

void TownGround::UpdateMarks() const
{
    for (const Ref<ZiviVevuzerGroundSpace>& space : _groundSpaces)
    {
        space->SetFreeMark(_areEmptyMarked && IsEmpty(*space));
    }
}

ZiviVevuzerGroundSpace* TownGround::GetNearestEmptyGroundSpace(Vector3 position, float maxDistance) const
{
    ZiviVevuzerGroundSpace* nearest = nullptr;
    for (const Ref<ZiviVevuzerGroundSpace>& space : _groundSpaces)
    {
        const float distance = glm::distance(position, space->GetNode().Position());
        if (distance < maxDistance && IsEmpty(*space))
        {
            // The limit shrinks to the best distance so far: with a limit of 2, spaces at 1.5 and
            // then 1 yield the second. On a tie the earlier space stays.
            maxDistance = distance;
            nearest = space.Get();
        }
    }
    return nearest;
}
}
