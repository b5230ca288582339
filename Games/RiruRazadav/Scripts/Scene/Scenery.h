#pragma once

#include "Engine/Math/Color.h"
#include "Engine/Scene/Component.h"

#include <vector>

namespace Corvalenta
{
class Environment;
class MeshRenderer;
}

// The scenery of a level. It has no effect on the rules.
namespace Corvalenta::RiruRazadav
{
class Island;
class IslandCamera;

// Hides each child of its node, such as a rock or a boat, while a block stands near it, because the player may build
// anywhere.
class SeaThings final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

private:
    struct Thing
    {
        Ref<Node> Model;
        Vector3 Scale{1};
        float Radius = 0;
        bool IsGone = false;
    };

    void GiveWay();

    Ref<Island> _island;
    std::vector<Thing> _things;
};

// Gives each level a sea of its own: other colors of water and light, and the things in the sea turned by another
// angle.
class Seascape final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Must be called before anything is built.
    void Show(int levelIndex);

private:
    struct Look
    {
        Color Water;
        Color Sun;
        Color Shade;
        Color Haze;
        float Turn = 0; // turns the things in the sea, in degrees

        void Fields(FieldVisitor& visit);
    };

    Ref<MeshRenderer> _water;
    Ref<Environment> _environment;
    Ref<Node> _things;
    std::vector<Look> _looks; // one level after the other; after the last one they start again
};

// Adds flat wave crests to the `ModelRenderer` on its node. If that node bobs up and down, the crests rise out of the
// sea and sink back.
class Ripples final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

private:
    // Turns the crests with the camera, so that it always sees their broad side. Seen from their ends they would look
    // like rain.
    void TurnCrests(float degrees);

    Ref<IslandCamera> _camera;
    int _seed = 0;
    int _count = 60;
    float _radius = 26;
};

// Colors its node and all nodes below that, if they are tagged "Wall" or "Roof".
class HousePaint final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

private:
    Color _walls = Color::White;
    Color _roof = Color::White;
};
}
