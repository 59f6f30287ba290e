namespace Vantro.Engine;

/// <summary>A component with one colour of its own; animated as "color", and as "opacity" where nothing fades the object.</summary>
public interface IColored
{
    Color Color { get; set; }
}
