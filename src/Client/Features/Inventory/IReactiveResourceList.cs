namespace Vantro.Orvex.Inventories;

/// <summary>A context that says which resources its screen has in its bar.</summary>
public interface IReactiveResourceList : IReactiveObservable
{
    /// <summary>The bit that tells of other resources.</summary>
    int ResourceListFlag { get; }
    GenericHudResourcesData ResourceList { get; }
}
