#pragma once

// All that a canvas shows.
#include "ui/Button.h"
#include "ui/Dropdown.h"
#include "ui/ScrollView.h"
#include "ui/Text.h"
