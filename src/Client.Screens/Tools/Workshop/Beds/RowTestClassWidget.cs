namespace Vantro.Client.Tools;

/// <summary>A row, or a header, that is nothing but its text.</summary>
public sealed class RowTestClassWidget : Widget<string>
{
    [Stored] Label _text;

    protected override void SetWidgetData() => _text.Text = m_context;
}
