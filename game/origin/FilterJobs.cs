namespace Tarnwick.Origin;

public enum FilterType { Text, Audio, Image, Video }

public interface IBaseFilterArgs;
public interface IBaseFilterCallback;

public sealed record TextFilterArgs(string Statement) : IBaseFilterArgs;

/// <param name="Filtered">Whether a bad word was found.</param>
/// <param name="FilteredStatement">The text with forbidden words masked.</param>
public sealed record TextFilterCallback(bool Filtered, string FilteredStatement) : IBaseFilterCallback;

/// <summary>Filters a text that a player has written for others.</summary>
public readonly record struct MasterJobFilter(FilterType Type, IBaseFilterArgs FilterArgs) : IMasterJobArgs<MasterJobFilterCallback>;

/// <summary>The filter's result; null without a filter of that kind.</summary>
public readonly record struct MasterJobFilterCallback(IBaseFilterCallback? Result) : IMasterJobCallback;

public enum NameFilterValidationCallbackEnum { Valid, StartEndSpace, TwoOrMoreSpace, TwoOrMoreHalfSpace, HasSpecialChars, HasBadWords, NotEnoughCharacter }

/// <summary>Asks whether a text can be used as a public name.</summary>
public readonly record struct MasterJobFilterValidateName(string Text, int MinLength) : IMasterJobArgs<MasterJobFilterValidateNameCallback>;
public readonly record struct MasterJobFilterValidateNameCallback(NameFilterValidationCallbackEnum Result, string Text) : IMasterJobCallback;

public readonly record struct MasterJobCheckForFiltering(FilterType Type, object? Target) : IMasterJobArgs<MasterJobCheckForFilteringCallback>;
public readonly record struct MasterJobCheckForFilteringCallback(bool Filter) : IMasterJobCallback;
