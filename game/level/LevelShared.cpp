#include "game/level/LevelShared.h"
#include "engine/data/Registry.h"

REGISTER_AS(SharedVariable<InputMode>, InputModeVariable);
REGISTER_AS(SharedVariable<ChallengePhase>, ChallengePhaseVariable);
REGISTER_AS(SharedVariable<Award>, AwardVariable);
REGISTER_AS(SharedVariable<LevelEnvironment>, LevelEnvironmentVariable);
REGISTER_AS(SharedEvent<LevelEnvironment>, LevelEnvironmentEvent);
REGISTER_AS(SharedVariable<GameCameras>, GameCamerasVariable);
REGISTER_AS(SharedEvent<GameCameras>, GameCamerasEvent);
REGISTER_AS(SharedEvent<ShakeCameraType>, ShakeCameraTypeEvent);
REGISTER_AS(SharedEvent<EnemyClass>, EnemyClassEvent);
REGISTER_AS(SharedEvent<Vector2Int>, SlotCounterEvent);
REGISTER_AS(SharedVariable<std::vector<Ref<SceneObject>>>, SceneObjectListVariable);
REGISTER_AS(SharedEvent<EarnConfig>, EarnConfigEvent);
