#pragma once

#include "Engine/Content/Asset.h"
#include "Engine/Content/Template.h"
#include "Engine/Math/Color.h"
#include "Engine/Scene/Component.h"
#include "Games/ZiruvAridi/Scripts/Racers/Slider.h"

#include <optional>
#include <vector>

namespace Corvalenta
{
struct AudioClip;
class AudioSource;
class CameraDirector;
class Renderer;
}

// The components that sit beside a `Slider`.
namespace Corvalenta::ZiruvAridi
{
// On the character, beside its one trigger: tells the racer what he has met.
class SliderCharacterCollider final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnTriggerEnter(Collider& other) override;
    void OnContactBegin(const Contact& contact) override;

    void StarCollected() const { _slider->StarCollected(); }

private:
    Ref<Slider> _slider;
};

// Tints everything below its node while that is under the pool's surface, at height 0.
class UnderwaterTint final : public Component
{
public:
    void OnLateUpdate() override;

    void Begin(Color fogColor);

private:
    struct Part
    {
        Ref<Renderer> Shown;
        Color OwnTint;
    };

    Color _fogColor;
    std::vector<Part> _parts;
};

// Lets the player hear, see and feel what his racer goes through.
class SliderFeedback final : public Component
{
public:
    struct Response
    {
        SliderMoment Moment = SliderMoment::Hop;
        Asset<AudioClip> Sound;
        std::optional<Template<Node>> Effect; // made where the character is, and turned like him
        float Shake = 0;

        void Fields(FieldVisitor& visit);
    };

    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void OnUpdate() override;

private:
    void Respond(SliderMoment moment) const;

    Ref<Slider> _slider;
    Ref<CameraDirector> _director;
    Ref<AudioSource> _sounds;
    Ref<AudioSource> _rushingWater; // loops while he slides
    std::vector<Response> _responses;
};
}
