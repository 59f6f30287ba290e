namespace Vantro.Engine.Ui;

/// <summary>Sizes and places the children of its object.</summary>
public interface ILayoutController
{
    void SetWidths();

    void SetHeights();
}
