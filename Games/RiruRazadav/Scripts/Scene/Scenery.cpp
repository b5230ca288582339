/*
 * Fits the scenery to the level and to what the player builds. `Seascape` applies the colors and
 * the turn that belong to a level index. `SeaThings` measures its models once at the start, then
 * compares them with the blocks after each change of the island. `Ripples` builds its crests when
 * it is created and afterwards only turns them, while `HousePaint` tints its parts once.
 */
#include "Games/RiruRazadav/Scripts/Scene/Scenery.h"

#include "Engine/Drawing/Environment.h"
#include "Engine/Drawing/MeshRenderer.h"
#include "Engine/Drawing/ModelRenderer.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Random/Random.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Games/RiruRazadav/Scripts/Island/Block.h"
#include "Games/RiruRazadav/Scripts/Island/Island.h"
#include "Games/RiruRazadav/Scripts/Scene/IslandCamera.h"

#include <algorithm>
#include <utility>

namespace Corvalenta::RiruRazadav
{
namespace
{
constexpr float Clearance = 1.2f; // from the middle of a block, with room for its pier and a boat
}

COMPONENT(SeaThings, Component, _island)

void SeaThings::OnStart()
{
    for (Node* const model : GetNode().Children())
    {
        // The radius is half the longer horizontal side: a model of 4 by 2 gets 2. Size and scale
        // must be read here, before `GiveWay` shrinks anything, because the scale is needed to
        // bring the model back.
        const Vector3 size = RendererBounds(*model).Size();
        _things.push_back({*model, model->LocalScale(), 0.5f * std::max(size.x, size.z)});
    }
    _island->Changed.Subscribe(this, &SeaThings::GiveWay);
}

void SeaThings::GiveWay()
{
    for (Thing& thing : _things)
    {
        const auto isNear = [&thing](const Ref<Block>& block)
        {
            // The height is left out, so a block high up in a tower counts like one on the sea.
            // With a radius of 2, a block 3 away hides the thing, and one 3.5 away doesn't.
            return glm::length(WithY(block->GetNode().Position() - thing.Model->Position(), 0)) <
                   thing.Radius + Clearance;
        };
        const bool isInTheWay = std::ranges::any_of(_island->Blocks(), isNear);
        // The exchange stores the new state and compares it with the old one. Without that, each
        // change of the island would restart the tween of each thing.
        if (std::exchange(thing.IsGone, isInTheWay) != isInTheWay)
        {
            // A block may be built and erased within half a second, so stop the running tween
            // before one in the other direction starts.
            KillTweens(*thing.Model);
            ScaleTo(*thing.Model, isInTheWay ? Vector3(0) : thing.Scale, 0.5).Eased(Ease::InOutQuad);
        }
    }
}

FIELDS(Seascape::Look, Water, Sun, Shade, Haze, Turn)
COMPONENT(Seascape, Component, _water, _environment, _things, _looks)

void Seascape::Show(int levelIndex)
{
    // The remainder makes the looks repeat: with 3 looks, level 4 gets look 1. The maximum avoids
    // a division by zero if the list is empty; `at` then throws.
    const Look& look = _looks.at(static_cast<std::size_t>(levelIndex) % std::max<std::size_t>(_looks.size(), 1));
    _water->SetColor(look.Water);
    _things->SetLocalRotation(FromEuler(0, look.Turn, 0));
    // Change a copy of the current values, so that settings not named here are kept.
    Surroundings air = _environment->GetSurroundings();
    air.LightTint = look.Sun;
    air.AmbientTop = look.Shade;
    air.FogTint = look.Haze;
    _environment->SetSurroundings(air);
}

COMPONENT(Ripples, Component, Optional(_camera), _seed, _count, _radius)

void Ripples::OnCreated()
{
    // Use a random generator of its own, so that the looks don't change the random numbers of the game.
    Random random{static_cast<std::uint64_t>(_seed)};
    std::vector<ModelPart> crests;
    for (int crest = 0; crest < _count; ++crest)
    {
        // Make the crests denser and smaller towards the middle, which the camera sees from near.
        const Vector2 place = random.InCircle();
        // A place halfway to the rim has length 0.5 and factor 0.625, so with a radius of 26 it
        // ends 8.125 from the middle instead of 13. At the rim the factor is 1.
        const Vector2 spread = place * (0.25f + 0.75f * glm::length(place)) * _radius;
        const float scale = 1 + glm::length(place);
        crests.push_back({.Shape = Primitive::Sphere,
                          .Center = {spread.x, 0, spread.y},
                          .Size = {random.Float(0.45f, 0.9f) * scale, 0.012f, 0.09f * scale},
                          .IsUnlit = true});
    }
    Get<ModelRenderer>()->SetParts(std::move(crests));
    if (_camera)
    {
        _camera->Turned.Subscribe(this, &Ripples::TurnCrests);
    }
}

// Adds to the angle of each crest and leaves its center alone, so the crests turn in place and
// don't circle around the island.
void Ripples::TurnCrests(float degrees)
{
    ModelRenderer& model = *Get<ModelRenderer>();
    std::vector<ModelPart> crests = model.Parts();
    for (ModelPart& crest : crests)
    {
        crest.Rotation.y += degrees;
    }
    model.SetParts(std::move(crests));
}

COMPONENT(HousePaint, Component, _walls, _roof)

void HousePaint::OnCreated()
{
    for (Renderer* const part : GetNode().GetAllBelow<Renderer>(Search::All))
    {
        const std::string& tag = part->GetNode().Tag();
        if (tag == "Wall" || tag == "Roof")
        {
            part->SetTint(tag == "Wall" ? _walls : _roof);
        }
    }
}
}
