#pragma once

#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class Text;
}

namespace Corvalenta::Legacy
{
// No game uses it at present.
class VersionDisplayText final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

private:
    Ref<Text> _text;
};
}
