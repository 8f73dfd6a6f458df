/*
 * Turns the state of a world into Filament frames. Each camera that is drawn holds a numbered
 * place, and models, lights and effects go by that number to know in whose scene they stand. A
 * frame first sorts out cameras and places, then brings what all cameras share up to date, then
 * fills the scene of each camera, and at last renders them in order with the canvases on top.
 * Single pictures take the same path for one camera in a frame of their own. Whoever wants pixels
 * is held up until the graphics processor has delivered them.
 */
#include "engine/render/Stage.h"

#include "engine/scene/Resources.h"
#include "engine/ui/UserInterface.h"
#include "engine/ui/text/Fonts.h"

#include <cstdio>
#include <fcntl.h>
#include <filament/Fence.h>
#include <filament/Viewport.h>
#include <stdexcept>
#include <unistd.h>

namespace torvane {
namespace {

// Lets everything come before it is drawn, until it goes.
class Patience {
public:
    // Only ever adds patience: a renderer that is patient already stays so, and the destructor
    // brings back what was there before.
    Patience(Textures& textures, bool isNeeded)
        : m_textures(textures), m_before(std::exchange(textures.isPatient, textures.isPatient || isNeeded)) {}
    ~Patience() { m_textures.isPatient = m_before; }
    Patience(const Patience&) = delete;
    Patience& operator=(const Patience&) = delete;

private:
    Textures& m_textures;
    bool m_before;
};

// Filament greets on the standard output, which is the program's own.
class Silence {
public:
    // The real output is already kept in m_before, since member initialisers run ahead of this
    // body.
    Silence() {
        // Text the program has buffered so far must go out first, or it would end up in /dev/null.
        std::fflush(stdout);
        const int nowhere = open("/dev/null", O_WRONLY);
        dup2(nowhere, STDOUT_FILENO);
        close(nowhere);
    }
    ~Silence() {
        // What was buffered in the meantime has to be dropped before the real output is back.
        std::fflush(stdout);
        dup2(m_before, STDOUT_FILENO);
        close(m_before);
    }
    Silence(const Silence&) = delete;
    Silence& operator=(const Silence&) = delete;

private:
    int m_before = dup(STDOUT_FILENO);
};

// Needs DISPLAY to be set. An extension override that is already in the environment stays as it
// is, since setenv is told not to replace it.
filament::Engine* CreateEngine() {
    if (!std::getenv("DISPLAY")) throw std::runtime_error("there is no display to draw on; Xvfb offers one");
    // Mesa's software renderer garbles what is drawn after the scene when it may read the picture in between, and never
    // ends a surface whose finer filter covers too much of a texture, as on a car right before the camera.
    setenv("MESA_EXTENSION_OVERRIDE", "-GL_EXT_shader_framebuffer_fetch -GL_EXT_texture_filter_anisotropic", 0);
    const Silence silence;
    filament::Engine* engine = filament::Engine::create(filament::Engine::Backend::OPENGL);
    if (!engine) throw std::runtime_error("the display offers no graphics");
    return engine;
}

} // namespace

// Members are built in the order of their declaration in the class, whatever the order here, so
// the engine has to be declared before all that is made from it.
Renderer::Stage::Stage(void* window, Vector2 size)
    : m_engine(CreateEngine()),
      m_window(window),
      m_renderer(Own(*m_engine, m_engine->createRenderer())),
      m_textures(*m_engine, m_background),
      m_comingModels(m_background),
      m_compiled(*m_engine),
      m_surfaces(*m_engine, m_compiled, m_textures),
      m_models(*m_engine, m_surfaces),
      m_lights(*m_engine),
      m_effects(*m_engine, m_compiled, m_textures),
      m_sky(*m_engine),
      m_canvases(*m_engine, m_compiled, m_textures) {
    Resize(size);
    m_textures.isPatient = !window;
    m_renderer->setClearOptions({.clearColor = {0, 0, 0, 1}, .clear = true});
}

Renderer::Stage::~Stage() = default;

void Renderer::Stage::Resize(Vector2 size) {
    if (m_swapChain && size == m_size) return;
    m_size = size;
    // A window's swap chain is kept and just the size noted; one without a window has its size
    // fixed when it is made and has to be replaced.
    if (m_swapChain && m_window) return;
    m_swapChain.reset();
    m_swapChain = Own(
        *m_engine, m_window ? m_engine->createSwapChain(m_window)
                            : m_engine->createSwapChain(static_cast<uint32_t>(size.x), static_cast<uint32_t>(size.y)));
}

// With pixels given, the frame waits for its pictures, is never left out, and the call returns
// only once they have arrived.
void Renderer::Stage::Draw(World& world, std::vector<uint8_t>* pixels) {
    const Patience patience(m_textures, pixels != nullptr);
    Resize(world.screen.Size());
    FollowCameras();
    // The last in the order is the topmost screen camera, if there is one; shared things such as
    // shadows are fitted to it. Without cameras only the canvases are drawn.
    if (!m_order.empty()) FollowScene(*m_cameras[m_order.back()]->Get());
    for (const size_t place : m_order) FollowCamera(world, place);
    filament::View* canvases = m_canvases.Follow(System<UserInterface>().Draw(), System<Fonts>().atlas, m_size);

    // It asks to leave out a frame while the last ones are still being drawn.
    if (!m_renderer->beginFrame(m_swapChain.get()) && !pixels) return;
    for (const size_t place : m_order) m_cameras[place]->Draw(*m_renderer);
    if (canvases) m_renderer->render(canvases);
    if (pixels) {
        *pixels = EndFrameWithPixels();
    } else {
        m_renderer->endFrame();
    }
    m_textures.Sweep();
}

// Gives the camera's own place, or else the lowest free one, or nothing when all are taken. All
// places have to be looked at before a free one is used, or a camera further down would get a
// second. Going backwards leaves the lowest in free: with 0 and 2 empty it is 2 first, then 0.
std::optional<size_t> Renderer::Stage::PlaceOf(Camera& camera) {
    std::optional<size_t> free;
    for (size_t place = m_cameras.size(); place-- > 0;) {
        if (!m_cameras[place]) {
            free = place;
        } else if (m_cameras[place]->Get() == &camera) {
            return place;
        }
    }
    if (free) m_cameras[*free] = std::make_unique<DrawnCamera>(*m_engine, camera);
    return free;
}

// The number will go to another camera. Whatever still counted as shown under it would not be
// added to the new scene.
void Renderer::Stage::FreePlace(size_t place) {
    m_cameras[place].reset();
    m_models.Forget(static_cast<int>(place));
    m_lights.Forget(static_cast<int>(place));
    m_effects.Forget(static_cast<int>(place));
}

// Gives up the places of cameras that are gone or off before new ones look for a place.
void Renderer::Stage::FollowCameras() {
    for (size_t place = 0; place < m_cameras.size(); ++place) {
        if (!m_cameras[place]) continue;
        const Camera* camera = m_cameras[place]->Get();
        if (!camera || !camera->IsActive()) FreePlace(place);
    }
    // Pictures first, since the screen may show them.
    const auto orderOf = [this](size_t place) {
        const Camera& camera = *m_cameras[place]->Get();
        // False sorts before true: a camera with a target and depth 5 comes before screen cameras
        // of depth 0 and 1. Equal ones keep the order of the active list, as upper_bound inserts
        // behind them.
        return std::pair(camera.target == nullptr, camera.depth);
    };
    const bool areOff = SceneCamerasOff::IsHeld();
    m_order.clear();
    for (Camera* camera : ActiveList<Camera>::Current()) {
        if (!camera->target && areOff && !camera->isForShow) continue;
        const std::optional<size_t> place = PlaceOf(*camera);
        if (!place) continue;
        m_order.insert(std::ranges::upper_bound(m_order, orderOf(*place), {}, orderOf), *place);
    }
}

const Sky* Renderer::Stage::CurrentSky() {
    const std::vector<Sky*>& skies = ActiveList<Sky>::Current();
    return skies.empty() ? nullptr : skies.back();
}

// A sun shines along its own z axis, so the way to it is the opposite. Of equally bright ones the
// first counts. Without a sun the direction is straight down, which SkyLight takes for night.
Vector3 Renderer::Stage::DirectionToSun() {
    const Light* brightest = nullptr;
    for (const Light* light : ActiveList<Light>::Current()) {
        if (light->kind != Light::Kind::Sun) continue;
        if (!brightest || light->intensity > brightest->intensity) brightest = light;
    }
    return brightest ? -(brightest->Object().WorldPose().rotation * Vector3{0, 0, 1}) : Vector3{0, -1, 0};
}

// Has to run before FollowCamera, which hands on the grading and the sky that are settled here.
// The grading is built once, at the first use.
void Renderer::Stage::FollowScene(const Camera& main) {
    if (!m_grading) {
        m_grading = Own(*m_engine, filament::ColorGrading::Builder()
                                       .toneMapping(filament::ColorGrading::ToneMapping::ACES_LEGACY)
                                       .whiteBalance(0.06f, 0)
                                       .shadowsMidtonesHighlights({0.96f, 0.99f, 1.06f, 0}, {1, 1, 1, 0},
                                                                  {1.05f, 1, 0.94f, 0}, {0, 0.2f, 0.5f, 0.9f})
                                       .contrast(1.22f)
                                       .vibrance(1.2f)
                                       .build(*m_engine));
    }
    const Sky* sky = CurrentSky();
    m_sky.Follow(sky, DirectionToSun());
    const ViewSettings& settings = System<ViewSettings>();
    m_models.Follow(ActiveList<ModelView>::Current(), main.Object().WorldPose().position, settings.shadowDistance);
    // Without a sky the sun counts in full; an open one that is wholly clouded leaves 0.2 of it.
    m_lights.Follow(ActiveList<Light>::Current(), settings, main.farClip, sky ? SkyLight::SunShare(*sky) : 1);
    m_effects.Follow(main.Object().WorldPose());
    m_surfaces.Update();
}

void Renderer::Stage::FollowCamera(World& world, size_t place) {
    DrawnCamera& drawn = *m_cameras[place];
    const ViewSettings& settings = System<ViewSettings>();
    drawn.Follow(settings, CurrentSky(), m_grading.get(), m_textures);
    // Starts again every hour, 3700 seconds becoming 100, because a float loses its fine steps as
    // it grows.
    drawn.FollowLensEffects(settings, m_compiled, static_cast<float>(std::fmod(world.clock.Time(), 3600)));
    drawn.SetSurroundings(m_sky.Background(), m_sky.Light());
    const Camera& camera = *drawn.Get();
    m_models.Fill(drawn.Scene(), static_cast<int>(place), camera);
    m_lights.Fill(drawn.Scene(), static_cast<int>(place), camera);
    m_effects.Fill(drawn.Scene(), static_cast<int>(place), camera);
}

// Works for cameras that are off too, since PlaceOf doesn't ask whether they are active. The
// camera gets a target of the wanted size for the time being and its own back at the end.
std::shared_ptr<const Picture> Renderer::Stage::TakePicture(World& world, Camera& camera, int width, int height) {
    const Patience patience(m_textures, true);
    const auto before = std::exchange(camera.target, Picture::ForCamera(width, height));
    const Vector2 size = camera.target->Size();
    std::vector<uint8_t> pixels;
    if (const std::optional<size_t> place = PlaceOf(camera)) {
        FollowScene(camera);
        FollowCamera(world, *place);
        // A frame of its own, which no window shows.
        if (!m_hidden) m_hidden = Own(*m_engine, m_engine->createSwapChain(1, 1));
        m_renderer->beginFrame(m_hidden.get());
        m_cameras[*place]->Draw(*m_renderer);
        pixels = WaitForPixels(size, [&](auto&& buffer) {
            m_cameras[*place]->ReadPicture(*m_renderer, std::forward<decltype(buffer)>(buffer));
            m_renderer->endFrame();
        });
        // A camera that is also drawn in ordinary frames gets a new place with the next one.
        FreePlace(*place);
    }
    camera.target = before;
    return Picture::FromPixels(width, height, std::move(pixels));
}

bool Renderer::Stage::IsPictureReady(const std::string& path, Textures::Use use) {
    return m_textures.IsReady(System<Resources>().Load<Picture>(path), use);
}

bool Renderer::Stage::IsModelReady(const std::string& path) {
    // While frames don't wait, the model has to be loaded in the background first; the Load below
    // would otherwise do it here and hold up the game.
    if (!m_textures.isPatient && !m_comingModels.IsLoaded(path)) return false;
    const auto model = System<Resources>().Load<Model>(path);
    // A model that doesn't exist counts as ready, or whoever waits for it would wait forever.
    if (!model) return true;
    const auto isMissing = [&](const auto& material) { return !m_surfaces.IsReady(material); };
    // Counts instead of stopping at the first that is missing, so that every material is asked for
    // in the same call and not one after the other.
    return std::ranges::count_if(model->materials, isMissing) == 0;
}

std::vector<uint8_t> Renderer::Stage::EndFrameWithPixels() {
    return WaitForPixels(m_size, [&](auto&& buffer) {
        // Must be asked for after the rendering and before the frame ends.
        m_renderer->readPixels(0, 0, static_cast<uint32_t>(m_size.x), static_cast<uint32_t>(m_size.y),
                               std::forward<decltype(buffer)>(buffer));
        m_renderer->endFrame();
    });
}

// Read gets the buffer to fill and has to both ask for the pixels and end the frame, since the
// waiting starts right after it.
template <class Read>
std::vector<uint8_t> Renderer::Stage::WaitForPixels(Vector2 size, Read&& read) {
    // Also the renderer's, which may still write when nobody waits any more.
    struct Arrival {
        std::vector<uint8_t> pixels;
        bool isDone = false;
    };
    const auto arrival = std::make_shared<Arrival>();
    std::vector<uint8_t>& pixels = arrival->pixels;
    pixels.resize(static_cast<size_t>(size.x) * static_cast<size_t>(size.y) * 4);
    // The callback is a plain function and can't capture anything, so a shared pointer of its own
    // travels along as the user data. It is deleted there, and keeps the bytes alive even if the
    // wait below has given up.
    read(filament::backend::PixelBufferDescriptor(
        pixels.data(), pixels.size(), filament::backend::PixelDataFormat::RGBA, filament::backend::PixelDataType::UBYTE,
        [](void*, size_t, void* user) {
            const std::unique_ptr<std::shared_ptr<Arrival>> kept(static_cast<std::shared_ptr<Arrival>*>(user));
            (*kept)->isDone = true;
        },
        new std::shared_ptr<Arrival>(arrival)));
    // They come with one of the next looks at what the graphics processor has finished.
    int looksLeft = 10000;
    // Each round waits for the commands issued so far; after 10000 of them without an answer it
    // throws instead of hanging.
    while (!arrival->isDone) {
        if (looksLeft-- == 0) throw std::runtime_error("the graphics processor gives no pixels back");
        filament::Fence::waitAndDestroy(m_engine->createFence());
    }
    // The opacity of a finished picture means nothing.
    for (size_t i = 3; i < pixels.size(); i += 4) pixels[i] = 255;
    // The name is a reference into the arrival, so a plain return would copy the whole picture.
    return std::move(pixels);
}

} // namespace torvane
