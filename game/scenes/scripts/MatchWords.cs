namespace Tarnwick.Scenes.Scripts;

/// <summary>Shortcuts for the scripts of all matches.</summary>
static class MatchWords
{
    public static readonly Getter<double> LivingPlayers = new GetIntegerGetPlayersCount();
    public static readonly Getter<List<string>> ToAll = new GetStringListAllPlayers();

    // Players.

    public static Getter<SceneObject?> Player(Getter<string> id) => new GetGameObjectFindPlayerObjectByUniqId(id);
    public static Getter<string> NameOf(Getter<string> id) => new GetStringGetPlayerDisplayNameByControllerId(id);

    /// <summary>Whether a player is in the game. Whoever has left for good isn't, even before he is taken out of it.</summary>
    public static Condition Plays(Getter<string> id) => new ConditionCheckContainStringToStringList(new GetStringListBelongPlayers(), id);

    public static Condition Belongs(Getter<SceneObject?> player, string group) =>
        new ConditionEntityExistBelongs { m_Entity = player, m_BelongsId = "Group", m_BelongsName = group };

    public static Condition HasRole(Getter<SceneObject?> player, CharacterNames role) => new GetStringGetRoleFromCharacter(
        new GetGameObjectGetCharacterByControllerId(new GetStringGetControllerIdFromEntity(player))).Is(role.ToString());

    /// <summary>Number of living players in a group.</summary>
    public static Getter<double> Living(string group) => new GetNumberGetCharacterCountByFilter { m_FilterByBelongsName = group, m_Min = 0 };

    // Control flow.

    public static Instruction When(Condition condition, params InstructionList instructions) => When([condition], instructions);

    public static Instruction When(ConditionList conditions, params InstructionList instructions) =>
        new InstructionCheckConditionSelfAction { m_Conditions = conditions, m_Actions = instructions };

    /// <summary>Runs instructions for each player, who is the target.</summary>
    public static InstructionList WithEach(bool living, params InstructionList instructions) =>
    [
        new InstructionCollectPlayerEntities { m_List = Core.Everybody, m_OnlyAlives = living },
        new InstructionLoopListSelfAction(Core.Everybody, instructions),
    ];

    /// <summary>Runs instructions for one player of a list after the other, until the match is won. <see cref="Core.Next"/> holds the player.</summary>
    public static InstructionList InTurn(Getter<ListVariables?> ids, params InstructionList instructions) =>
    [
        Core.Turn.Becomes(0),
        new InstructionLoopListSelfAction(ids,
        [
            Core.Turn.Becomes(Core.Turn.Plus(1)), new InstructionSetNextPlayer { m_QueuedPlayer = ids, m_Turn = Core.Turn, m_SetNextPlayer = Core.Next },
            // The player may have left since the round began.
            When([Plays(Core.Next), !Core.IsWon], instructions),
        ]),
    ];

    /// <summary>A list in reverse order, in which phones expect the order of players.</summary>
    public static Getter<ListVariables?> Reversed(Getter<ListVariables?> list) => new Backwards(list);

    sealed class Backwards(Getter<ListVariables?> list) : Getter<ListVariables?>
    {
        protected override ListVariables Read(ScriptArgs args)
        {
            var reversed = new ListVariables();
            reversed.Fill((list.Get(args) ?? []).Reverse());
            return reversed;
        }
    }

    // Announcements.

    /// <summary>Shows the present state of the match at the head of every screen.</summary>
    public static Instruction Status(GameStatusTag tag, string message) => new ChangeStatus(tag, message);

    sealed class ChangeStatus(GameStatusTag tag, string message) : Instruction
    {
        protected override Task Run(ScriptArgs args, ScriptRun run) => MasterJobManager.DoJob(new MasterJobChangeStatus(tag, message));
    }

    /// <summary>Runs a player's turn after a short pause, unless he has left or the match was won meanwhile.</summary>
    public static InstructionList AfterABreath(Getter<string> id, params InstructionList turn) =>
    [
        new InstructionTakeABreath { m_Time = new Paced(3) },
        When([Plays(id), !Core.IsWon], turn),
    ];

    public static InstructionList Speech(Getter<string> id, Getter<double> time, string text, bool mayBeChallenged = false) => AfterABreath(id,
    [
        new InstructionGivePlayerTurnToSpeak { m_ControllerId = id, m_Time = time, m_Text = text, m_ChallengePermission = mayBeChallenged },
        new InstructionEndPlayerTurnSpeak { m_ControllerId = id, m_ChallengePermission = mayBeChallenged },
    ]);

    /// <summary>Shows a text of the narrator. The match goes on, so it closes by itself.</summary>
    /// <param name="text">The text, if it isn't the popup's own.</param>
    /// <param name="to">Who reads it; everybody if it is left out.</param>
    public static Instruction Says(string name, Getter<string>? text = null, Getter<List<string>>? to = null) => new InstructionAddNetworkPopupRequest
    {
        m_Group = "Ability", m_Name = name, m_PopupType = nameof(PopupGroupName.RoleNarration), m_ReplaceTexts = ["", text ?? ""], m_Audience = to ?? ToAll,
    };

    /// <summary>Tells everybody what has happened, and the players concerned in words for them.</summary>
    public static InstructionList Tells(string name, Getter<string> text, params (Getter<string> Id, Getter<string> Text)[] concerned) =>
    [
        Says(name, text, new Others([.. concerned.Select(static one => one.Id)])),
        .. concerned.Select(one => Says(name, one.Text, new GetSingleString(one.Id))),
    ];

    /// <summary>Everybody but these players.</summary>
    sealed class Others(Getter<string>[] ids) : Getter<List<string>>
    {
        protected override List<string> Read(ScriptArgs args) => [.. (ToAll.Get(args) ?? []).Except(ids.Select(id => id.Get(args)))];
    }

    /// <summary>Joins the names of the players in a list of ids: «سارا، بابک و نادر».</summary>
    public static Getter<string> NamesOf(Getter<ListVariables?> ids) => new Names(ids);

    sealed class Names(Getter<ListVariables?> ids) : Getter<string>
    {
        protected override string Read(ScriptArgs args)
        {
            string[] names = [.. (ids.Get(args) ?? []).OfType<string>().Select(id => NameOf(id).Get(args))];
            return names is [.. var others, _, _] ? $"{string.Concat(others.Select(static name => $"{name}، "))}{names[^2]} و {names[^1]}"
                : string.Concat(names);
        }
    }
}
