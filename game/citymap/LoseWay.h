#pragma once

#include "citymap/Arrivals.h"
#include "citymap/Reporters.h"

namespace police {

// The little hedgehog, who can't find his father.
class LoseWayMap : public CallerMap {
public:
    LoseWayMap() : CallerMap({}) {}
    void BeginTalk(int line) override;
    static void Describe(Type<LoseWayMap>& type) { type.Base<ReporterMap>(); }
};

// The officer comforts him, and the case is told.
class LoseWayMoveToMap : public TalkMap {
public:
    void GetOff(Ref<ReporterMap> reporterMap) override;
    Routine Talk() override;
};

}  // namespace police
