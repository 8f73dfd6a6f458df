"""A photo studio for the models: their materials in Blender, soft boxes around them, a camera."""
import math
import tempfile

import bpy
import numpy as np
from mathutils import Vector

from light import lamp_colors


def clear():
    bpy.ops.wm.read_factory_settings(use_empty=True)


def material(name, metallic, roughness, picture=None, coat=0.0, glass=False, glow=False):
    made = bpy.data.materials.new(name)
    made.use_nodes = True
    tree = made.node_tree
    surface = tree.nodes["Principled BSDF"]
    color = tree.nodes.new("ShaderNodeVertexColor")
    color.layer_name = "Color"
    out = color.outputs["Color"]
    if glow:
        texture = tree.nodes.new("ShaderNodeTexImage")
        texture.image = lamp_picture()
        out = texture.outputs["Color"]
    if picture:
        texture = tree.nodes.new("ShaderNodeTexImage")
        texture.image = picture
        mix = tree.nodes.new("ShaderNodeMixRGB")
        mix.blend_type, mix.inputs[0].default_value = "MULTIPLY", 1
        tree.links.new(out, mix.inputs[1])
        tree.links.new(texture.outputs["Color"], mix.inputs[2])
        out = mix.outputs[0]
    tree.links.new(out, surface.inputs["Base Color"])
    surface.inputs["Metallic"].default_value = metallic
    surface.inputs["Roughness"].default_value = roughness
    surface.inputs["Clearcoat"].default_value = coat
    surface.inputs["Clearcoat Roughness"].default_value = .02
    if glass:
        tree.links.new(color.outputs["Alpha"], surface.inputs["Alpha"])
        made.blend_method, made.shadow_method = "BLEND", "NONE"
        made.show_transparent_back = False
    if glow:
        tree.links.new(out, surface.inputs["Emission"])
        surface.inputs["Emission Strength"].default_value = 4
    made.use_backface_culling = True
    return made


def lamp_picture():
    picture = bpy.data.images.new("lamps", 16, 4)
    with tempfile.NamedTemporaryFile(suffix=".png") as file:
        file.write(lamp_colors())
        file.flush()
        picture.source, picture.filepath = "FILE", file.name
        picture.pack()
    return picture


def place(piece, name, surface, position=(0, 0, 0)):
    """A piece as an object, with Blender's axes."""
    mesh = bpy.data.meshes.new(name)
    turn = lambda p: np.stack([p[:, 0], -p[:, 2], p[:, 1]], 1)
    mesh.from_pydata(turn(piece.points).tolist(), [], piece.faces.tolist())
    colors = mesh.color_attributes.new("Color", "FLOAT_COLOR", "POINT")
    colors.data.foreach_set("color", piece.colors.ravel())
    uvs = mesh.uv_layers.new(name="UV")
    corners = np.empty(len(mesh.loops), int)
    mesh.loops.foreach_get("vertex_index", corners)
    flipped = piece.uvs * [1, -1] + [0, 1]
    uvs.data.foreach_set("uv", flipped[corners].ravel())
    mesh.polygons.foreach_set("use_smooth", np.ones(len(mesh.polygons), bool))
    mesh.use_auto_smooth = True
    mesh.normals_split_custom_set_from_vertices(turn(piece.normals).tolist())
    mesh.materials.append(surface)
    shape = bpy.data.objects.new(name, mesh)
    shape.location = (position[0], -position[2], position[1])
    bpy.context.collection.objects.link(shape)
    return shape


def soft_boxes(strength=1.0):
    """The surroundings as a picture: a dark room, a wide light overhead, strips along the sides."""
    wide, high = 512, 256
    azimuth = np.linspace(-np.pi, np.pi, wide)[None, :]
    height = np.linspace(-np.pi / 2, np.pi / 2, high)[:, None]
    x, y, z = np.cos(height) * np.sin(azimuth), np.cos(height) * np.cos(azimuth), np.sin(height) + 0 * azimuth

    def soft(value, edge): return np.clip(value / edge + .5, 0, 1)

    light = .035 + .05 * np.clip(z, 0, 1) - np.where(z < 0, .02, 0)
    overhead = soft(.42 - np.abs(x / np.maximum(z, .01)), .12) * soft(1.5 - np.abs(y / np.maximum(z, .01)), .2) * (z > .05)
    light = light + overhead * 3.2
    for side in (-1, 1):
        away = np.maximum(side * x, .01)
        strip = soft(.16 - np.abs(z / away - .62), .08) * soft(1.6 - np.abs(y / away), .3) * (side * x > .05)
        light = light + strip * 2.6
    horizon = np.exp(-((z - .02) / .10) ** 2) * .12
    light = (light + horizon) * strength
    tint = np.stack([light * .97, light * .99, light * 1.03, np.ones_like(light)], -1)
    picture = bpy.data.images.new("studio", wide, high, float_buffer=True)
    picture.pixels.foreach_set(tint.astype(np.float32).ravel())
    return picture


def set_up(width=960, height=540, samples=16, engine="BLENDER_EEVEE", transparent=False):
    scene = bpy.context.scene
    scene.render.engine = engine
    scene.render.resolution_x, scene.render.resolution_y = width, height
    scene.render.threads_mode, scene.render.threads = "FIXED", 3
    scene.render.film_transparent = transparent
    scene.view_settings.view_transform = "Filmic"
    scene.view_settings.look = "Medium High Contrast"
    if engine == "CYCLES":
        scene.cycles.samples, scene.cycles.use_denoising = samples, False
        scene.cycles.max_bounces = 6
    else:
        scene.eevee.taa_render_samples = samples
        scene.eevee.use_gtao, scene.eevee.gtao_distance = True, .6
        scene.eevee.use_ssr = True
        scene.eevee.shadow_cube_size, scene.eevee.shadow_cascade_size = "1024", "1024"
    world = scene.world = bpy.data.worlds.new("studio")
    world.use_nodes = True
    tree = world.node_tree
    texture = tree.nodes.new("ShaderNodeTexEnvironment")
    texture.image = soft_boxes()
    tree.links.new(texture.outputs["Color"], tree.nodes["Background"].inputs["Color"])
    sun = bpy.data.lights.new("sun", "SUN")
    sun.energy, sun.angle = 1.6, .3
    lamp = bpy.data.objects.new("sun", sun)
    lamp.rotation_euler = (math.radians(28), math.radians(24), 0)
    scene.collection.objects.link(lamp)
    camera = bpy.data.cameras.new("camera")
    scene.camera = bpy.data.objects.new("camera", camera)
    scene.collection.objects.link(scene.camera)


def ground(color=(.09, .09, .095, 1), roughness=.35):
    bpy.ops.mesh.primitive_plane_add(size=60)
    made = bpy.data.materials.new("ground")
    made.use_nodes = True
    surface = made.node_tree.nodes["Principled BSDF"]
    surface.inputs["Base Color"].default_value, surface.inputs["Roughness"].default_value = color, roughness
    bpy.context.object.data.materials.append(made)


def shoot(path, position, target=(0, 0, .52), lens=70):
    camera = bpy.context.scene.camera
    camera.location, camera.data.lens = position, lens
    camera.rotation_euler = (Vector(target) - Vector(position)).to_track_quat("-Z", "Y").to_euler()
    bpy.context.scene.render.filepath = str(path)
    bpy.ops.render.render(write_still=True)


VIEWS = {"quarter": ((4.6, -6.6, 1.55), 70), "side": ((12, 0, .95), 92), "front": ((.0, -9, 1.3), 110), "rear": ((4.3, 6.4, 2.0), 68),
         "top": ((.01, .3, 14), 105), "close": ((2.6, -4.2, 1.25), 62)}
