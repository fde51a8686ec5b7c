namespace Tarnwick.Framework;

public interface IModuleArgs;

/// <summary>Arguments for a module. They name the type of its answer, and so the module itself.</summary>
public interface IModuleArgs<TCallback> : IModuleArgs where TCallback : IModuleCallback;

public interface IModuleCallback
{
    bool Success { get; }
}

/// <summary>A larger operation of a master worker, as a class without state.</summary>
public abstract class BaseModule
{
    internal abstract bool Takes(IModuleArgs args);
    internal abstract Task Request(IModuleArgs args);
}

public abstract class BaseModule<TArgs, TCallback> : BaseModule where TArgs : IModuleArgs<TCallback> where TCallback : IModuleCallback
{
    public abstract Task<TCallback> Execute(TArgs iArgs);

    internal override bool Takes(IModuleArgs args) => args is TArgs;
    internal override Task Request(IModuleArgs args) => Execute((TArgs)args);
}

/// <summary>The modules of one master worker.</summary>
public sealed class ModulesHandler(params BaseModule[] modules)
{
    public T? GetModule<T>() where T : BaseModule => modules.OfType<T>().FirstOrDefault();

    /// <summary>Runs the first module for these arguments.</summary>
    public Task<TCallback> ModuleRequest<TCallback>(IModuleArgs<TCallback> iArgs) where TCallback : IModuleCallback =>
        (Task<TCallback>)(Array.Find(modules, module => module.Takes(iArgs))?.Request(iArgs)
            ?? throw new InvalidOperationException($"No module here takes {iArgs.GetType().Name}."));
}
