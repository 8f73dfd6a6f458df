#include "ui/common/TeamPicture.h"

#include "core/config/Configuration.h"
#include "core/services/ContentDeliveryService.h"
#include "engine/scene/System.h"
#include "engine/scene/Task.h"

namespace torvane {
namespace {

// Stands on the image, which may show another team by the time the picture comes.
class TeamPicture : public Component {
public:
    Task<> Fetch(std::string id) {
        // Counted before the check for an empty id, so that a team without a picture also outdates
        // the request before it. If request 1 is answered after request 2 has begun, 1 no longer
        // equals m_question and its picture is dropped.
        const int question = ++m_question;
        if (id.empty()) co_return;
        const auto picture = co_await System<ContentDeliveryService>().GetSprite(std::move(id));
        if (Exists() && question == m_question && picture) Object().Get<Image>()->picture = picture;
    }

private:
    int m_question = 0;
};

} // namespace

void ShowTeamPicture(Image& avatar, bool isVip, const std::string& pictureId, std::shared_ptr<const Picture> seen) {
    avatar.picture = seen ? std::move(seen) : System<Configuration>().GetPlayerPicture(isVip);
    auto* known = avatar.Object().Get<TeamPicture>();
    // The component is reused, as its counter has to span all the requests for this image.
    Forget((known ? *known : avatar.Object().Add<TeamPicture>()).Fetch(pictureId));
}

} // namespace torvane
