#pragma once

#include "Engine/Audio/AudioClip.h"
#include "Engine/Content/Asset.h"
#include "Engine/Content/Template.h"
#include "Games/TownMerge/Scripts/Scene/EnginePart.h"

#include <optional>
#include <vector>

namespace Corvalenta::TownMerge
{
enum class Effect
{
    HousePlacement,
    LevelUp,
    HouseAppear,
    Disappear,
    DisappearSmall,
    WaterSplash,
    LandRaised,
    Deposit,
    Merge,
    PickUp,
    Drop,
    BubblePop,
    Speech,
    Storm,
    Crumble,
};

// The particles and the sound for one effect. An effect may have several cues.
struct EffectCue
{
    Effect On = Effect::HousePlacement;
    std::optional<Template<Node>> Particles; // must destroy themselves when they are done
    std::optional<Asset<AudioClip>> Sound;

    void Fields(FieldVisitor& visit);
};

// What is seen and heard when something happens on the board.
class Effects final : public EnginePart
{
public:
    void Fields(FieldVisitor& visit) override;

    // Plays all cues of the effect. `pitch` changes their sounds only.
    void Play(Effect effect, Vector3 position, float pitch = 1) const;

private:
    std::vector<EffectCue> _cues;
};
}
