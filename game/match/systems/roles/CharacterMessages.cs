namespace Tarnwick.Match.Systems;

/// <summary>Tells a player his role, and nobody else.</summary>
[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.Characters.Messages.MessageCharacterCreated", Direction.ToPhone)]
public sealed class MessageCharacterCreated : Message
{
    public string ControllerId = "";
    public int EntityId;
    public CharacterNames CharacterName;
    public bool IsSyncOperation;
    public CustomDynamicData[] CustomData = [];

    public override void Travel(Wire wire)
    {
        wire.Text(ref ControllerId);
        wire.Int(ref EntityId);
        wire.Enum(ref CharacterName);
        wire.Bool(ref IsSyncOperation);
        wire.Data(ref CustomData);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.Characters.Messages.MessageCharacterDestroyed", Direction.ToPhone)]
public sealed class MessageCharacterDestroyed : Message
{
    public int EntityId;
    public string ControllerId = "";
    public CharacterNames CharacterName;

    public override void Travel(Wire wire)
    {
        wire.Int(ref EntityId);
        wire.Text(ref ControllerId);
        wire.Enum(ref CharacterName);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.Characters.Messages.MessageSyncPlayerCharacterStatus", Direction.ToPhone)]
public sealed class MessageSyncPlayerCharacterStatus : Message
{
    public int EntityId;
    public ShowStatus RoleCardStatus;

    public override void Travel(Wire wire)
    {
        wire.Int(ref EntityId);
        wire.Enum(ref RoleCardStatus);
    }
}

/// <summary>Tells a moderator every role's display name, by controller id.</summary>
[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.Characters.Messages.MessageSendCharactersToRuling", Direction.ToPhone)]
public sealed class MessageSendCharactersToRuling : Message
{
    public Dictionary<string, string> CharacterNames = [];

    public override void Travel(Wire wire) => wire.Map(ref CharacterNames, 8,
        static (Wire wire, ref string id) => wire.Text(ref id),
        static (Wire wire, ref string name) => wire.Text(ref name));
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.AnnounceRole.Messages.MessageAnnouncedPlayerRole", Direction.ToPhone)]
public sealed class MessageAnnouncedPlayerRole : Message
{
    public Dictionary<string, CharacterNames> Roles = [];

    public override void Travel(Wire wire) => wire.Map(ref Roles, 8,
        static (Wire wire, ref string id) => wire.Text(ref id),
        static (Wire wire, ref CharacterNames role) => wire.Enum(ref role));
}
