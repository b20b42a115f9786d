# Every room of the game, from the ground up: its folder, the rooms whose headers it may use, its open libraries.

# engine/: the layer that everything stands on
room(engine/base    LIBRARIES fmt::fmt glm::glm Threads::Threads)
room(engine/data    USES base   LIBRARIES nlohmann_json::nlohmann_json)
room(engine/world   USES data)
