/*
 * Registers the names of the story steps, with one call for each place's thousand.
 */
#include "town/CommonData.h"

namespace police::town {

void Describe(EnumType<MastTaskPlotPart>& type) {
    type.Value("NULL", MastTaskPlotPart::Null);
    type.NamesFrom<1000>();
    type.NamesFrom<2000>();
    type.NamesFrom<3000>();
    type.NamesFrom<4000>();
}

}  // namespace police::town
