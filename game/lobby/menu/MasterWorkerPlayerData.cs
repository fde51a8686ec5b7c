namespace Tarnwick.Lobby;

/// <summary>Leaves the player's outfit and emojis on the blackboard, where the next scene finds them.</summary>
public sealed class MasterWorkerPlayerData : MasterWorkerAsync
{
    public override Task ActiveMasterWorker() => SetPlayerData();

    /// <summary>What he put on while he was here goes with him to the table.</summary>
    public override Task InactiveMasterWorker() => SetPlayerData();

    static async Task SetPlayerData()
    {
        var (outfit, emojis) = (await VellApi.GetCustomData("CharacterCustomJson"), await VellApi.GetCustomData("EmojiCustomJson"));
        PublicData.Instance.dataHandler.Add(PublicDataKeys.CharacterCustomJson, outfit ?? "");
        PublicData.Instance.dataHandler.Add(PublicDataKeys.EmojiCustomJson, emojis ?? "");
    }
}
