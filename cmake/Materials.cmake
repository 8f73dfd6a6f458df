# Compiles the materials of a folder into lists of bytes, which its sources include as <materials/NAME.inc>.
find_program(MATC matc REQUIRED)

function(compile_materials target folder)
    file(GLOB materials CONFIGURE_DEPENDS ${folder}/*.mat)
    file(GLOB shared CONFIGURE_DEPENDS ${folder}/*.glsl)
    # Beside what is generated from them, too.
    foreach(file IN LISTS shared)
        get_filename_component(name ${file} NAME)
        configure_file(${file} ${CMAKE_BINARY_DIR}/generated/${name} COPYONLY)
    endforeach()
    # What differs in nothing but its holes is written once: those of its picture, or as fine ones as pixels are.
    foreach(name standard paint glass)
        set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${folder}/${name}.mat)
        file(READ ${folder}/${name}.mat holed)
        string(REPLACE "name : ${name}," "name : ${name}WithHoles," holed "${holed}")
        string(REPLACE "parameters : [" "parameters : [\n        { type : float, name : opacity }," holed "${holed}")
        string(REPLACE "prepareMaterial(material);" "prepareMaterial(material);
        float grain = fract(dot(floor(gl_FragCoord.xy), vec2(0.06711056, 0.00583715)));
        if (fract(52.9829189 * grain) > materialParams.opacity) discard;" holed "${holed}")
        file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/generated/${name}WithHoles.mat CONTENT "${holed}" @ONLY)
        list(APPEND materials ${CMAKE_BINARY_DIR}/generated/${name}WithHoles.mat)
    endforeach()
    file(READ ${folder}/standard.mat cutout)
    string(REPLACE "name : standard," "name : cutout,\n    doubleSided : true," cutout "${cutout}")
    string(REPLACE "blending : opaque" "blending : masked" cutout "${cutout}")
    file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/generated/cutout.mat CONTENT "${cutout}" @ONLY)
    list(APPEND materials ${CMAKE_BINARY_DIR}/generated/cutout.mat)

    foreach(material IN LISTS materials)
        get_filename_component(name ${material} NAME_WE)
        set(output ${CMAKE_BINARY_DIR}/generated/materials/${name}.inc)
        add_custom_command(
            OUTPUT ${output}
            COMMAND ${CMAKE_COMMAND} -E make_directory ${CMAKE_BINARY_DIR}/generated/materials
            COMMAND ${MATC} -a opengl -p all -f header -o ${output} ${material}
            DEPENDS ${material} ${shared}
            COMMENT "Compiling material ${name}")
        list(APPEND outputs ${output})
    endforeach()
    add_custom_target(${target}_materials DEPENDS ${outputs})
    add_dependencies(${target} ${target}_materials)
    target_include_directories(${target} PRIVATE ${CMAKE_BINARY_DIR}/generated)
endfunction()
