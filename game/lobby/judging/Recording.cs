namespace Tarnwick.Lobby;

/// <summary>Plays a recorded speech, which is downloaded first when needed. Only one can play at a time, because they share the narrator's channel.</summary>
public sealed class Recording : Row
{
    const EnumSoundSourceType Narration = EnumSoundSourceType.Narration;

    readonly Label textPlayLength = new() { Style = Styles.Body, Side = TextSide.End, Size = new(110, 0) };
    readonly Slider sliderPlayer = new() { Grow = 1, LeftToRight = true, Style = Controls.Theme.Slider with { Empty = Palette.Border } };
    readonly Button
        playButton = new() { Name = "Listen", Style = Buttons.Second with { Radius = 99, Padding = new(24) } },
        buttonRepeat = new() { Name = "Listen from start", Icon = "icons/counter-clockwise", Style = Buttons.Bare with { Padding = new(16) }, Active = false };
    readonly OneAtATime turn = new();

    Clip? clip;
    AudioSource? source;
    bool isPaused, isFollowing;

    public Recording()
    {
        Style = Panels.Well;
        Spacing = 24;
        Children = [playButton, buttonRepeat, sliderPlayer, textPlayLength];
        playButton.Pressed = () => turn.Do(Press).Detach(this);
        buttonRepeat.Pressed = () => Play().Detach(this);
        sliderPlayer.Changed = share => { if (!isFollowing) GoTo(share).Detach(this); };
        Show(0);
    }

    /// <summary>Downloads the recording and returns its path. After a failure, tells the player why and returns null.</summary>
    public Func<Task<string?>>? Fetch { private get; set; }

    bool IsPlaying => source is not null && !isPaused;

    async Task Press()
    {
        if (clip is null && !await Load()) return;
        if (source is null) await Play();
        else
        {
            isPaused = !isPaused;
            await MasterJobManager.DoJob(new MasterJobSoundPauseResume(Narration, isPaused));
        }
        Tick();
    }

    /// <summary>Plays from the beginning.</summary>
    async Task Play()
    {
        source = (await MasterJobManager.DoJob(new MasterJobSoundPlay(Narration, clip))).Source;
        isPaused = false;
        Tick();
    }

    async Task GoTo(double share)
    {
        if (clip is null) return;
        if (source is null) await Play();
        source?.Time = share * clip.Length;
    }

    public async Task<bool> Load()
    {
        playButton.Interactable = false;
        var path = Fetch is null ? null : await Fetch();
        if (IsDestroyed) return false;
        playButton.Interactable = true;
        clip = path is null ? null : Clip.Load(path);
        Show(0);
        return clip is not null;
    }

    /// <summary>Updates the progress.</summary>
    public void Tick()
    {
        // Another sound may use the channel now, or the recording has ended and can start again.
        if (source is not null && (source.Clip != clip || !isPaused && !source.IsPlaying)) source = null;
        Show(source?.Time ?? 0);
    }

    void Show(double at)
    {
        playButton.Icon = IsPlaying ? "icons/pause" : "icons/play";
        buttonRepeat.Active = sliderPlayer.Interactable = clip is not null;
        var left = (int)Math.Ceiling((clip?.Length ?? 0) - at);
        isFollowing = true;
        (sliderPlayer.Value, textPlayLength.Text) = (clip is null ? 0 : (float)(at / clip.Length), clip is null ? "" : $"{left / 60}:{left % 60:00}");
        isFollowing = false;
    }

    /// <summary>Stops it; forgets it if another recording takes its place.</summary>
    public async Task Stop(bool forget = false)
    {
        if (source is not null && source.Clip == clip) await MasterJobManager.DoJob(new MasterJobSoundStop(Narration));
        source = null;
        if (forget) clip = null;
        Show(0);
    }
}
