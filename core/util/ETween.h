#pragma once
#include "engine/base/Quaternion.h"

namespace torvane {

// Called once a frame, these move a value towards its target by the same share in the same time, whatever the frame
// rate. Omega is the rate per second.
namespace ETween {

float Step(float current, float target, float omega);
Vector3 Step(Vector3 current, Vector3 target, float omega);
Quaternion Step(Quaternion current, Quaternion target, float omega);

} // namespace ETween

} // namespace torvane
