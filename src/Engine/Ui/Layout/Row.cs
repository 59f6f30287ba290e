namespace Vantro.Engine.Ui;

/// <summary>Places its children from left to right.</summary>
public sealed class Row : LinearLayout
{
    private protected override bool IsRow => true;
}
