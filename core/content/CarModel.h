#pragma once

namespace torvane {

struct CarVO;
template <class T>
class DataModel;

// All cars that races know. Whoever only passes them on needs no more than this.
using CarModel = DataModel<CarVO>;

} // namespace torvane
