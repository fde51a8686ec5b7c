namespace Tarnwick.Match.Client;

/// <summary>Asks for the names of the add-ons that this phone shows.</summary>
public readonly record struct MasterJobGetAllAddonInfos : IMasterJobArgs<MasterJobGetAllAddonInfosCallback>;
public readonly record struct MasterJobGetAllAddonInfosCallback(string[] AddonInfos) : IMasterJobCallback;
