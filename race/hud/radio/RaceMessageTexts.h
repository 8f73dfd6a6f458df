#pragma once
#include "race/hud/radio/RaceMessages.h"
#include "race/model/RaceModel.h"

namespace torvane {

// Words the crew's messages from the race as it stands.
class RaceMessageTexts {
public:
    RaceMessageTexts(const RaceModel& model, CrewRoster crew) : m_model(model), m_crew(std::move(crew)) {}

    // Somebody can say it, and there is something to say.
    bool CheckCondition(RaceMessageCondition condition, int driver) const;
    // For `driver` and `detail` as in GetMessage; said for eight seconds.
    RaceMessage NewMessage(RaceMessageCondition condition, int driver, int priority, float detail = 0) const;
    // `driver` is the slot that it is about, -1 for none. `detail` belongs to some: the rival's slot that is out, the
    // tyres that he took, the seconds lost.
    std::string GetMessage(RaceMessageCondition condition, int driver, float detail = 0) const;

private:
    std::string Answer(RaceMessageCondition condition, int car, const std::string& name) const;
    std::string AnswerFuel(int car, const std::string& name, bool isLastLap) const;
    std::string AnswerWeather() const;
    std::string WeatherForecastMessage(float weatherChange, Weather weather) const;
    std::string TireForecast(int car, const std::string& name) const;
    // Three letters, as in the standings.
    std::string ShortName(int driver) const;
    std::string RivalsName(int slot) const;

    const RaceModel& m_model;
    CrewRoster m_crew;
};

} // namespace torvane
