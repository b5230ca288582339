#include "ZuzadAdide/Scripts/Scene/FacesCamera.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::ZuzadAdide
{
REGISTER(FacesCamera)

void FacesCamera::OnUpdate()
{
    constexpr float lean = 30; // degrees; half as many as the camera looks down
    GetNode().SetRotation(FromEuler(lean, 0, 0));
}
}
