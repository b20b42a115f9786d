# The programs: each links every room, since the type list names the classes of all.
write_type_list(${CMAKE_BINARY_DIR}/types.cpp)
add_library(all-types STATIC ${CMAKE_BINARY_DIR}/types.cpp)
target_link_libraries(all-types PUBLIC ${ROOMS})

function(program name)
    add_executable(${name} ${ARGN})
    target_include_directories(${name} PRIVATE ${CMAKE_SOURCE_DIR} tools)
    target_link_libraries(${name} PRIVATE all-types)
endfunction()

program(content tools/content/main.cpp)
# The crowded scene: in the optimised build it holds the engine to its times.
add_executable(stress EXCLUDE_FROM_ALL tests/stress/Stress.cpp)
target_link_libraries(stress PRIVATE motion GTest::gmock_main)
add_test(NAME stress COMMAND stress)
add_dependencies(tests stress)
add_executable(models-look tools/content/models/preview/main.cpp tools/content/models/preview/Drawing.cpp)
target_include_directories(models-look PRIVATE tools/content/models)
target_link_libraries(models-look PRIVATE models view)
program(tavik app/main.cpp app/Game.cpp)

file(GLOB stage CONFIGURE_DEPENDS tools/stage/*.cpp app/Game.cpp)
program(stage ${stage})

# The stage's own tests; the plays are run by ./test.
file(GLOB stage_tests CONFIGURE_DEPENDS tools/stage/tests/*.cpp)
list(FILTER stage EXCLUDE REGEX "stage/main.cpp$")
program(stage-tests EXCLUDE_FROM_ALL ${stage} ${stage_tests})
target_link_libraries(stage-tests PRIVATE GTest::gmock_main)
add_test(NAME stage COMMAND stage-tests WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
add_dependencies(tests stage-tests)
