// The kinds and states of what a level is made of.
#pragma once
#include "engine/data/Fields.h"

/// Undead is the ordinary zombie. A new kind is an EnemyData, and needs no name here.
enum class EnemyClass {
    Dragger, Sweller, Undead, Brute, Dog, Dragling,
    Jogger, Mastiff, Warden, Torch, Frostboil, Diver, Ghosthound, Digger, Bride, Emberboil, Icebrute, Reefdragger, King,
    Nutcracker, Teddy, Pumpkinboil, Balloonhound, Astronaut
};
NAMES(EnemyClass, Dragger, Sweller, Undead, Brute, Dog, Dragling,
      Jogger, Mastiff, Warden, Torch, Frostboil, Diver, Ghosthound, Digger, Bride, Emberboil, Icebrute, Reefdragger, King,
      Nutcracker, Teddy, Pumpkinboil, Balloonhound, Astronaut)

enum class EnemyType { Common, Boss };
NAMES(EnemyType, Common, Boss)

enum class EnemyState { Idle, Running, Attacking, Dead, Blocked, Escaping };
NAMES(EnemyState, Idle, Running, Attacking, Dead, Blocked, Escaping)

enum class GameMode { Standard, Timed };
NAMES(GameMode, Standard, Timed)

enum class LevelEnvironment {
    Woods, Street, SurvivorBase, Office, Mall, Route66, Graveyard, Beach, Sewer, SnomyWoods, Port, Subway, Bank
};
NAMES(LevelEnvironment, Woods, Street, SurvivorBase, Office, Mall, Route66, Graveyard, Beach, Sewer, SnomyWoods, Port, Subway,
      Bank)

/// The stages of the way from the road to a challenge and back.
enum class ChallengePhase {
    None,
    OnTheWay,  // paid for, and the challenge is being loaded: the road's level still runs
    Fight,
    Return     // won or lost, until the road is loaded again
};
NAMES(ChallengePhase, None, OnTheWay, Fight, Return)

/// How fast the hero runs and fights: Fast while the player taps.
enum class InputMode { Automatic, Fast };
NAMES(InputMode, Automatic, Fast)

enum class GameCameras { Playing, AlliesSection, Dead, Fighting, Win, Boss, Central };
NAMES(GameCameras, Playing, AlliesSection, Dead, Fighting, Win, Boss, Central)

enum class ShakeCameraType { Hard, Warn, Light };
NAMES(ShakeCameraType, Hard, Warn, Light)

enum class HealthBarColor { Green, Red, Blue, Yellow, Cyan };
NAMES(HealthBarColor, Green, Red, Blue, Yellow, Cyan)
