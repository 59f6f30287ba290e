namespace Vantro.Engine.Ui;

/// <summary>Places its children from top to bottom.</summary>
public sealed class Column : LinearLayout
{
    private protected override bool IsRow => false;
}
