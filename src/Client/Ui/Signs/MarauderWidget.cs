namespace Vantro.Client.UI;

/// <summary>What kind of ship a hostile flies.</summary>
public class MarauderWidget : SignWidget<MarauderInfo>
{
    protected override string Sign => $"hull_{m_context.HullType}";
}
