# All rooms, from the lowest to the highest: folder, the rooms that it may use, its open-source libraries. See cmake/room.cmake.

# engine/: the base layer
room(engine/base    LIBRARIES fmt::fmt glm::glm Threads::Threads)
room(engine/data    USES base     LIBRARIES nlohmann_json::nlohmann_json PkgConfig::pugixml PkgConfig::nettle
                                            ZLIB::ZLIB LibLZMA::LibLZMA)
room(engine/world   USES data)
room(engine/motion  USES world)
room(engine/physics USES world    LIBRARIES PkgConfig::bullet-float64)
room(engine/view    USES physics motion    LIBRARIES PkgConfig::epoxy PkgConfig::libturbojpeg ZLIB::ZLIB)
room(engine/ui      USES view     LIBRARIES PkgConfig::freetype2 PkgConfig::harfbuzz PkgConfig::fribidi PkgConfig::libunibreak)
room(engine/sound   USES view     LIBRARIES PkgConfig::openal PkgConfig::sndfile PkgConfig::samplerate)
room(engine/web     USES base     LIBRARIES CURL::libcurl)
room(engine/device  USES ui sound LIBRARIES PkgConfig::sdl2)

# framework/: the company's app framework
room(framework/core   USES device LIBRARIES PkgConfig::glib-2.0)
room(framework/kit    USES core web)    # optional helpers: windows, calendar, expressions, small components
room(framework/assets USES core web)
room(framework/downloads USES assets)    # downloads packages of more games, in sections
room(framework/clips  USES assets)    # loads sound clips by key
room(framework/audio  USES clips)     # audio channels: playing, fading, ducking
room(framework/facade USES kit assets)    # calls any module of the company's apps by name

# product/: what all apps of the company have around the game
room(product/bridge USES core)                # calls the phone's plug-in, and stores data there
room(product/server USES bridge kit assets)   # requests to the company's server
room(product/speech USES bridge facade)       # scores a child reading aloud
room(product/windows USES kit bridge)         # animated windows, the phone's alerts, Arabic texts
room(product/sharing USES windows facade)     # shares texts and pictures on social platforms
# start-up, title, back key and the phone's messages; also Ads and Analytics, which these use
room(product/shell  USES audio speech server LIBRARIES PkgConfig::pugixml)
room(product/statistics USES shell facade)    # reports on the features that all apps share
room(product/ads        USES shell facade)     # advertisers' pictures, sounds and videos in the game
room(product/promotion  USES shell facade)     # recommends the company's other apps
room(product/exit       USES statistics)       # the exit window, which also recommends another app
room(product/account    USES shell facade)     # the parental gate, the parents' account and its saved data
room(product/subpackages USES bridge facade)   # the list of games in the host app

# game/: the police game
room(game/memory     USES shell)     # data that outlives a scene: case, map, medals, statistics; the game's log
room(game/parts      USES memory)    # shared parts of scenes: transitions, the pause, effects, movement, trees, houses
room(game/soundtrack USES parts)     # voices, effects and music, by name
room(game/touch      USES parts)     # things that are tapped, dragged and swiped
room(game/figures    USES parts)     # all characters, and what they carry
room(game/station    USES figures soundtrack touch windows)    # the title, the telephone, the changing room, the prison
room(game/citymap    USES station)   # the drive to the caller
room(game/town       USES figures soundtrack touch)    # the second game mode: the officer's home
# the cases' own games
room(game/cookie        USES station)    # the key in the candy shop
room(game/chase         USES station town)    # the bank robbery
room(game/woodcabin     USES station)    # the hippo's lost things
room(game/jigsaw        USES station)    # the jigsaw in lostway
room(game/lostway       USES citymap jigsaw)    # the hedgehog who has lost his way, in the city
room(game/traffic       USES station)    # the traffic jam
room(game/monitor       USES station)    # the lost puppy
room(game/securitycheck USES station)    # the thief at the subway station

# tools/: for developers and artists
room(tools/content/source USES data           LIBRARIES yaml-cpp)
room(tools/content/models USES source         LIBRARIES meshoptimizer::meshoptimizer)
room(tools/content/scenes USES source world)
room(tools/content/sounds USES source)
room(tools/content/builder USES models scenes sounds sound)
room(tools/content/look    USES device)
room(tools/developer       USES downloads)    # simulates a download
room(tools/trials          USES cookie traffic)    # prototypes in small scenes
room(tools/console         USES cookie securitycheck town)    # developer tools inside the game
