using System.Buffers;

namespace Tarnwick.Lobby;

/// <summary>Checks texts that players write for others, by the word lists from the backend.</summary>
public sealed class MasterWorkerFilter : MasterWorkerAsync
{
    static readonly SearchValues<char> lineBreaks = SearchValues.Create("\n\r"), special = SearchValues.Create("!@#$%^&*()=+[]{};:,<>/?\"\u200C'");

    readonly BaseFilter[] filters = [new TextFilter()];

    public override Task ActiveMasterWorker()
    {
        LoadWords().Detach(this);
        MasterJobManager.SubscriptJob(this, (MasterJobFilterValidateName job) =>
            new MasterJobFilterValidateNameCallback(ValidateName(job.Text, job.MinLength), job.Text));
        MasterJobManager.SubscriptJob(this, (MasterJobFilter job) => new MasterJobFilterCallback(GetFilter(job.Type)?.Filter(job.FilterArgs)));
        MasterJobManager.SubscriptJob(this, (MasterJobCheckForFiltering _) => new MasterJobCheckForFilteringCallback(false));
        return Task.CompletedTask;
    }

    async Task LoadWords()
    {
        var known = await VellApi.GetFilter();
        // Only signed-in players can load the word lists.
        if (known is null && VellApi.UniqueId.Length > 0) known = (await VellApi.SyncFilter()).FilterInfo;
        if (known is null)
        {
            if (VellApi.UniqueId.Length > 0) Process.Log.Error("Filter", "There are no words to look for: all texts pass.");
            return;
        }
        foreach (var told in known.Filters) GetFilter(FilterType.Text)!.Init(new TextFilterInitArgs(told.Words));
    }

    BaseFilter? GetFilter(FilterType type) => Array.Find(filters, filter => filter.Type == type);

    bool IsBad(string text) => GetFilter(FilterType.Text)!.Filter(new TextFilterArgs(text)) is TextFilterCallback { Filtered: true };

    /// <summary>Returns the first error in reading order.</summary>
    public NameFilterValidationCallbackEnum ValidateName(string text, int minLength)
    {
        if (text.Length < minLength) return NameFilterValidationCallbackEnum.NotEnoughCharacter;
        if (text.StartsWith(' ') || text.EndsWith(' ')) return NameFilterValidationCallbackEnum.StartEndSpace;
        for (var i = 0; i + 1 < text.Length; i++)
        {
            if (text[i] == ' ' && text[i + 1] == ' ') return NameFilterValidationCallbackEnum.TwoOrMoreSpace;
            if (text[i] == '\u200C' && text[i + 1] == '\u200C') return NameFilterValidationCallbackEnum.TwoOrMoreHalfSpace;
            if (i > 0) continue;
            if (text.AsSpan().ContainsAny(lineBreaks)) return NameFilterValidationCallbackEnum.HasSpecialChars;
            if (IsBad(text)) return NameFilterValidationCallbackEnum.HasBadWords;
        }
        return string.IsNullOrWhiteSpace(text) || text.AsSpan().ContainsAny(special)
            ? NameFilterValidationCallbackEnum.HasSpecialChars
            : NameFilterValidationCallbackEnum.Valid;
    }
}
