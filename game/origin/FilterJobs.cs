namespace Tarnwick.Origin;

public enum FilterType { Text, Audio, Image, Video }

public interface IBaseFilterArgs;
public interface IBaseFilterCallback;

public sealed record TextFilterArgs(string Statement) : IBaseFilterArgs;

/// <param name="Filtered">Whether a bad word was found.</param>
/// <param name="FilteredStatement">The text with its bad words masked.</param>
public sealed record TextFilterCallback(bool Filtered, string FilteredStatement) : IBaseFilterCallback;

/// <summary>Filters something that a player made for others to see.</summary>
public readonly record struct MasterJobFilter(FilterType Type, IBaseFilterArgs FilterArgs) : IMasterJobArgs<MasterJobFilterCallback>;

/// <summary>The filter's answer; null without a filter of that kind.</summary>
public readonly record struct MasterJobFilterCallback(IBaseFilterCallback? Result) : IMasterJobCallback;

public enum NameFilterValidationCallbackEnum { Valid, StartEndSpace, TwoOrMoreSpace, TwoOrMoreHalfSpace, HasSpecialChars, HasBadWords, NotEnoughCharacter }

/// <summary>Asks whether a text will do as a name that others see.</summary>
public readonly record struct MasterJobFilterValidateName(string Text, int MinLength) : IMasterJobArgs<MasterJobFilterValidateNameCallback>;
public readonly record struct MasterJobFilterValidateNameCallback(NameFilterValidationCallbackEnum Result, string Text) : IMasterJobCallback;

public readonly record struct MasterJobCheckForFiltering(FilterType Type, object? Target) : IMasterJobArgs<MasterJobCheckForFilteringCallback>;
public readonly record struct MasterJobCheckForFilteringCallback(bool Filter) : IMasterJobCallback;
