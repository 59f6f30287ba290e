namespace Vantro.Client.Tools;

/// <summary>The header above the ships of a class.</summary>
public sealed class ListedClass : Widget<string>
{
    [Stored] Label title;

    protected override void SetWidgetData() => title.Text = m_context.ToUpperInvariant();
}
