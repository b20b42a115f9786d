# Each program links all rooms that have a types.cpp, because the type list names the classes of all of them.
write_type_list(${CMAKE_BINARY_DIR}/types.cpp)
add_library(all-types STATIC ${CMAKE_BINARY_DIR}/types.cpp)
target_link_libraries(all-types PUBLIC ${ROOMS})

function(program name)
    add_executable(${name} ${ARGN})
    target_include_directories(${name} PRIVATE ${CMAKE_SOURCE_DIR} tools)
    target_link_libraries(${name} PRIVATE all-types)
endfunction()

# Tests that belong to no room or need all types
function(program_tests name)
    program(${name} EXCLUDE_FROM_ALL ${ARGN})
    target_link_libraries(${name} PRIVATE GTest::gmock_main)
    add_test(NAME ${name} COMMAND ${name} WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
    add_dependencies(tests ${name})
endfunction()

# The game, and the program that runs the plays
file(GLOB stage CONFIGURE_DEPENDS tools/stage/*.cpp app/Game.cpp)
file(GLOB stage_tests CONFIGURE_DEPENDS tools/stage/tests/*.cpp)
program(tavik app/main.cpp app/Game.cpp)
program(stage ${stage})
list(FILTER stage EXCLUDE REGEX "stage/main.cpp$")
program_tests(stage-tests ${stage} ${stage_tests})

# The content tool
program(content tools/content/main.cpp)
program_tests(content-tests tools/content/tests/ContentTest.cpp)
foreach(name content content-tests)
    target_link_libraries(${name} PRIVATE builder look)
endforeach()

# The speed test; time limits apply only in the optimised build
program_tests(stress tests/stress/Stress.cpp)

# The call facade, with all its modules
program_tests(modules tests/modules/ModulesTest.cpp)
