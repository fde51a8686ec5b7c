namespace Tarnwick.Lobby;

/// <summary>Leaves the player's outfit and emojis on the blackboard, where the next scene finds them.</summary>
public sealed class MasterWorkerPlayerData : MasterWorkerAsync
{
    public override Task ActiveMasterWorker() => SetPlayerData();

    /// <summary>Takes the player's newest outfit along to the table.</summary>
    public override Task InactiveMasterWorker() => SetPlayerData();

    static async Task SetPlayerData()
    {
        var (outfit, emojis) = (await VellApi.GetCustomData("CharacterCustomJson"), await VellApi.GetCustomData("EmojiCustomJson"));
        // Without an outfit of his own the player wears the menu's figure.
        if (outfit is { Length: > 0 }) PublicData.Instance.dataHandler.Add(PublicDataKeys.CharacterCustomJson, outfit);
        PublicData.Instance.dataHandler.Add(PublicDataKeys.EmojiCustomJson, emojis ?? "");
    }
}
