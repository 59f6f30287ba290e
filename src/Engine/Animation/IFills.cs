namespace Vantro.Engine;

/// <summary>A component that shows a part of itself, from 0 to 1; animated as "fill".</summary>
public interface IFills
{
    float Fill { get; set; }
}
