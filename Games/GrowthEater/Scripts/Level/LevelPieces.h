#pragma once

#include "Engine/Random/Random.h"
#include "Engine/Scene/Component.h"
#include "Games/GrowthEater/Scripts/GrowthEaterSession.h"
#include "Games/GrowthEater/Scripts/Level/GrowthEaterEdibleBlock.h"

#include <memory>
#include <string>

namespace Corvalenta::GrowthEater
{
// What is below it is scenery, and cannot be eaten.
class EnvironmentParent final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
};

// Lends the eater a skin that the player does not own. It is there on a level's first attempt only.
class SkinGift final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnTriggerEnter(Collider& other) override;

    // `random` is the level's.
    void Initialize(GrowthEaterSession& session, std::shared_ptr<Random> random);

private:
    void ChooseSkin(Random& random);

    bool _forceRandomSkin = false;
    std::string _skinId; // the one that it prefers

    Ref<GrowthEaterSession> _session;
    const GrowthEaterSkinConfig* _usedSkinConfig = nullptr;
};

// A trigger around the eater, in which what he can eat is outlined.
class GrowthEaterHighlightSphere final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnTriggerEnter(Collider& other) override { Tell(other, true); }
    void OnTriggerExit(Collider& other) override { Tell(other, false); }

private:
    static void Tell(const Collider& other, bool isInside);
};

// A block that can be given an exact size.
class StarEdible final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    GrowthEaterEdibleBlock& EdibleBlock() const { return *_edibleBlock; }
    void SetSize(float size);

private:
    Ref<GrowthEaterEdibleBlock> _edibleBlock;
};

// Marks a node that is only there for whoever edits a level.
class SizePrinter final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnStart() override { Destroy(GetNode()); }
};
}
