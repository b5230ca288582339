#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

#include <vector>

// Components that make a scene look a little different each time. At present only `SelectRandom` is used.
namespace Corvalenta::Legacy
{
// Keeps a random choice of its objects and destroys the others.
class EnableRandom final : public Component
{
public:
    struct Choice
    {
        Ref<Node> Object;
        float enableChange = 1; // with `_onlyEnableOne` the object's weight, otherwise its own chance to stay

        void Fields(FieldVisitor& visit);
    };

    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

private:
    bool _onlyEnableOne = false;
    std::vector<Choice> _objectPool;
};

// At random, creates a copy of a template below its node, or destroys all that is below it.
class ChanceToSpawn final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;
    void Randomize();

private:
    bool _randomizeOnStart = true;
    float _chance = 0.5f;
    Template<Node> _template;
};

// Creates a copy of one of several templates below its node, and chooses again each time the node is enabled.
class SelectRandom final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnEnabled() override { Randomize(); }
    void Randomize();

private:
    bool _clearChildren = true;
    std::vector<Template<Node>> _alternatives; // null means that nothing is created
};

// Moves its node to a random place within a range.
class VariablePosition final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

private:
    Vector3 _range{0};  // size of the range along each axis
    Vector3 _offset{0}; // offset of the middle of the range
};
}
