#include "town/CommonData.h"

namespace police::town {

void Describe(EnumType<MastTaskPlotPart>& type) {
    const char* numbers[] = {"一", "二", "三", "四", "五", "六"};
    type.Value("NULL", MastTaskPlotPart::Null);
    for (int line = 1; line <= 4; line++)
        for (int part = 1; part <= (line == 4 ? 5 : 6); part++)
            type.Value(std::string("主线") + numbers[line - 1] + "剧情" + numbers[part - 1], MastTaskPlotPart(line * 1000 + part));
}

}  // namespace police::town
