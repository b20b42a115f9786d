# The programs: each links every room, since the type list names the classes of all.
write_type_list(${CMAKE_BINARY_DIR}/types.cpp)
add_library(all-types STATIC ${CMAKE_BINARY_DIR}/types.cpp)
target_link_libraries(all-types PUBLIC ${ROOMS})

function(program name)
    add_executable(${name} ${ARGN})
    target_link_libraries(${name} PRIVATE all-types)
endfunction()

program(content tools/content/main.cpp)
program(tavik app/main.cpp app/PrepareGame.cpp)
program(stage tools/stage/main.cpp tools/stage/Play.cpp tools/stage/Finder.cpp tools/stage/Stage.cpp app/PrepareGame.cpp)
target_include_directories(stage PRIVATE tools)

# The crowded scene: in the optimised build it holds the engine to its times.
add_executable(stress EXCLUDE_FROM_ALL tests/stress/Stress.cpp)
target_link_libraries(stress PRIVATE motion GTest::gmock_main)
add_test(NAME stress COMMAND stress)
add_dependencies(tests stress)
add_executable(models-look tools/content/models/preview/main.cpp tools/content/models/preview/Drawing.cpp)
target_include_directories(models-look PRIVATE tools/content/models)
target_link_libraries(models-look PRIVATE models view)
