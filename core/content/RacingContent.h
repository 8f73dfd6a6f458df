#pragma once
#include "core/content/AeroSetupsVO.h"
#include "core/content/AiVO.h"
#include "core/content/CarModel.h"
#include "core/content/CarSetupsVO.h"
#include "core/content/CarVO.h"
#include "core/content/CircuitDataVO.h"
#include "core/content/CircuitVO.h"
#include "core/content/DataModel.h"
#include "core/content/DriveModeVO.h"
#include "core/content/DriverVO.h"
#include "core/content/LiveryColorsVO.h"
#include "core/content/LiveryVO.h"
#include "core/content/PushToPassModel.h"
#include "core/content/SuspensionSetupsVO.h"
#include "core/content/TireSetupsVO.h"
#include "core/content/TireVO.h"
#include "core/content/WeatherConfigurationVO.h"
#include "core/content/WeatherTyreSelectionVO.h"
#include "core/content/WeatherVO.h"
#include "engine/scene/System.h"

#include <memory>

namespace torvane {

// The racing content by kind. A circuit's ground is large, so its readers share it.
using DriverModel = DataModel<DriverVO>;
using TireModel = DataModel<TireVO>;
using DriveModeModel = DataModel<DriveModeVO>;
using CircuitModel = DataModel<CircuitVO>;
using CircuitDataModel = DataModel<std::shared_ptr<CircuitDataVO>>;
using WeatherModel = DataModel<WeatherVO>;
using WeatherConfigurationModel = DataModel<WeatherConfigurationVO>;
using WeatherTyreSelectionModel = DataModel<WeatherTyreSelectionVO>;
using AIModel = DataModel<AiVO>;
using AeroSetupsModel = DataModel<AeroSetupsVO>;
using SuspensionSetupsModel = DataModel<SuspensionSetupsVO>;
using TireSetupsModel = DataModel<TireSetupsVO>;
using CarSetupsModel = DataModel<CarSetupsVO>;
using LiveryModel = DataModel<std::shared_ptr<LiveryVO>>;

// All that races are computed from. A restart begins with an empty one.
struct RacingContent {
    CarModel cars;
    DriverModel drivers;
    TireModel tires;
    DriveModeModel driveModes;
    CircuitModel circuits;
    CircuitDataModel circuitData;
    WeatherModel weathers;
    WeatherConfigurationModel weatherConfigurations;
    AIModel opponents;
    PushToPassModel pushToPass;

    // For variants that staff try out. No race reads them.
    WeatherTyreSelectionModel weatherTyres;
    AeroSetupsModel aeroSetups;
    SuspensionSetupsModel suspensionSetups;
    TireSetupsModel tireSetups;
};

} // namespace torvane
