// A grey value from 0 to 1 for each place, which flows from one metre to the next.
float noise(vec2 place) {
    vec2 cell = floor(place);
    vec2 t = fract(place);
    t = t * t * (3.0 - 2.0 * t);
    // The cell's four corners by chance. Worked out together they cost half as much as one by one.
    vec4 sides = fract(vec4(cell, cell + 1.0) * 0.1031) * 30.0 + 20.0;
    sides *= sides;
    vec4 corners = fract(sides.xzxz * sides.yyww * 0.00163);
    vec2 edges = mix(corners.xz, corners.yw, t.x);
    return mix(edges.x, edges.y, t.y);
}
