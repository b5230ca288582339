#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

#include <vector>

// Scenes that look a little different each time.
namespace Corvalenta::Legacy
{
// Keeps some of its objects and destroys the others.
class EnableRandom final : public Component
{
public:
    struct Choice
    {
        Ref<Node> Object;
        float enableChange = 1; // its weight beside the others, or its own chance where several may stay

        void Fields(FieldVisitor& visit);
    };

    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

private:
    bool _onlyEnableOne = false;
    std::vector<Choice> _objectPool;
};

// Has a copy of a template below it, or nothing at all.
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

// Has a copy of one of several templates below it, another one each time it is shown.
class SelectRandom final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnEnabled() override { Randomize(); }
    void Randomize();

private:
    bool _clearChildren = true;
    std::vector<Template<Node>> _alternatives; // null stands for nothing
};

// Moves its node anywhere within a range.
class VariablePosition final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override;

private:
    Vector3 _range{0};
    Vector3 _offset{0}; // of the middle of the range
};
}
