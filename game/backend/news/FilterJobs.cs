namespace Tarnwick.Backend;

public static partial class VellApi
{
    public static Task<VellSyncFiltersDataJobCallback> SyncFilter() => Ask(new VellSyncFiltersDataJob());

    /// <summary>The forbidden words stored on this phone; null before the first answer.</summary>
    public static async Task<FilterInfo?> GetFilter() => (await Ask(new VellGetFiltersDataJob())).FiltersData;
}

/// <summary>Words that players may not write.</summary>
public sealed record FilterInfo(string Version, [Key("filters")] TextFilterData[] Told)
{
    public TextFilterData[] Filters { get; } = [.. Told.Where(static filter => filter.Type == "Text")];
}

/// <param name="Type">Only lists of the type "Text" are used.</param>
public sealed record TextFilterData(string Type, [Key("elements")] string[] Words);

public readonly record struct VellSyncFiltersDataJob : IMasterJobArgs<VellSyncFiltersDataJobCallback>;
public readonly record struct VellSyncFiltersDataJobCallback(bool Success, VellErrorCode ErrorCode, FilterInfo? FilterInfo) : IVellAnswer;

public readonly record struct VellGetFiltersDataJob : IMasterJobArgs<VellGetFiltersDataJobCallback>;
public readonly record struct VellGetFiltersDataJobCallback(FilterInfo? FiltersData) : IMasterJobCallback;
