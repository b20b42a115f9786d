# A room is a module: one folder, one library, one subject. Its code may include the headers of the rooms after USES, and of
# the rooms that those use; an #include from any other room does not compile. The same rule applies to its content.
#
#   room(game/cookie USES station LIBRARIES ZLIB::ZLIB)
#
# Headers are included by room and name: #include "cookie/CookieController.h"
# Beside the code are tests/, content/ and types.cpp, which lists the classes that scenes may use. A room without types.cpp is
# linked only into programs that use it.

add_custom_target(tests)
set(ROOMS "" CACHE INTERNAL "all rooms with a types.cpp, in the order of rooms.cmake")

function(room folder)
    cmake_parse_arguments(ROOM "" "" "USES;LIBRARIES" ${ARGN})
    get_filename_component(name ${folder} NAME)
    if(EXISTS ${CMAKE_SOURCE_DIR}/${folder}/types.cpp)
        set(ROOMS ${ROOMS} ${name} CACHE INTERNAL "")
    endif()

    # Each room has an include folder of its own, so that only the rooms it uses can be included.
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

# Writes a source file that calls the types.cpp of each room, in the order of rooms.cmake.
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
