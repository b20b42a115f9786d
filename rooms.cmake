# Every room of the game, from the ground up: its folder, the rooms whose headers it may use, its open libraries.

# engine/: the layer that everything stands on
room(engine/base    LIBRARIES fmt::fmt glm::glm Threads::Threads)
room(engine/data    USES base     LIBRARIES nlohmann_json::nlohmann_json PkgConfig::pugixml PkgConfig::nettle
                                            ZLIB::ZLIB LibLZMA::LibLZMA)
room(engine/world   USES data)
room(engine/motion  USES world)
room(engine/physics USES world    LIBRARIES PkgConfig::bullet-float64)
room(engine/view    USES physics motion    LIBRARIES PkgConfig::epoxy ZLIB::ZLIB)
room(engine/ui      USES view     LIBRARIES PkgConfig::freetype2 PkgConfig::harfbuzz PkgConfig::fribidi PkgConfig::libunibreak)
room(engine/sound   USES view     LIBRARIES PkgConfig::openal PkgConfig::sndfile PkgConfig::samplerate)
room(engine/web     USES base     LIBRARIES CURL::libcurl)
room(engine/device  USES ui sound LIBRARIES PkgConfig::sdl2)

# framework/: the house's app framework
room(framework/core   USES device LIBRARIES PkgConfig::glib-2.0)
room(framework/kit    USES core web)    # what an app may take or leave: windows, calendar, expressions, scene behaviours
room(framework/assets USES core web)
room(framework/downloads USES assets)    # packages of further games, fetched in pieces
room(framework/clips  USES assets)    # turns the keys of sounds into clips
room(framework/audio  USES clips)     # channels, and all that plays on them
room(framework/facade USES kit assets)    # one door through which any app calls any module by name

# product/: what all apps of the house have around the game
room(product/bridge USES core)                # the road to the native side, and what is kept there
room(product/server USES bridge kit assets)   # asks the maker's server
room(product/speech USES bridge facade)       # listens to a child reading aloud
room(product/windows USES kit bridge)         # panels that grow and shrink, the phone's alerts, Arabic texts
room(product/sharing USES windows facade)     # a text and a picture on their way to a social platform
# the way from the start to the title and out again by the back key, and what the phone says meanwhile. Both ask for
# advertisements (Ads) and tell the statistics (Analytics), so that these stand here and not in the rooms above
room(product/shell  USES audio speech server LIBRARIES PkgConfig::pugixml)
room(product/statistics USES shell facade)    # what the maker counts of the features that all its apps share
room(product/ads        USES shell facade)     # pictures, sounds and films of advertisers, shown within the game
room(product/promotion  USES shell facade)     # recommends the maker's other apps
room(product/exit       USES statistics)       # the window that asks whoever leaves, and recommends another app
room(product/account    USES shell facade)     # the parents: the question that lets them pass, their account, what it saves
room(product/subpackages USES bridge facade)   # the further games that the host app holds

# game/: the police game
room(game/memory     USES shell)     # what outlives a scene: the case, the map, the medals; what the game logs and counts
room(game/parts      USES memory)    # what scenes are made of: coming and going, the pause, effects, moves, trees, houses
room(game/soundtrack USES parts)     # voices, effects and music, by name
room(game/touch      USES parts)     # things that are tapped, dragged and swiped
room(game/figures    USES parts)     # everyone who appears, and what they carry
room(game/station    USES figures soundtrack touch windows)    # the title, the telephone, the changing room, the prison
room(game/citymap    USES station)   # the drive to whoever has called
room(game/town       USES figures soundtrack touch)    # the second way to play: the officer's home
# the cases' own games
room(game/cookie        USES station)    # the key in the candy shop
room(game/chase         USES station town)    # the bank robbery
room(game/woodcabin     USES station)    # the hippo's lost things
room(game/jigsaw        USES station)    # a part of the next one
room(game/lostway       USES citymap jigsaw)    # the hedgehog who has lost his way, in the town itself
room(game/traffic       USES station)    # the traffic jam
room(game/monitor       USES station)    # the lost puppy
room(game/securitycheck USES station)    # the thief at the subway station

# tools/: what builds and plays the game
room(tools/content/source USES data           LIBRARIES yaml-cpp)
room(tools/content/models USES source         LIBRARIES meshoptimizer::meshoptimizer)
room(tools/content/scenes USES source world)
room(tools/content/sounds USES source)
room(tools/content/builder USES models scenes sounds sound)
room(tools/content/look    USES device)
room(tools/developer       USES downloads)    # what the game's makers try things out with
room(tools/trials          USES cookie traffic)    # small scenes on which ideas were tried
room(tools/console         USES cookie securitycheck town)    # what the game's makers have inside the game
