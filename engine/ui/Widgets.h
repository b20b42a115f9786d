#pragma once

// Includes all UI components.
#include "ui/Button.h"
#include "ui/Dropdown.h"
#include "ui/ScrollView.h"
#include "ui/Text.h"
