namespace Vantro.Client.Core;

/// <summary>A model that tells its listeners what changed.</summary>
public interface IReactiveObservable
{
    DirtyFlagsObservable DirtyFlagsObservable { get; }
}
