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
