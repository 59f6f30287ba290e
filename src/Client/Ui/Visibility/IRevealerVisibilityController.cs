namespace Vantro.Client.UI;

/// <summary>May be shown and hidden by a list that reveals its rows one after the other.</summary>
public interface IRevealerVisibilityController : IBaseVisibilityHandler
{
}
