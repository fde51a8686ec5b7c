namespace Tarnwick.Lobby;

/// <summary>Puts the player's outfit and emojis on the blackboard for the next scene.</summary>
public sealed class MasterWorkerPlayerData : MasterWorkerAsync
{
    public override Task ActiveMasterWorker() => SetPlayerData();

    /// <summary>The match gets the player's newest outfit.</summary>
    public override Task InactiveMasterWorker() => SetPlayerData();

    static async Task SetPlayerData()
    {
        var (outfit, emojis) = (await VellApi.GetCustomData("CharacterCustomJson"), await VellApi.GetCustomData("EmojiCustomJson"));
        // Without an outfit of his own, the player wears that of the menu's figure.
        if (outfit is { Length: > 0 }) PublicData.Instance.dataHandler.Add(PublicDataKeys.CharacterCustomJson, outfit);
        PublicData.Instance.dataHandler.Add(PublicDataKeys.EmojiCustomJson, emojis ?? "");
    }
}
