namespace Vantro.Client.UI;

/// <summary>A tooltip with buttons.</summary>
public interface ITooltipActionContext : ITooltipContext, IActionContext
{
}
