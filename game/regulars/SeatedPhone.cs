namespace Tarnwick.Regulars;

/// <summary>A phone that joins a match at once, without lobby or window.</summary>
public static class SeatedPhone
{
    /// <summary>Makes a process the phone of a player.</summary>
    /// <param name="known">Further entries for his blackboard.</param>
    public static void Sit(GameProcess process, MatchData match, string id, string name, string device, params CustomDynamicData[] known) => process.Run(() =>
    {
        process.The<Preferences>().Set("DeviceId", device);
        process.Scenes.Kept.Add(new SceneObject("Blackboard")
        {
            Components =
            [
                new PublicData
                {
                    dataHandler = new(
                    [
                        .. known, new(PublicDataKeys.IsServer, false), new(PublicDataKeys.UniqId, id), new(PublicDataKeys.DisplayName, name),
                        new(PublicDataKeys.Port, match.Port), new(PublicDataKeys.VoicePort, match.VoicePort), new(PublicDataKeys.MatchId, match.MatchId),
                        new(PublicDataKeys.SetupId, match.SetupName), new(PublicDataKeys.MatchType, match.MatchType.ToString()),
                    ]),
                },
            ],
        });
        MatchScene.Define(process.Scenes);
        process.Scenes.Load(MatchScene.Name).Detach(name);
    });
}
