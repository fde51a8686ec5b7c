namespace Tarnwick.Tests.Match;

public class SecrecyTests
{
    /// <summary>A message that the check doesn't know.</summary>
    [Message("test.Gossip", Direction.ToPhone)]
    sealed class Gossip : Message
    {
        public string Text = "";
        public int EntityId;
        public CharacterNames Role = CharacterNames.Unknown;
        public TeamNames Team;

        public override void Travel(Wire wire)
        {
            wire.Text(ref Text);
            wire.Int(ref EntityId);
            wire.Enum(ref Role);
            wire.Enum(ref Team);
        }
    }

    /// <summary>Messages about player 1, who is in the Mafia like player 2, and which players may receive them.</summary>
    public static TheoryData<string, Func<EntityBaseCharacter, Player, Message>> Secrets => new()
    {
        { "1 2 3", (_, player) => new Gossip { Text = "بازیکن", EntityId = player.EntityId } },
        { "", (_, _) => new Gossip { Role = CharacterNames.MafiaSimple } },
        { "", (_, _) => new Gossip { Team = TeamNames.Mafia } },
        { "", (_, _) => new Gossip { Text = "Doctor - Sr" } },
        { "", (_, _) => new Gossip { Text = AttributesData.ATTRIBUTE_GODFATHER_SHIELD } },
        { "1", (role, _) => new Gossip { EntityId = role.EntityId } },
        { "1", (role, _) => new MessageCharacterCreated { ControllerId = role.ControllerId, EntityId = role.EntityId } },
        { "1 2", (role, _) => new MessageAnnouncedPlayerRole { Roles = new() { [role.ControllerId] = role.Character.characterName } } },
        { "", (_, player) => new MessageAttributeChanged { EntityId = player.EntityId, AttributeName = AttributesData.ATTRIBUTE_HEALTH } },
        { "1", (role, _) => new MessageAttributeChanged { EntityId = role.EntityId, AttributeName = AttributesData.ATTRIBUTE_ENERGY } },
        { "1 2", (_, player) => new MessageAddStatusEffect { EntityId = player.EntityId, StatusName = StatusEffectsData.SHOT } },
        { "1 2 3", (_, player) => new MessageAddStatusEffect { EntityId = player.EntityId, StatusName = StatusEffectsData.VOTE } },
        {
            "3", (_, player) => new MessageRemoveStatusEffect
            {
                EntityId = player.EntityId, StatusName = StatusEffectsData.GUARDED, ApplierId = "player-3",
            }
        },
    };

    [Theory]
    [MemberData(nameof(Secrets))]
    public void ASecretSentToTheWrongPlayerIsReported(string known, Func<EntityBaseCharacter, Player, Message> tell)
    {
        var table = new Table(3);
        table.JoinAll();
        table.Deal(TeamNames.Mafia, TeamNames.Mafia, TeamNames.Citizen);
        Assert.Empty(table.Errors);
        var role = table.Clock.Await(table.Server, () => MasterJobManager.DoJob(new MasterJobFindEntityCharacter("player-1"))).Entity!;
        var player = table.Clock.Await(table.Server, () => MasterJobManager.DoJob(new MasterJobGetPlayer("player-1"))).Player!;

        string Told(string id)
        {
            table.Errors.Clear();
            table.Server.Do(() =>
                table.Server.Scenes.Find<MasterWorkerNetworkManager>()!.LinesHandler.SendToPlayer(id, tell(role, player)));
            return table.Errors.Count == 0 ? id[^1..] : "";
        }

        Assert.Equal(known, string.Join(' ', table.Phones.Select(phone => Told(phone.Id)).Where(static id => id != "")));
    }
}
