#include "engine/render/Stage.h"

#include "engine/ui/UserInterface.h"
#include "engine/ui/text/Fonts.h"

#include <filament/Fence.h>
#include <filament/Viewport.h>
#include <stdexcept>

namespace torvane {
namespace {

filament::Engine* CreateEngine() {
    if (!std::getenv("DISPLAY")) throw std::runtime_error("there is no display to draw on; Xvfb offers one");
    // Mesa's software renderer garbles what is drawn after the scene when this extension is in use.
    setenv("MESA_EXTENSION_OVERRIDE", "-GL_EXT_shader_framebuffer_fetch", 0);
    filament::Engine* engine = filament::Engine::create(filament::Engine::Backend::OPENGL);
    if (!engine) throw std::runtime_error("the display offers no graphics");
    return engine;
}

} // namespace

Renderer::Stage::Stage(void* window, Vector2 size)
    : m_engine(CreateEngine()),
      m_window(window),
      m_renderer(Own(*m_engine, m_engine->createRenderer())),
      m_textures(*m_engine),
      m_compiled(*m_engine),
      m_surfaces(*m_engine, m_compiled, m_textures),
      m_models(*m_engine, m_surfaces),
      m_lights(*m_engine),
      m_effects(*m_engine, m_compiled, m_textures),
      m_sky(*m_engine),
      m_canvases(*m_engine, m_compiled, m_textures) {
    Resize(size);
    m_renderer->setClearOptions({.clearColor = {0, 0, 0, 1}, .clear = true});
}

Renderer::Stage::~Stage() = default;

void Renderer::Stage::Resize(Vector2 size) {
    if (m_swapChain && size == m_size) return;
    m_size = size;
    if (m_swapChain && m_window) return;
    m_swapChain.reset();
    m_swapChain = Own(
        *m_engine, m_window ? m_engine->createSwapChain(m_window)
                            : m_engine->createSwapChain(static_cast<uint32_t>(size.x), static_cast<uint32_t>(size.y)));
}

void Renderer::Stage::Draw(World& world, std::vector<uint8_t>* pixels) {
    Resize(world.screen.Size());
    FollowCameras();
    if (!m_order.empty()) FollowScene(world);
    filament::View* canvases =
        m_canvases.Follow(world.System<UserInterface>().Draw(), world.System<Fonts>().atlas, m_size);

    // It asks to leave out a frame while the last ones are still being drawn.
    if (!m_renderer->beginFrame(m_swapChain.get()) && !pixels) return;
    for (const DrawnCamera* camera : m_order) camera->Draw(*m_renderer);
    if (canvases) m_renderer->render(canvases);
    if (pixels) {
        *pixels = EndFrameWithPixels();
    } else {
        m_renderer->endFrame();
    }
    m_textures.Sweep();
}

void Renderer::Stage::FollowCameras() {
    for (size_t place = 0; place < m_cameras.size(); ++place) {
        if (!m_cameras[place]) continue;
        const Camera* camera = m_cameras[place]->Get();
        if (camera && camera->IsActive()) continue;
        m_cameras[place].reset();
        m_models.Forget(static_cast<int>(place));
        m_lights.Forget(static_cast<int>(place));
        m_effects.Forget(static_cast<int>(place));
    }
    const bool areOff = SceneCamerasOff::IsHeld();
    // Pictures first, since the screen may show them.
    const auto orderOf = [](const DrawnCamera* drawn) {
        return std::pair(drawn->Get()->target == nullptr, drawn->Get()->depth);
    };
    m_order.clear();
    for (Camera* camera : ActiveList<Camera>::Current()) {
        const auto isIts = [&](const auto& drawn) { return drawn && drawn->Get() == camera; };
        auto drawn = std::ranges::find_if(m_cameras, isIts);
        if (drawn == m_cameras.end()) {
            drawn = std::ranges::find_if(m_cameras, [](const auto& other) { return !other; });
            if (drawn == m_cameras.end()) continue;
            *drawn = std::make_unique<DrawnCamera>(*m_engine, *camera);
        }
        if (!camera->target && areOff) continue;
        const auto later = std::ranges::upper_bound(m_order, orderOf(drawn->get()), {}, orderOf);
        m_order.insert(later, drawn->get());
    }
}

Vector3 Renderer::Stage::DirectionToSun() {
    const Light* brightest = nullptr;
    for (const Light* light : ActiveList<Light>::Current()) {
        if (light->kind != Light::Kind::Sun) continue;
        if (!brightest || light->intensity > brightest->intensity) brightest = light;
    }
    return brightest ? -(brightest->Object().WorldPose().rotation * Vector3{0, 0, 1}) : Vector3{0, -1, 0};
}

void Renderer::Stage::FollowScene(World& world) {
    const ViewSettings& settings = world.System<ViewSettings>();
    const std::vector<Sky*>& skies = ActiveList<Sky>::Current();
    const Sky* sky = skies.empty() ? nullptr : skies.back();
    if (!m_grading) {
        m_grading = Own(
            *m_engine,
            filament::ColorGrading::Builder().toneMapping(filament::ColorGrading::ToneMapping::ACES).build(*m_engine));
    }
    m_sky.Follow(sky, DirectionToSun());
    m_models.Follow(ActiveList<ModelView>::Current());
    m_lights.Follow(ActiveList<Light>::Current(), settings, m_order.back()->Get()->farClip);
    m_effects.Follow(m_order.back()->Get()->Object().WorldPose());
    m_surfaces.Update();
    for (size_t place = 0; place < m_cameras.size(); ++place) {
        if (!m_cameras[place] || std::ranges::find(m_order, m_cameras[place].get()) == m_order.end()) continue;
        DrawnCamera& camera = *m_cameras[place];
        camera.Follow(settings, sky, m_grading.get(), m_textures);
        camera.FollowLensEffects(m_compiled, static_cast<float>(std::fmod(world.clock.Time(), 3600)));
        camera.SetSurroundings(m_sky.Background(), m_sky.Light());
        m_models.Fill(camera.Scene(), static_cast<int>(place), *camera.Get());
        m_lights.Fill(camera.Scene(), static_cast<int>(place), *camera.Get());
        m_effects.Fill(camera.Scene(), static_cast<int>(place), *camera.Get());
    }
}

std::vector<uint8_t> Renderer::Stage::EndFrameWithPixels() {
    const auto width = static_cast<uint32_t>(m_size.x);
    const auto height = static_cast<uint32_t>(m_size.y);
    std::vector<uint8_t> pixels(size_t{4} * width * height);
    bool haveArrived = false;
    m_renderer->readPixels(0, 0, width, height,
                           {pixels.data(), pixels.size(), filament::backend::PixelDataFormat::RGBA,
                            filament::backend::PixelDataType::UBYTE,
                            [](void*, size_t, void* user) { *static_cast<bool*>(user) = true; }, &haveArrived});
    m_renderer->endFrame();
    // They come with one of the next looks at what the graphics processor has finished.
    while (!haveArrived) filament::Fence::waitAndDestroy(m_engine->createFence());

    // The opacity of a screen means nothing.
    for (size_t i = 3; i < pixels.size(); i += 4) pixels[i] = 255;
    return pixels;
}

} // namespace torvane
