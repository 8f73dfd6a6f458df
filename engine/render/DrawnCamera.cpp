/*
 * Keeps a renderer's view, scene and camera in step with one camera of the game. Follow copies
 * target, place, lens and looks; FollowLensEffects comes after it and may send the picture through
 * a lens pass, and Draw renders the one or two views that result. That order matters, since the
 * lens effects change the view's target and viewport, which the next round has to start afresh.
 */
#include "engine/render/DrawnCamera.h"

#include "engine/render/Mirror.h"
#include "engine/scene/view/PictureLook.h"

#include <filament/Viewport.h>

namespace torvane {

using filament::Texture;
using filament::View;

namespace {

View::BloomOptions ShineOf(const ViewSettings& settings) {
    View::BloomOptions bloom;
    // The lowest quality, 0, goes without.
    bloom.enabled = settings.quality > 0;
    bloom.strength = 0.08f;
    // Lamps shine as far as with twice the size and one level more, for a quarter of the cost.
    bloom.resolution = 180;
    bloom.levels = 4;
    return bloom;
}

View::AmbientOcclusionOptions CreasesOf(const ViewSettings& settings) {
    View::AmbientOcclusionOptions occlusion;
    occlusion.enabled = settings.IsHighestQuality();
    occlusion.bias = 0.01f;
    occlusion.radius = 0.4f;
    return occlusion;
}

// As dark as the picture's look wants them.
View::VignetteOptions CornersNow() {
    const std::vector<PictureLook*>& looks = ActiveList<PictureLook>::Current();
    View::VignetteOptions corners;
    corners.enabled = !looks.empty();
    // The last active look wins. The nearer midPoint is to 1, the more the dark keeps to the
    // corners: darkCorners of 0.4 gives 0.8, and 1 gives 0.5.
    if (corners.enabled) corners.midPoint = 1 - 0.5f * looks.back()->darkCorners;
    corners.feather = 0.8f;
    return corners;
}

View::FogOptions HazeOf(const ViewSettings& settings, const Sky* sky) {
    // Thin haze isn't worth a tenth of a picture to slow devices.
    constexpr float kThin = 1050;
    View::FogOptions fog;
    // At quality 0 a fogDistance of 1200 is left out, while one of 800 is thick enough to be
    // drawn.
    fog.enabled = sky && sky->fogDistance > 0 && (settings.quality > 0 || sky->fogDistance < kThin);
    if (!fog.enabled) return fog;
    const auto color = ToLight(sky->fogColor);
    fog.color = {color.r, color.g, color.b};
    // Light fades by e to the power of -density * distance, so at fogDistance about half is left,
    // as e^-0.7 is 0.497.
    fog.density = 0.7f / sky->fogDistance;
    // The limit keeps a height of 0 from dividing by zero.
    fog.heightFalloff = 1 / std::max(sky->fogHeight, 1.0f);
    fog.fogColorFromIbl = true;
    return fog;
}

template <class T>
const T* FindActive(const SceneObject& object) {
    const T* effect = object.Get<T>();
    return effect && effect->IsActive() ? effect : nullptr;
}

// How many pixels are drawn in a row for each one that is shown. Bright paint outshines a thin line where both share a
// pixel; only finished pixels mix as the eye does. Large pictures have enough of them.
uint32_t FinenessOf(const FineLens* lens, const ViewSettings& settings, uint32_t width) {
    constexpr uint32_t kLarge = 800;
    // A view 600 wide is drawn 1200 wide; from 800 on each pixel is drawn once.
    return lens && settings.IsHighestQuality() && width < kLarge ? 2 : 1;
}

} // namespace

DrawnCamera::DrawnCamera(filament::Engine& engine, Camera& camera)
    : m_engine(engine),
      m_source(camera),
      m_scene(Own(engine, engine.createScene())),
      m_view(Own(engine, engine.createView())),
      m_entity(engine),
      m_camera(engine.createCamera(m_entity)) {
    m_view->setScene(m_scene.get());
    m_view->setCamera(m_camera);
}

void DrawnCamera::Follow(const ViewSettings& settings, const Sky* sky, filament::ColorGrading* grading,
                         Textures& textures) {
    // Comes first because FollowLooks asks m_target whether the camera draws into a texture.
    FollowTarget(textures);
    const Rect rect = m_source->PixelRect();
    // At least one pixel each way, even when the camera's part of the screen has shrunk to
    // nothing.
    m_view->setViewport({static_cast<int32_t>(rect.x), static_cast<int32_t>(rect.y),
                         static_cast<uint32_t>(std::max(rect.width, 1.0f)),
                         static_cast<uint32_t>(std::max(rect.height, 1.0f))});
    m_view->setColorGrading(grading);
    FollowLens(sky);
    FollowLooks(settings, sky);
}

void DrawnCamera::FollowLens(const Sky* sky) {
    const Camera& source = *m_source;
    if (source.orthographic) {
        const Vector2 half = source.HalfSize(1);
        m_camera->setProjection(filament::Camera::Projection::ORTHO, -half.x, half.x, -half.y, half.y, source.nearClip,
                                source.farClip);
    } else {
        // The angle counts across the width or the height, and the aspect gives the other side.
        m_camera->setProjection(
            source.fieldOfView, source.Aspect(), source.nearClip, source.farClip,
            source.keepsWidth ? filament::Camera::Fov::HORIZONTAL : filament::Camera::Fov::VERTICAL);
    }
    // The renderer's cameras look along -z.
    const Pose& pose = source.Object().WorldPose();
    // Half a turn makes the game's forward, +z, the renderer's -z. The scale is set to 1 so that a
    // scaled object doesn't distort the picture.
    const Pose turned{pose.position, pose.rotation * Quaternion{0, 1, 0, 0}, {1, 1, 1}};
    m_camera->setModelMatrix(ToRenderer(turned));

    // A clear day's light at f/16 and a hundredth of a second.
    constexpr float kAperture = 16;
    constexpr float kShutter = 1 / 125.0f;
    // Each step of the sky's exposure halves the sensitivity: 1 gives 60, -1 gives 240, and
    // without a sky it stays at 120.
    m_camera->setExposure(kAperture, kShutter, 120 * std::exp2(sky ? -sky->exposure : 0));
}

void DrawnCamera::FollowTarget(Textures& textures) {
    // The textures are made anew only when the camera gets another target, not each time.
    if (m_source->target == m_target) return;
    m_target = m_source->target;
    // The view must let go of the render target before that is destroyed, and the render target
    // goes before the depth texture it refers to.
    m_view->setRenderTarget(nullptr);
    m_renderTarget.reset();
    m_depth.reset();
    // Without a target the view draws to the screen, and no depth texture of its own is needed.
    if (!m_target) return;
    // As large as the target, since both are attached to the same render target.
    m_depth = Own(m_engine, Texture::Builder()
                                .width(static_cast<uint32_t>(m_target->Width()))
                                .height(static_cast<uint32_t>(m_target->Height()))
                                .format(Texture::InternalFormat::DEPTH24)
                                .usage(Texture::Usage::DEPTH_ATTACHMENT)
                                .build(m_engine));
    m_renderTarget = Own(m_engine, filament::RenderTarget::Builder()
                                       .texture(filament::RenderTarget::AttachmentPoint::COLOR,
                                                textures.Get(m_target, Textures::Use::Screen))
                                       .texture(filament::RenderTarget::AttachmentPoint::DEPTH, m_depth.get())
                                       .build(m_engine));
}

void DrawnCamera::FollowLensEffects(const ViewSettings& settings, CompiledMaterials& compiled, float time) {
    const SceneObject& object = m_source->Object();
    const auto* rain = FindActive<RainOnLens>(object);
    const auto* jitter = FindActive<LensJitter>(object);
    m_lensView = nullptr;
    // Undoes the detour of the last round, when the view may have drawn into the lens's target.
    m_view->setRenderTarget(m_renderTarget.get());
    // Still the place that Follow has set. Without that call the size from the last round would be
    // taken, and a fineness of 2 would double it again.
    const filament::Viewport place = m_view->getViewport();
    const uint32_t fineness = FinenessOf(FindActive<FineLens>(object), settings, place.width);
    // Nothing to do on the lens: the view draws straight to its target, and a lens pass made
    // earlier is kept for later.
    if (!rain && !jitter && fineness == 1) return;

    const uint32_t width = place.width * fineness;
    const uint32_t height = place.height * fineness;
    // Made anew only when the size changes, as with a resized window or another fineness.
    if (!m_lens || !m_lens->Fits(width, height)) {
        m_lens = std::make_unique<LensPass>(m_engine, compiled, width, height);
    }
    m_lensView = &m_lens->Follow(*m_view, rain, jitter, time);
    // The two views change places: the lens now draws to the camera's target, and the scene into
    // the lens's own. With a fineness of 2, a place of 600 x 400 is drawn there as 1200 x 800.
    m_lensView->setRenderTarget(m_renderTarget.get());
    m_view->setRenderTarget(m_lens->Target());
    // Begins at 0, 0 wherever the camera's place is, because the lens's target holds this picture
    // alone.
    m_view->setViewport({0, 0, width, height});
}

void DrawnCamera::Draw(filament::Renderer& renderer) const {
    renderer.render(m_view.get());
    // Must come second, as it shows what the first view has just drawn.
    if (m_lensView) renderer.render(m_lensView);
}

void DrawnCamera::ReadPicture(filament::Renderer& renderer, filament::backend::PixelBufferDescriptor&& pixels) const {
    // Only for a camera with a target, whose size is read here. The pixels arrive later, through
    // the descriptor's callback.
    renderer.readPixels(m_renderTarget.get(), 0, 0, static_cast<uint32_t>(m_target->Width()),
                        static_cast<uint32_t>(m_target->Height()), std::move(pixels));
}

void DrawnCamera::FollowLooks(const ViewSettings& settings, const Sky* sky) {
    m_view->setShadowingEnabled(settings.quality > 0);
    m_view->setSampleCount(settings.IsHighestQuality() ? 4 : 1);
    m_view->setAntiAliasing(View::AntiAliasing::FXAA);
    m_view->setBloomOptions(ShineOf(settings));
    m_view->setAmbientOcclusionOptions(CreasesOf(settings));
    // Dark corners belong to the screen; a picture drawn into a texture gets the default options,
    // which leave them off.
    m_view->setVignetteOptions(m_target ? View::VignetteOptions() : CornersNow());
    m_view->setFogOptions(HazeOf(settings, sky));
    // With no background, what was drawn before shows through where the scene is empty.
    m_view->setBlendMode(m_source->background == Camera::Background::Nothing ? View::BlendMode::TRANSLUCENT
                                                                             : View::BlendMode::OPAQUE);
}

void DrawnCamera::SetSurroundings(filament::Skybox* sky, filament::IndirectLight* light) {
    m_scene->setIndirectLight(light);
    if (m_source->background == Camera::Background::Sky) {
        m_scene->setSkybox(sky);
    } else if (m_source->background == Camera::Background::Color) {
        const filament::math::float4 color(ToLight(m_source->backgroundColor), 1);
        // Made at the first need and then kept, so a changing colour costs no new skybox.
        if (!m_plainBackground) m_plainBackground = Own(m_engine, filament::Skybox::Builder().build(m_engine));
        m_plainBackground->setColor(color);
        m_scene->setSkybox(m_plainBackground.get());
    } else {
        // Takes away the skybox of an earlier call, which would otherwise stay when the background
        // changes.
        m_scene->setSkybox(nullptr);
    }
}

} // namespace torvane
