using Tarnwick.Match.Client;

namespace Tarnwick.Match.Server;

/// <summary>A variant of the game, and what loads its scene.</summary>
public sealed record SetupSceneInfo(string id, MasterWorkerSceneAdditiveLoader sceneLoader);
