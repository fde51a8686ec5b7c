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
        // Without an outfit of his own he is the regular whom the menu makes of him.
        if (outfit is { Length: > 0 }) PublicData.Instance.dataHandler.Add(PublicDataKeys.CharacterCustomJson, outfit);
        PublicData.Instance.dataHandler.Add(PublicDataKeys.EmojiCustomJson, emojis ?? "");
    }
}
