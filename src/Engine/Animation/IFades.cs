namespace Vantro.Engine;

/// <summary>A component through which an object and all below it fade together; animated as "opacity", "touchable" and "leaves".</summary>
public interface IFades
{
    float Opacity { get; set; }

    /// <summary>Whether touches reach it and what is below it.</summary>
    bool Touchable { get; set; }

    /// <summary>True on its way out: as long as it can be seen it keeps touches from what lies behind it, and answers none.</summary>
    bool Leaves { get; set; }
}
