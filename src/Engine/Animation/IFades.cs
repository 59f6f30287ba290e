namespace Vantro.Engine;

/// <summary>A component through which an object and all below it fade together; animated as "opacity" and "touchable".</summary>
public interface IFades
{
    float Opacity { get; set; }

    /// <summary>Whether touches reach it and what is below it.</summary>
    bool Touchable { get; set; }
}
