namespace Vantro.Engine.Ui;

/// <summary>
/// Says how large its object wants to be. A negative answer is none. Of several on one object the one with the highest
/// priority that has an answer counts; among equals, the largest answer.
/// </summary>
public interface ILayoutElement
{
    float MinWidth => -1;

    float PreferredWidth => -1;

    /// <summary>Share of the space that is left over.</summary>
    float FlexibleWidth => -1;

    float MinHeight => -1;

    float PreferredHeight => -1;

    float FlexibleHeight => -1;

    int LayoutPriority => 0;

    /// <summary>Works out the widths. Those of the children are known.</summary>
    void MeasureWidth() { }

    /// <summary>Works out the heights. The widths are set already.</summary>
    void MeasureHeight() { }
}
