    // How much of a pixel lies within the clip's shape.
    float inClip(highp vec2 pixel) {
        highp vec4 band = materialParams.clipBand;
        highp vec4 core = materialParams.clipCore;
        highp vec2 gap = max(max(core.xy - pixel, pixel - core.zw), vec2(0.0));
        highp float reach = band.w - abs(dot(pixel, band.xy) - band.z);
        return clamp(reach + 0.5, 0.0, 1.0) * clamp(materialParams.clipRadius - length(gap) + 0.5, 0.0, 1.0);
    }
