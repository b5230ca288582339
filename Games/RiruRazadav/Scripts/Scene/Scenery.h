#pragma once

#include "Engine/Math/Color.h"
#include "Engine/Scene/Component.h"

#include <vector>

namespace Corvalenta
{
class Environment;
class MeshRenderer;
}

// What is only looked at.
namespace Corvalenta::RiruRazadav
{
class Island;
class IslandCamera;

// Rocks, buoys and boats, its children. The player may build anywhere, so each sinks while a block is near it.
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

// Gives each level a sea of its own: other water and light, and the things in it lie the other way round.
class Seascape final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    // Before anything is built.
    void Show(int levelIndex);

private:
    struct Look
    {
        Color Water;
        Color Sun;
        Color Shade;
        Color Haze;
        float Turn = 0; // of the things, in degrees

        void Fields(FieldVisitor& visit);
    };

    Ref<MeshRenderer> _water;
    Ref<Environment> _environment;
    Ref<Node> _things;
    std::vector<Look> _looks; // round and round
};

// Strews flat crests into its node's model. A node that bobs lets them swell out of the sea and sink back.
class Ripples final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

private:
    // Crests stay broadside to the camera; seen along their length they would look like rain.
    void TurnCrests(float degrees);

    Ref<IslandCamera> _camera;
    int _seed = 0;
    int _count = 60;
    float _radius = 26;
};

// Gives the nodes below it that are tagged "Wall" and "Roof" their colors.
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
