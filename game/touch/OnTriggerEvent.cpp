/*
 * Registers the four events under the names by which scene files bind methods to them, so renaming
 * one breaks those scenes.
 */
#include "touch/OnTriggerEvent.h"

namespace police {

void OnTriggerEvent::Describe(Type<OnTriggerEvent>& type) {
    type.Field("OnTrigger", &OnTriggerEvent::OnTrigger);
    type.Field("OnTriggerStayEven", &OnTriggerEvent::OnTriggerStayEven);
    type.Field("OnTriggerExitEven", &OnTriggerEvent::OnTriggerExitEven);
    type.Field("OnCollisionEnterEven", &OnTriggerEvent::OnCollisionEnterEven);
}

}  // namespace police
