# A room is one folder, one library, one subject. It sees the headers of the rooms that it names after USES,
# and of those that these use; an #include from any other room does not compile. Its content may use theirs alike.
#
#   room(game/cookie USES station LIBRARIES ZLIB::ZLIB)
#
# Its headers are included by room and name: #include "cookie/CookieController.h"
# Its tests lie in tests/ beside the code, its content in content/. The classes that scenes may name are listed in types.cpp;
# a room without one is only in the programs that use it.

add_custom_target(tests)
set(ROOMS "" CACHE INTERNAL "the rooms of the game, those with a types.cpp, in the order of the list")

function(room folder)
    cmake_parse_arguments(ROOM "" "" "USES;LIBRARIES" ${ARGN})
    get_filename_component(name ${folder} NAME)
    if(EXISTS ${CMAKE_SOURCE_DIR}/${folder}/types.cpp)
        set(ROOMS ${ROOMS} ${name} CACHE INTERNAL "")
    endif()

    # One folder of includes for each room, so that what a room may include is exactly what it uses.
    set(includes ${CMAKE_BINARY_DIR}/include/${name})
    file(MAKE_DIRECTORY ${includes})
    file(CREATE_LINK ${CMAKE_SOURCE_DIR}/${folder} ${includes}/${name} SYMBOLIC)

    file(GLOB sources CONFIGURE_DEPENDS ${folder}/*.cpp ${folder}/*.h)
    add_library(${name} STATIC ${sources})
    set_target_properties(${name} PROPERTIES LINKER_LANGUAGE CXX)
    target_include_directories(${name} PUBLIC ${includes})
    target_link_libraries(${name} PUBLIC ${ROOM_USES} ${ROOM_LIBRARIES})

    file(GLOB tests CONFIGURE_DEPENDS ${folder}/tests/*.cpp)
    if(tests)
        add_executable(${name}-tests EXCLUDE_FROM_ALL ${tests})
        target_link_libraries(${name}-tests PRIVATE ${name} GTest::gmock_main)
        add_test(NAME ${name} COMMAND ${name}-tests WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
        add_dependencies(tests ${name}-tests)
    endif()
endfunction()

# The type lists of all rooms that have one, called in the order of the list of rooms.
function(write_type_list file)
    set(declarations "")
    set(calls "")
    foreach(name ${ROOMS})
        string(APPEND declarations "namespace rooms { void ${name}(engine::TypeList&); }\n")
        string(APPEND calls "    rooms::${name}(types);\n")
    endforeach()
    file(CONFIGURE OUTPUT ${file} CONTENT
"// Written by the build from rooms.cmake.
#include \"base/Type.h\"

${declarations}
void ListAllTypes(engine::TypeList& types) {
${calls}}
")
endfunction()
