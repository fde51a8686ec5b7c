using System.Numerics;

namespace Tarnwick.Match.Client;

/// <summary>
/// Shows the order in which all players will speak: starts with the first, and goes around the table in the direction of the second, his neighbour.
/// </summary>
public sealed class InstructionVisualizeSpeakDirection : WorkerInstruction<MasterWorkerDirectionHud>
{
    public required Getter<string> m_FirstId { get; init; }
    public required Getter<string> m_SecondId { get; init; }
    public override string Title => "Visualize Speak Direction";

    protected override async Task Run(MasterWorkerDirectionHud hud, ScriptArgs args, ScriptRun run)
    {
        var players = (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(true))).Players ?? [];
        string[] seats = [.. players.OrderBy(static player => player.Entity.PlayerNumber()).Select(static player => player.ConnectionId)];
        hud.DrawDirectionLerp(Round(seats, m_FirstId.Get(args), m_SecondId.Get(args)));
    }

    /// <summary>Every player once; empty if either of the two is missing.</summary>
    public static IEnumerable<string> Round(string[] seats, string firstId, string secondId)
    {
        var (first, second) = (Array.IndexOf(seats, firstId), Array.IndexOf(seats, secondId));
        if (first < 0 || second < 0) return [];
        // The highest seat number is beside the lowest.
        var isAcross = Math.Abs(second - first) == seats.Length - 1;
        var step = second < first != isAcross ? seats.Length - 1 : 1;
        return Enumerable.Range(0, seats.Length).Select(i => seats[(first + i * step) % seats.Length]);
    }
}

public sealed class InstructionInvokeSetUpDetailGameOverHud(Getter<string> controllerId) : WorkerInstruction<MasterWorkerGameOverHyBirdHud>
{
    protected override void Run(MasterWorkerGameOverHyBirdHud hud, ScriptArgs args) => hud.SetupDetail(controllerId.Get(args) ?? "");
}

/// <summary>Shows the options for the player of a card.</summary>
public sealed class InstructionInvokeDetailGameOverShowPlayerOptionTab : WorkerInstruction<MasterWorkerGameOverHyBirdHud>
{
    /// <summary>The card, which knows its player.</summary>
    public required Getter<SceneObject?> m_LocalName { get; init; }
    public required Getter<SceneObject?> m_RectTransform { get; init; }

    protected override void Run(MasterWorkerGameOverHyBirdHud hud, ScriptArgs args)
    {
        if (m_LocalName.Get(args).Names() is { } names && m_RectTransform.Get<Widget>(args) is { } place)
            hud.OnPlayerClickLobby(names.Get<string>("Controller-Id") ?? "", names.Get<string>("Display-Name") ?? "", place);
    }
}

// Sounds. Missing ones are silent.

public sealed class InstructionPlayBuffAudio(Getter<SceneObject?> buff) : Instruction
{
    public override string Title => "Play Buff Audio";

    protected override async Task Run(ScriptArgs args, ScriptRun run)
    {
        if (buff.Get<Buff>(args)?.m_Audio is { Length: > 0 } name && GameProcess.Current.The<Resources>().Get<Clip>(name) is { } clip)
            await MasterJobManager.DoJob(new MasterJobSoundPlay(EnumSoundSourceType.Fx, clip, CreateInstance: true, Loop: true));
    }
}

/// <summary>Lets the narrator say the name of a state, if there is a recording.</summary>
public sealed class InstructionPlayGodVoice(Getter<string> stateTitle) : Instruction
{
    public override string Title => "Play God Voice Audio";

    protected override async Task Run(ScriptArgs args, ScriptRun run)
    {
        if (stateTitle.Get(args)?.Trim().Replace(' ', '-') is { Length: > 0 } name
            && GameProcess.Current.The<Resources>().Get<Clip>($"narrator/{name}") is { } clip)
            await MasterJobManager.DoJob(new MasterJobSoundPlay(EnumSoundSourceType.Narration, clip));
    }
}

/// <summary>Moves a source's next sounds to another channel, with its volume.</summary>
public sealed class InstructionSetMixerForAudioSource(Getter<SceneObject?> source, string mixer) : Instruction
{
    public override string Title => $"Set Mixer Audio Source: {source}";
    protected override void Run(ScriptArgs args) => source.Get<AudioSource>(args)?.Channel = mixer;
}

// Widgets and figures.

/// <summary>Updates an image for one frame: it empties while active, and refills at a share of that speed.</summary>
public sealed class InstructionSetFillAmountImageUpdate : Instruction
{
    public required Getter<SceneObject?> m_Image { get; init; }
    public required Getter<bool> m_Active { get; init; }
    public required Getter<double> m_Speed { get; init; }
    public Getter<double> m_SpeedCoolDown { get; init; } = 0;

    protected override void Run(ScriptArgs args)
    {
        if (m_Image.Get<Image>(args) is not { } image) return;
        var way = m_Active.Get(args) ? -1 : m_SpeedCoolDown.Get(args);
        image.Fill = Math.Clamp(image.Fill + (float)(way * m_Speed.Get(args) * GameProcess.Current.FrameTime), 0, 1);
    }
}

/// <summary>Moves an object, with everything visible below it, to the front or back.</summary>
public sealed class InstructionChangeSpriteRendererLayerOrder(Getter<SceneObject?> thing, Getter<double> order) : Instruction
{
    protected override void Run(ScriptArgs args)
    {
        foreach (var sprite in thing.Get(args)?.Below<Sprite>() ?? []) sprite.Order += order.GetInt(args);
    }
}

public sealed class InstructionTweenRectTransformDeltaSize : Instruction
{
    public required Getter<SceneObject?> m_Rect { get; init; }
    public required Getter<double> m_XEndSize { get; init; }
    public required Getter<double> m_YEndtSize { get; init; }
    public required Getter<double> m_Duration { get; init; }
    public Getter<bool> m_WaitForEnd { get; init; } = false;

    protected override Task Run(ScriptArgs args, ScriptRun run)
    {
        if (m_Rect.Get<Widget>(args) is not { } widget) return Task.CompletedTask;
        var tween = widget.SizeTo(new((float)m_XEndSize.Get(args), (float)m_YEndtSize.Get(args)), m_Duration.Get(args));
        return m_WaitForEnd.Get(args) ? tween.End : Task.CompletedTask;
    }
}

/// <summary>Places a widget over an object in the world.</summary>
public sealed class InstructionSetRectPositionRectToWorldSpace : Instruction
{
    public required Getter<SceneObject?> m_Rect { get; init; }
    public required Getter<SceneObject?> m_Target { get; init; }
    public Getter<Vector3> m_Offset { get; init; } = new Vector3(0, 0.2f, 0);

    protected override void Run(ScriptArgs args)
    {
        if (m_Target.Get(args) is { } target) m_Rect.Get<Widget>(args)?.RectToWorld(Camera.Main, target, m_Offset.Get(args));
    }
}

/// <summary>
/// Moves the camera back for a table with more seats. The size is half of the visible width, which is the limit on an upright phone. The canvas changes too, so
/// that widgets stay with the figures.
/// </summary>
public sealed class InstructionAdjustCameraSize : Instruction
{
    const float Tolerance = .01f;

    public Getter<double> m_Value { get; init; } = 10;
    public Getter<double> m_TransitionMultiplier { get; init; } = 2;
    public required Getter<SceneObject?> m_Camera { get; init; }
    public required Getter<SceneObject?> m_Canvas { get; init; }
    public override string Title => $"Adjust Camera Size to {m_Value}";

    protected override async Task Run(ScriptArgs args, ScriptRun run)
    {
        if (m_Camera.Get<Camera>(args) is not { } camera)
        {
            GameProcess.Current.Log.Warning("Camera", "No orthographic Camera found in the scene.");
            return;
        }
        var target = (float)m_Value.Get(args) switch { >= 0 and <= 12 => 5.5f, >= 13 and <= 14 => 6, _ => 7 };
        var speed = (float)m_TransitionMultiplier.Get(args);
        for (var size = camera.View.X / 2; Math.Abs(target - size) > Tolerance; await run.NextFrame())
        {
            var shown = float.Lerp(size, target, Math.Min(1, speed * (float)GameProcess.Current.FrameTime));
            camera.View *= shown / size;
            m_Canvas.Get<Canvas>(args)?.Least = camera.View * 100;
            size = shown;
        }
    }
}

public sealed class ResetHorizontalLayoutGroup(Getter<SceneObject?> content) : Instruction
{
    protected override void Run(ScriptArgs args) => content.Get<Row>(args)?.Relayout();
}

public sealed class GetGameObjectGetPublicData : Getter<SceneObject?>
{
    protected override SceneObject? Read(ScriptArgs args) => GameProcess.Current.Scenes.Find<PublicData>()?.Object;
    public override string ToString() => "Public Data";
}

/// <summary>Fills a list with the player's emojis, which are on the blackboard.</summary>
public sealed class InstructionCollectEmojisPublicDataAndByJson : ListInstruction
{
    public Getter<SceneObject?> m_PublicData { get; init; } = new GetGameObjectGetPublicData();
    public required Getter<string> m_EmojiKey { get; init; }
    public override string Title => "Collect Emojis By Public-Data And Json";

    protected override void Run(ListVariables list, ScriptArgs args)
    {
        if (m_PublicData.Get<PublicData>(args)?.dataHandler.Text(m_EmojiKey.Get(args)).Trim() is not { Length: > 0 } json) return;
        list.Fill([.. JsonHelper.FromJson<EmojiData>(json).Where(static slot => !string.IsNullOrEmpty(slot.outfitId))
            .Select(static slot => MasterWorkerAssetBundle.FindAssetById(slot.outfitId, EnumItemType.ItemObject, out var item) ? item : null)]);
    }
}
