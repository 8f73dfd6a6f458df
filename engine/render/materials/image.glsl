    // An image in a polished floor is lit as what stands on that floor: from above, though it hangs upside down.
    void lightFromAbove() {
        if (materialParams.isImage) {
            shading_normal.y = -shading_normal.y;
            shading_view.y = -shading_view.y;
            shading_reflected.y = -shading_reflected.y;
        }
    }
