namespace Vantro.Client.UI;

/// <summary>A component of the user interface that is known by an interface only.</summary>
public interface IUIComponent : ISceneComponent
{
}
