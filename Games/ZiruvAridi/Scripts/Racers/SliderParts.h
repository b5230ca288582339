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

// Components that belong to a `Slider`.
namespace Corvalenta::ZiruvAridi
{
// On the character's node, together with its trigger: tells the racer what the character has touched.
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

// After `Begin`, tints everything below its node while the node is under water. The surface of the pool is at height 0.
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

// Plays sounds and effects and shakes the camera at the moments of a race.
class SliderFeedback final : public Component
{
public:
    struct Response
    {
        SliderMoment Moment = SliderMoment::Hop;
        Asset<AudioClip> Sound;
        std::optional<Template<Node>> Effect; // created at the character's position, with the character's heading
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
    Ref<AudioSource> _rushingWater; // plays in a loop while the racer slides
    std::vector<Response> _responses;
};
}
